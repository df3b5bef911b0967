/*
 * Lists, creates, renames, deletes and sorts the groups of suppliers in a company. A supplier
 * carries copies of its groups in a field and their ids in a column, so regroup has to pass on a
 * rename or deletion, while sorting touches the groups alone. Counts are taken from that column at
 * each call instead of being stored. Whoever changes a group needs the right in the company that
 * owns it, which is read from the group's row.
 */
import type { SupplierGroup } from '../../../src/service/types/formField'
import { workspaceOf } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { Call, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { idIn } from '../../core/params'
import { done, refuse } from '../../core/reply'
import { requireRight, requireView } from '../../core/rights'
import { templateOf } from '../forms/templates'
import { regroup } from './regroup'

const LIBRARY = '供应商库'

/** How many suppliers are in the same groups: there are far fewer such combinations than suppliers. */
const COUNTED = `with counted as materialized (
  select ext1 as group_ids, count(*) as suppliers from form_records
  where company_id = ?1 and form_id = ?2 and project_id = 0 and deleted_at is null group by ext1
)`

/** Suppliers whose column of group ids holds the id; "-1" stands for none. */
const suppliersIn = (id: string) => `(
  select coalesce(sum(suppliers), 0) from counted where instr(',' || group_ids || ',', ',' || ${id} || ',')
)`

const TAKEN = '该分组已存在'

/** A group that the caller may rename or delete. */
function changeableGroup(call: Call<'id'>, deed: 'correct' | 'delete') {
  const group =
    call.db.get<{ id: number; company_id: number; group_name: string }>(
      'select id, company_id, group_name from supplier_groups where id = ?',
      call.params.id('id'),
    ) ?? refuse('该分组不存在或已删除')
  requireRight(call, workspaceOf(call, 0, group.company_id), LIBRARY, deed)
  return group
}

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
    // Suppliers with the same ids are counted together and added to each group: 4 suppliers with
    // "3,7" add 4 to group 3 and 4 to group 7. The count beside the list is of those without a
    // group.
    getSupplierGroupList: (call) => {
      const at = workspaceOf(call, 0)
      const rights = requireView(call, at, LIBRARY)
      const values = [at.companyId, templateOf(LIBRARY).id]
      return {
        list: call.db.all<SupplierGroup>(
          `${COUNTED} select id, group_name, ${suppliersIn('g.id')} as count
           from supplier_groups g where company_id = ?1 order by sort, id`,
          ...values,
        ),
        ...call.db.get<{ count: number }>(`${COUNTED} select ${suppliersIn("'-1'")} as count`, ...values),
        ...rights,
      }
    },

    creatSupplierGroup: (call) => {
      const { db, params } = call
      const group_name = params.required('group_name', '请输入分组名称')
      const at = workspaceOf(call, 0)
      requireRight(call, at, LIBRARY, 'add')
      // A repeat of a save whose answer got lost takes the first id again. The insert then meets
      // that row and sets its name, so no second group appears.
      const id = call.lostSave?.id ?? nextId(db)
      // The id serves as sort too, which puts a new group after those with lower sorts. If another
      // group of the company has the name, no row is written and the result counts as false.
      const added = db.run(
        `insert into supplier_groups (id, company_id, group_name, sort) select ?1, ?2, ?3, ?1
         where not exists (select 1 from supplier_groups where company_id = ?2 and group_name = ?3 and id <> ?1)
         on conflict (id) do update set group_name = excluded.group_name`,
        id,
        at.companyId,
        group_name,
      )
      if (!added) refuse(TAKEN)
      if (call.lostSave) call.lostSave.isReplaced = true
      return done('创建成功', { id, info: { id, group_name, count: 0 } })
    },

    editSupplierGroup: (call) => {
      const group = changeableGroup(call, 'correct')
      const { id } = group
      const group_name = requireShown(
        call,
        id,
        group.group_name,
        call.params.required('group_name', '请输入分组名称'),
      )
      // A name that another group of the company has breaks the unique pair, so the row is left as
      // it was and no change is reported.
      if (!call.db.run('update or ignore supplier_groups set group_name = ? where id = ?', group_name, id)) {
        refuse(TAKEN)
      }
      // The suppliers are rewritten before regroup returns; the promise covers indexing them
      // again, and the answer waits for it.
      const isFollowed = regroup(call.db, id, (group) => ({ ...group, group_name, value: group_name }))
      return isFollowed.then(() => done('修改成功'))
    },

    delSupplierGroup: (call) => {
      const { id, company_id } = changeableGroup(call, 'delete')
      const { count } = call.db.get<{ count: number }>(
        `${COUNTED} select ${suppliersIn('?3')} as count`,
        company_id,
        templateOf(LIBRARY).id,
        id,
      )!
      // The count leaves out deleted suppliers, though regroup changes those too.
      requireShown(call, id, String(count), '', `该分组现有${count}家供应商，请确认后再删除`)
      // Has to run before the group's row is deleted: regroup joins with that row to find the
      // suppliers, and without it they would keep the group.
      const isFollowed = regroup(call.db, id, () => undefined)
      call.db.run('delete from supplier_groups where id = ?', id)
      return isFollowed.then(() => done('删除成功'))
    },

    sortSupplierGroup: (call) => {
      const ids = JSON.stringify(call.params.list<SupplierGroup>('sortList').map(({ id }) => idIn(id)))
      const companies = call.db.all<{ company_id: number }>(
        'select distinct company_id from supplier_groups where id in (select value from json_each(?))',
        ids,
      )
      // The list may name groups of several companies, so the right is checked in each of them
      // before anything is sorted.
      for (const { company_id } of companies) {
        requireRight(call, workspaceOf(call, 0, company_id), LIBRARY, 'correct')
      }
      // The place in the list is the new sort: the ids 9, 4, 7 get 0, 1 and 2.
      call.db.run(
        'update supplier_groups set sort = place.key from json_each(?) place where place.value = supplier_groups.id',
        ids,
      )
      return done('操作成功')
    },
  },
}
