import type { DepartmentRecord } from '../../../src/service/types/member'
import { companyOf } from '../../core/access'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { paged, withoutParams } from '../../core/paging'
import { done, refuse } from '../../core/reply'
import { companyAdminOf, requireAddressBook } from './memberAccess'
import { byName, listCompanyMembers } from './memberRows'
import { putInDepartments } from './placing'

const inDepartment = 'exists (select 1 from department_members where member_id = m.id and department_id = ?3)'
const inNone = `${byName} and not exists (select 1 from department_members where member_id = m.id)`

/** The departments of a company and who works in them. */
export const departmentsFamily: Family = {
  operations: {
    departmentList: (call) =>
      paged<DepartmentRecord>(call.db, call.params, {
        columns: `id, company_id, name, (select count(*) from department_members where department_id = d.id) as num`,
        from: 'departments d where company_id = ? and instr(name, ?)',
        order: 'sort, id',
        values: [companyOf(call).companyId, call.params.text('department_name').trim()],
      }),

    getDepartmentDetail: (call) =>
      listCompanyMembers(
        withoutParams(call),
        requireAddressBook(call),
        inDepartment,
        call.params.id('department_id'),
      ).data,

    getUnallocatedMember: (call) => listCompanyMembers(call, requireAddressBook(call), inNone, ''),

    addDepartment: (call) => {
      const { db, params } = call
      const { companyId } = companyAdminOf(call)
      const name = params.required('name', '请输入部门名称')
      const id = params.id('department_id')
      const taken = db.get(
        'select 1 from departments where company_id = ? and name = ? and id <> ?',
        companyId,
        name,
        id,
      )
      if (taken) refuse('该部门名称已存在')
      if (!id) {
        db.run(
          `insert into departments (id, company_id, name, sort)
           select ?1, ?2, ?3, coalesce(max(sort), 0) + 1 from departments where company_id = ?2`,
          nextId(db),
          companyId,
          name,
        )
        return done('添加成功')
      }
      const renamed = db.run(
        'update departments set name = ? where id = ? and company_id = ?',
        name,
        id,
        companyId,
      )
      return renamed ? done('修改成功') : refuse('该部门已不存在')
    },

    delDepartment: (call) => {
      const { companyId } = companyAdminOf(call)
      const id = call.params.id('department_id')
      const deleted = call.db.run('delete from departments where id = ? and company_id = ?', id, companyId)
      return deleted ? done('删除成功') : refuse('该部门已不存在')
    },

    addDepartmentMember: (call) => {
      const { db, params } = call
      const { companyId } = companyAdminOf(call)
      for (const memberId of params.ids('member_ids')) {
        putInDepartments(db, companyId, memberId, [params.id('department_id')])
      }
      return done('添加成功')
    },
  },
}
