/*
 * Builds the full card of one member from a row already read: role texts and departments come from
 * the row, groups and projects from two queries limited to the company.
 */
import type { GroupEntry, MemberCard, MemberProject } from '../../../src/service/types/member'
import type { CompanySide } from '../../core/access'
import type { Call } from '../../core/family'
import { departmentsOf, roleTexts, type MemberRow } from './memberRows'

/** A member with all that his card says. */
export function memberCard({ db }: Call, at: CompanySide, { departments, ...member }: MemberRow): MemberCard {
  // Unlike memberRecord, this keeps the email. Groups of one name in two projects, say with ids 3
  // and 7, become one entry with id 3. The left joins keep a project without a super
  // administrator, with an empty name and 0.
  return {
    ...member,
    ...roleTexts(member),
    department_list: departmentsOf(departments),
    // In all his project departments; several have groups of one name.
    group_list: db.all<GroupEntry>(
      `select min(g.id) as group_id, g.name from project_groups g
       join project_group_members x on x.group_id = g.id join project_members m on m.id = x.project_member_id
       join projects p on p.id = m.project_id
       where m.user_id = ? and p.company_id = ? group by g.name order by 1`,
      member.user_id,
      at.companyId,
    ),
    project_list: db.all<MemberProject>(
      `select p.id as project_id, m.id as project_member_id, p.project_name, p.logo,
         coalesce(u.username, '') as username, coalesce(u.id, 0) as super_admin_id
       from project_members m join projects p on p.id = m.project_id
       left join project_members s on s.project_id = p.id and s.role = 1
       left join users u on u.id = s.user_id
       where m.user_id = ? and p.company_id = ? order by m.id`,
      member.user_id,
      at.companyId,
    ),
  }
}
