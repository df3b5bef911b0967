/*
 * Serves the calls on a company's departments: listing them, listing their members or those in
 * none, naming, deleting, and moving members in or out. Reading members goes through
 * `requireAddressBook`, and changes go through `companyAdminOf`, which also supplies the company
 * they act on. Membership is a row in `department_members`, and both head counts and member lists
 * are worked out from it.
 */
import type { DepartmentRecord } from '../../../src/service/types/member'
import { companyOf } from '../../core/access'
import { stateColumn, letIn } from '../../core/changes'
import type { Call, Family } from '../../core/family'
import { paged, withoutParams } from '../../core/paging'
import { done } from '../../core/reply'
import { companyAdminOf, requireAddressBook } from './memberAccess'
import { byName, listCompanyMembers } from './memberRows'
import { deletePlace, namePlace } from './naming'
import { chosenMembers, putInDepartments } from './placing'

/**
 * Correlates with the member row `m` and takes the department as the third bound value.
 */
const inDepartment = 'exists (select 1 from department_members where member_id = m.id and department_id = ?3)'
/**
 * Works only in a query that calls the departments `d`.
 */
const headcount = '(select count(*) from department_members where department_id = d.id)'
const inNone = `${byName} and not exists (select 1 from department_members where member_id = m.id)`

/** The departments of a company and who works in them. */
export const departmentsFamily: Family = {
  operations: {
    // An empty name matches every department, as `instr` finds an empty string at 1. Three members
    // give `num` 3 and `label` 3人.
    departmentList: (call) =>
      paged<DepartmentRecord>(call.db, call.params, {
        columns: `id, company_id, name, ${stateColumn('d.id')}, ${headcount} as num, ${headcount} || '人' as label`,
        from: 'departments d where company_id = ? and instr(name, ?)',
        order: 'id',
        values: [companyOf(call).companyId, call.params.text('department_name').trim()],
      }),

    // Returns the bare rows without the paging around them.
    getDepartmentDetail: (call) =>
      listCompanyMembers(
        withoutParams(call),
        requireAddressBook(call),
        inDepartment,
        call.params.id('department_id'),
      ).data,

    getUnallocatedMember: (call) => listCompanyMembers(call, requireAddressBook(call), inNone, ''),

    addDepartment: (call) => namePlace(call, departmentsOf(call), call.params.id('department_id')),
    delDepartment: (call) => deletePlace(call, departmentsOf(call), call.params.id('department_id')),

    addDepartmentMember: (call) => {
      const { params } = call
      const { companyId } = companyAdminOf(call)
      const { members, missing } = chosenMembers(call, companyId)
      const departmentId = params.id('department_id')
      // Shared by the test and the delete, so both mean the same pair of member and department.
      const place = 'from department_members where member_id = ? and department_id = ?'
      const added = letIn(
        call,
        members.map(({ id }) => id),
        {
          has: (id) => Boolean(call.db.get(`select 1 ${place}`, id, departmentId)),
          add: (id) => putInDepartments(call, companyId, id, [departmentId]),
          remove: (id) => call.db.run(`delete ${place}`, id, departmentId),
        },
      )
      // `missing` is appended to the message as text.
      return done(`添加成功${missing}`, added)
    },
  },
}

/** Those that the caller may change. */
function departmentsOf(call: Call<'company_id'>) {
  const { companyId: ownerId } = companyAdminOf(call)
  return { table: 'departments', owner: 'company_id', ownerId, word: '部门' } as const
}
