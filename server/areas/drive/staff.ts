/*
 * Lists the people who can be let into a space as a tree of company, departments and persons. The
 * workspace of the call decides whether members of the project department or of the whole company
 * are read, and which column names their groups. The rows are dealt out to departments in the
 * order of the query, so its sorting also holds within each department.
 */
import type { StaffNode } from '../../../src/service/types/drive'
import type { RoleCode } from '../../../src/service/types/member'
import { SUPER_ADMIN, workspaceOf } from '../../core/access'
import type { CallOf } from '../../core/family'
import { companyMembers, memberRecord, projectMembers, type ProjectMemberRow } from '../members/memberRows'

type Group = { id?: number; group_id?: number; name: string }

/** Who can be let into a space: the people of the company or the project department, under their departments. */
export function listStaff(call: CallOf<'staff_list'>): StaffNode[] {
  // A projectId of 0 means the company side: it picks the other member source, reads departments
  // instead of groups, and leaves the project role out of the position.
  const { companyId, projectId } = workspaceOf(call)
  const { columns, from } = projectId ? projectMembers : companyMembers
  // Whoever has a role comes before those with role 0, then by id. An empty keyword finds
  // everybody, since instr gives 1 for an empty text. The condition ?2 = ?2 uses the second value
  // whichever source is chosen, so that both take the same three.
  const rows = call.db.all<ProjectMemberRow>(
    `select ${columns} from ${from} and ?2 = ?2 and instr(u.username, ?3) order by m.role = 0, u.id`,
    companyId,
    projectId,
    call.params.text('keyword').trim(),
  )
  // Keyed by name, so groups of the same name become one node. A Map keeps the order of insertion:
  // departments stand in the order of their first person.
  const departments = new Map<string, StaffNode>()
  const others: StaffNode[] = []
  for (const row of rows) {
    const person: StaffNode = {
      id: row.user_id,
      label: row.username,
      avatar: row.avatar,
      about: memberRecord(row).label,
      position: positionOf(row.c_identity, projectId ? row.p_identity : 0),
    }
    const groups = JSON.parse(projectId ? row.groups : row.departments) as Group[]
    if (!groups.length) others.push(person)
    // Somebody in two groups stands under both, as the same object.
    for (const { name } of groups) {
      const department: StaffNode = departments.get(name) ?? { id: name, label: name, children: [] }
      department.children!.push(person)
      departments.set(name, department)
    }
  }
  // People without a group follow the departments, directly under the company.
  return [{ id: companyId, label: '', children: [...departments.values(), ...others] }]
}

/**
 * The first match wins: a super admin of the company who also runs the project is shown as that of
 * the company. Any other role but 0, on either side, makes an admin.
 */
function positionOf(companyRole: RoleCode, projectRole: RoleCode): string {
  if (companyRole === SUPER_ADMIN) return 'ente_super_admin'
  if (projectRole === SUPER_ADMIN) return 'proj_super_admin'
  return companyRole || projectRole ? 'admin' : ''
}
