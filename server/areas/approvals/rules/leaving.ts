import { SUPER_ADMIN } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Departure } from '../../../core/family'
import { roleIn, whoRuns } from '../../../core/memberships'
import { membersAmong } from '../../../core/people'
import { tell } from '../../messages/tell'
import { templateWith } from '../templates/template'
import { rulesWhere, type Rule } from './rule'

/**
 * Whoever runs a place hears what somebody's departure means for its processes: one that has lost its last approver may
 * pass by itself from now on, and whoever has only left a project department goes on deciding there until he is replaced.
 */
export function tellOfGaps(db: Database, departure: Departure): void {
  const { company_id } = departure
  const concerned = rulesWhere(db, 't.company_id = ? and r.status = 1', company_id).filter((rule) =>
    needsApprover(db, departure, rule),
  )
  for (const [index, { type, project_id, template_id }] of concerned.entries()) {
    const isAlike = (other: Rule) => other.type === type && other.project_id === project_id
    if (concerned.findIndex(isAlike) < index) continue
    const names = concerned.filter(isAlike).map((rule) => templateWith(db, rule.template_id)!.name)
    const place = { company_id, project_id }
    tell(db, {
      kind: '审批',
      // The company sets one for its headquarters and one for all project departments.
      title: type === 2 && !project_id ? '审批规则-项目部' : '审批规则',
      id: template_id,
      place,
      name: names[0]!,
      text: gapText(departure, names.map((name) => `“${name}”`).join('、')),
      userIds: [whoRuns(db, place)],
    })
  }
}

type Process = Pick<Rule, 'project_id' | 'nodes' | 'approver_null_type' | 'assigned'>

/** Whether the process of a rule has lost somebody who has to be replaced. */
export function needsApprover(
  db: Database,
  { company_id, project_id: left, user }: Departure,
  { project_id, nodes, approver_null_type, assigned }: Process,
): boolean {
  const approvers = nodes.filter(({ type }) => type === 0).map(({ people }) => people)
  if (left) {
    if (left !== project_id || !approvers.flat().includes(user.id)) return false
    const role = roleIn(db, company_id, user.id)
    // The super administrator works in departments without belonging to them.
    return role !== undefined && role !== SUPER_ADMIN
  }
  const isLast = (people: number[]) =>
    people.includes(user.id) && !membersAmong(db, company_id, people).length
  return approvers.some(isLast) || (approver_null_type === 2 && isLast(assigned))
}

export const gapText = ({ project_id, user }: Departure, processes: string) =>
  project_id
    ? `${user.username}已离开项目部，仍是${processes}的审批人，请确认是否更换`
    : `${user.username}已离开企业，${processes}的审批流程缺少审批人，请重新设置`
