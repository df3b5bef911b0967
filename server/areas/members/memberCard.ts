import type { MemberCard, MemberProject } from '../../../src/service/types/member'
import type { CompanySide } from '../../core/access'
import type { Call } from '../../core/family'
import { forbid } from '../../core/reply'
import { departmentsOf, roleTexts, seesDetails, type MemberRow } from './memberRows'

/** Refused to those who see only the names in the address book, unless the card is their own. */
export function memberCard(call: Call, at: CompanySide, { departments, ...member }: MemberRow): MemberCard {
  const { db, user } = call
  if (!seesDetails(call, at) && member.user_id !== user.id) forbid('您暂无权限查看成员详情')
  return {
    ...member,
    ...roleTexts(member),
    department_list: departmentsOf(departments),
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
