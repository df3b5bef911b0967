import type { Database } from '../../../core/database'
import type { Departure } from '../../../core/family'
import { whoRuns } from '../../../core/memberships'
import { membersAmong } from '../../../core/people'
import { tell } from '../../messages/tell'
import { templateWith } from '../templates/template'
import { rulesWhere } from './rule'

/** Who runs a place hears when one of its processes has lost its last approver: from now on it may pass by itself. */
export function tellOfGaps(db: Database, { company_id, project_id: left, user }: Departure): void {
  // Who has only left a project department still decides as a member of the company.
  if (left) return
  const isLast = (people: number[]) =>
    people.includes(user.id) && !membersAmong(db, company_id, people).length
  for (const rule of rulesWhere(db, 't.company_id = ? and r.status = 1', company_id)) {
    const { template_id, type, project_id, nodes, approver_null_type, assigned } = rule
    const hasGap = nodes.some(({ type, people }) => type === 0 && isLast(people))
    if (!hasGap && !(approver_null_type === 2 && isLast(assigned))) continue
    const place = { company_id, project_id }
    const name = templateWith(db, template_id)!.name
    tell(db, {
      kind: '审批',
      // The company sets one for its headquarters and one for all project departments.
      title: type === 2 && !project_id ? '审批规则-项目部' : '审批规则',
      id: template_id,
      place,
      name,
      text: `${user.username}已离开企业，“${name}”的审批流程缺少审批人，请重新设置`,
      userIds: [whoRuns(db, place)],
    })
  }
}
