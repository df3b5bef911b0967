/*
 * Lists, saves, deletes and reorders the groups into which a project department sorts its outside
 * contacts. The order lies in sort: a new group goes to the end, an edit leaves it alone, and a
 * drag numbers the groups of one kind afresh. Who is in a group is kept in a table of its own,
 * which setLinks changes from either side and which the cascades clear when a group or a contact
 * is deleted.
 */
import type { ExternalContactGroup } from '../../../src/service/types/externalContact'
import { projectOf } from '../../core/access'
import { replacing, stateColumn } from '../../core/changes'
import type { Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { paged } from '../../core/paging'
import { done, refuse } from '../../core/reply'
import { isFound, kindOf } from './externalContacts'
import { setLinks } from './externalLinks'

/** A group is also found by whom it holds: elsewhere he isn't listed. */
const hasContact = `exists (
  select 1 from external_group_members x join external_contacts c on c.id = x.contact_id
  where x.group_id = g.id and ${isFound('?3')}
)`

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
        columns: `id, id as group_id, name, notes, type, ${stateColumn('g.id')}`,
        from: `external_groups g where project_id = ?1 and type = ?2 and (instr(name, ?3) or ${hasContact})`,
        order: 'sort, id',
        values: [projectOf(call).projectId, call.params.id('type'), call.params.text('keyword').trim()],
      }),

    createGroup: (call) => {
      const { db, params } = call
      const { projectId } = projectOf(call)
      const known = params.id('group_id') || call.lostSave?.id
      // The upsert finds its row by id alone, so without this an id from another project
      // department would change that one's group.
      if (
        known &&
        !db.get('select 1 from external_groups where id = ? and project_id = ?', known, projectId)
      ) {
        refuse('该分组已不存在')
      }
      const id = known || nextId(db)
      if (known) replacing(call, id)
      // A new group gets the highest sort in the whole project plus one: after 1, 2 and 5 it is 6,
      // and the first of all gets 1, since max without rows is null. The aggregate gives one row
      // even then, so there is something to insert. For an existing group the number is computed
      // too, but not used.
      db.run(
        `insert into external_groups (id, project_id, type, name, notes, sort)
         select ?1, ?2, ?3, ?4, ?5, coalesce(max(sort), 0) + 1 from external_groups where project_id = ?2
         on conflict (id) do update set type = excluded.type, name = excluded.name, notes = excluded.notes`,
        id,
        projectId,
        kindOf(call),
        params.required('name', '请输入分组名称'),
        params.text('note').trim(),
      )
      setLinks(call, projectId, 'group_id', id, params.ids('external_ids'))
      return done('保存成功', { id })
    },

    delGroup: (call) => {
      const { projectId } = projectOf(call)
      const id = call.params.id('group_id')
      replacing(call, id)
      // An id from another project department deletes nothing and so ends in the refusal.
      const deleted = call.db.run(
        'delete from external_groups where id = ? and project_id = ?',
        id,
        projectId,
      )
      return deleted ? done('删除成功') : refuse('该分组已不存在')
    },

    /** Those that a search hides keep their places among the others. */
    dragExternalGroup: (call) => {
      const { db, params } = call
      const moved = params.ids('group_id_str')
      const groups = db.all<{ id: number }>(
        'select id from external_groups where project_id = ? and type = ? order by sort, id',
        projectOf(call).projectId,
        kindOf(call),
      )
      // Ids that are gone or of another kind drop out here, so they can't take up a place.
      const order = moved.filter((id) => groups.some((group) => group.id === id))
      groups.forEach(({ id }, position) => {
        // A place held by a moved group takes the next id of the new order; other places keep
        // their group. With groups 1, 2, 3 and 3, 1 sent, the places become 3, 2, 1. There are
        // never more such places than ids in order.
        const here = moved.includes(id) ? order.shift()! : id
        db.run('update external_groups set sort = ? where id = ?', position + 1, here)
      })
      return done('排序已保存')
    },
  },
}
