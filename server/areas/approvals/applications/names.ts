import type { ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { Database } from '../../../core/database'
import { idIn } from '../../../core/params'
import { allControls } from '../controls'

/** The names that a control of people or departments stands for; undefined for all others. */
export type NamesIn = (control: ApprovalControl) => string[] | undefined

/** Names by the ids that controls hold, also of people who have left since. */
export function namesFor(db: Database, controls: ApprovalControl[]): NamesIn {
  const nameOf = {
    member: lookUp(db, controls, 'member', 'select id, username as name from users'),
    section: lookUp(db, controls, 'section', 'select id, name from departments'),
  }
  return ({ type, value }) =>
    (type === 'member' || type === 'section') && Array.isArray(value)
      ? value.map((id) => nameOf[type].get(idIn(id)) ?? '').filter(Boolean)
      : undefined
}

/** The controls as an application answers them, with the names of whom they hold. */
export function withNames(db: Database, controls: ApprovalControl[]): ApprovalControl[] {
  const namesIn = namesFor(db, controls)
  const named = (control: ApprovalControl): ApprovalControl => ({
    ...control,
    names: namesIn(control),
    content: control.content.map((row) => (row.childs ? { ...row, childs: row.childs.map(named) } : row)),
  })
  return controls.map(named)
}

function lookUp(db: Database, controls: ApprovalControl[], type: 'member' | 'section', rows: string) {
  const ids = allControls(controls).flatMap((control) =>
    control.type === type && Array.isArray(control.value) ? control.value.map(idIn) : [],
  )
  const found = db.all<{ id: number; name: string }>(
    `${rows} where id in (select value from json_each(?))`,
    JSON.stringify([...new Set(ids)]),
  )
  return new Map(found.map(({ id, name }) => [id, name]))
}
