import { noteChange } from '../../core/changes'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'

const otherSide = { group_id: 'contact_id', contact_id: 'group_id' } as const

/**
 * Leaves a group these contacts alone, or a contact these groups. Whoever is in a group belongs to both, so that it counts
 * as a change of each that comes or goes.
 */
export function setLinks(
  call: Call,
  projectId: number,
  side: keyof typeof otherSide,
  id: number,
  wanted: number[],
): void {
  const { db } = call
  const other = otherSide[side]
  const present = db
    .all<{ id: number }>(`select ${other} as id from external_group_members where ${side} = ?`, id)
    .map((link) => link.id)
  for (const gone of present.filter((far) => !wanted.includes(far))) {
    db.run(`delete from external_group_members where ${side} = ? and ${other} = ?`, id, gone)
    noteChange(call, gone)
  }
  for (const come of wanted.filter((far) => !present.includes(far))) {
    const [group, contact] = side === 'group_id' ? [id, come] : [come, id]
    const isLinked = db.run(
      `insert into external_group_members (group_id, contact_id)
       select g.id, c.id from external_groups g join external_contacts c on c.project_id = g.project_id
       where g.project_id = ? and g.id = ? and c.id = ?`,
      projectId,
      group,
      contact,
    )
    if (!isLinked) refuse('所选分组或联系人已不存在')
    noteChange(call, come)
  }
}
