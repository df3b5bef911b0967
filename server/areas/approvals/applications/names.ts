import type { ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { Database } from '../../../core/database'
import { idIn } from '../../../core/params'
import { colleaguesAmong } from '../../../core/people'
import { allControls } from '../controls'

/** The names that a control of people or departments stands for; undefined for all others. */
export type NamesIn = (control: ApprovalControl) => string[] | undefined

/** Names by the ids that controls hold, within the company: also of people who have left since. */
export function namesFor(db: Database, companyId: number, controls: ApprovalControl[]): NamesIn {
  const people = colleaguesAmong(db, companyId, idsIn(controls, 'member'))
  const departments = new Map(
    db
      .all<{ id: number; name: string }>(
        'select id, name from departments where company_id = ? and id in (select value from json_each(?))',
        companyId,
        JSON.stringify(idsIn(controls, 'section')),
      )
      .map(({ id, name }) => [id, name]),
  )
  const nameOf = {
    member: (id: number) => people.get(id)?.username,
    section: (id: number) => departments.get(id),
  }
  return ({ type, value, names = [] }) => {
    if ((type !== 'member' && type !== 'section') || !Array.isArray(value)) return undefined
    const present = value.flatMap((id) => nameOf[type](idIn(id)) ?? [])
    // A department has been deleted since.
    return present.length < names.length ? names : present
  }
}

const idsIn = (controls: ApprovalControl[], type: 'member' | 'section'): number[] => [
  ...new Set(
    allControls(controls).flatMap((control) =>
      control.type === type && Array.isArray(control.value) ? control.value.map(idIn) : [],
    ),
  ),
]

/** The controls as an application answers them, with the names of whom they hold. */
export function withNames(db: Database, companyId: number, controls: ApprovalControl[]): ApprovalControl[] {
  const namesIn = namesFor(db, companyId, controls)
  const named = (control: ApprovalControl): ApprovalControl => ({
    ...control,
    names: namesIn(control),
    content: control.content.map((row) => (row.childs ? { ...row, childs: row.childs.map(named) } : row)),
  })
  return controls.map(named)
}
