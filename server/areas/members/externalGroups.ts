import type { ExternalContactGroup } from '../../../src/service/types/externalContact'
import { projectOf } from '../../core/access'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { paged } from '../../core/paging'
import { done, refuse } from '../../core/reply'
import { kindOf, putInExternalGroup } from './externalContacts'

/** Groups of contacts outside the company, in the order that the users give them. */
export const externalGroupsFamily: Family = {
  tables: `
    create table if not exists external_groups (
      id integer primary key,
      project_id integer not null references projects on delete cascade,
      -- The kind of its contacts.
      type integer not null,
      name text not null,
      notes text not null default '',
      sort integer not null default 0
    );
    create index if not exists external_groups_of_project on external_groups (project_id, type);

    create table if not exists external_group_members (
      group_id integer not null references external_groups on delete cascade,
      contact_id integer not null references external_contacts on delete cascade,
      primary key (group_id, contact_id)
    ) without rowid;
    create index if not exists groups_of_external_contact on external_group_members (contact_id);
  `,

  operations: {
    getOtherGroupList: (call) =>
      paged<ExternalContactGroup>(call.db, call.params, {
        columns: 'id, id as group_id, name, notes, type',
        from: 'external_groups where project_id = ? and type = ? and instr(name, ?)',
        order: 'sort, id',
        values: [projectOf(call).projectId, call.params.id('type'), call.params.text('keyword').trim()],
      }),

    createGroup: (call) => {
      const { db, params } = call
      const { projectId } = projectOf(call)
      const id = params.id('group_id') || nextId(db)
      const saved = db.run(
        `insert into external_groups (id, project_id, type, name, notes, sort)
         select ?1, ?2, ?3, ?4, ?5, coalesce(max(sort), 0) + 1 from external_groups where project_id = ?2
         on conflict (id) do update set type = excluded.type, name = excluded.name, notes = excluded.notes
         where project_id = excluded.project_id`,
        id,
        projectId,
        kindOf(call),
        params.required('name', '请输入分组名称'),
        params.text('note').trim(),
      )
      if (!saved) refuse('该分组已不存在')
      db.run('delete from external_group_members where group_id = ?', id)
      for (const contact of params.ids('external_ids')) putInExternalGroup(call, projectId, id, contact)
      return done('保存成功')
    },

    delGroup: (call) => {
      const deleted = call.db.run(
        'delete from external_groups where id = ? and project_id = ?',
        call.params.id('group_id'),
        projectOf(call).projectId,
      )
      return deleted ? done('删除成功') : refuse('该分组已不存在')
    },

    dragExternalGroup: (call) => {
      const { projectId } = projectOf(call)
      call.params.ids('group_id_str').forEach((id, position) => {
        call.db.run(
          'update external_groups set sort = ? where id = ? and project_id = ?',
          position + 1,
          id,
          projectId,
        )
      })
      return done('排序已保存')
    },
  },
}
