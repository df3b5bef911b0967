import type { SupplierGroup } from '../../../src/service/types/formField'
import { workspaceOf } from '../../core/access'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse } from '../../core/reply'
import { requireRight, requireView } from '../../core/rights'
import { templateOf } from '../forms/templates'

const LIBRARY = '供应商库'

/** Suppliers s whose column of group ids holds the id; "-1" stands for none. */
const suppliersIn = (id: string) => `(
  select count(*) from form_records s where s.company_id = ?1 and s.form_id = ?2 and s.project_id = 0
    and s.deleted_at is null and instr(',' || s.ext1 || ',', ',' || ${id} || ',')
)`

/** The groups into which a company sorts its suppliers. */
export const supplierGroupsFamily: Family = {
  tables: `
    create table if not exists supplier_groups (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      group_name text not null,
      sort integer not null default 0,
      unique (company_id, group_name)
    );
  `,
  operations: {
    getSupplierGroupList: (call) => {
      const at = workspaceOf(call, 0)
      requireView(call, at, LIBRARY)
      const values = [at.companyId, templateOf(LIBRARY)?.id]
      return {
        list: call.db.all<SupplierGroup>(
          `select id, group_name, ${suppliersIn('g.id')} as count
           from supplier_groups g where company_id = ?1 order by sort, id`,
          ...values,
        ),
        ...call.db.get<{ count: number }>(`select ${suppliersIn("'-1'")} as count`, ...values),
      }
    },

    creatSupplierGroup: (call) => {
      const { db, params } = call
      const group_name = params.required('group_name', '请输入分组名称')
      const at = workspaceOf(call, 0)
      requireRight(call, at, LIBRARY, 'add')
      const id = nextId(db)
      const added = db.run(
        'insert or ignore into supplier_groups (id, company_id, group_name, sort) values (?, ?, ?, ?)',
        id,
        at.companyId,
        group_name,
        id,
      )
      if (!added) refuse('该分组已存在')
      return done('创建成功', { info: { id, group_name, count: 0 } })
    },
  },
}
