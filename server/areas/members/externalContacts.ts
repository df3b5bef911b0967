/*
 * Keeps the outside contacts of a project department in SQLite and answers the calls that list and
 * save them. Both listings end in listContacts, which binds the project as ?1 and the keyword as
 * ?2, so the conditions handed to it number their own values from ?3. A save writes the contact's
 * row first and then lets setLinks bring its groups into line. The search condition and the check
 * of the kind also serve the groups' operations.
 */
import type {
  ContactKind,
  ExternalContactGroup,
  ExternalContactRecord,
} from '../../../src/service/types/externalContact'
import type { InProject, Search, WantedPage } from '../../../src/service/types/place'
import { projectOf } from '../../core/access'
import { replacing, stateColumn } from '../../core/changes'
import type { Database, Value } from '../../core/database'
import type { Call, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { paged, type Paged } from '../../core/paging'
import { done, refuse } from '../../core/reply'
import { setLinks } from './externalLinks'

const WITHOUT_GROUP = 2

/** Contacts c with their groups, as JSON text. */
const columns = `c.id as external_id, c.type, c.username, c.mobile, c.email, c.company_name, c.job, c.avatar, (
  select json_group_array(json_object('group_id', id, 'id', id, 'name', name, 'notes', notes, 'type', type)) from (
    select g.* from external_group_members x join external_groups g on g.id = x.group_id
    where x.contact_id = c.id order by g.sort, g.id
  )
) as groups, ${stateColumn('c.id')}`

/** Contacts c by name, number or company. */
export const isFound = (keyword: string) =>
  `(instr(c.username, ${keyword}) or instr(c.mobile, ${keyword}) or instr(c.company_name, ${keyword}))`

const isInGroup = 'exists (select 1 from external_group_members where contact_id = c.id and group_id = ?3)'
const isInNone = 'not exists (select 1 from external_group_members where contact_id = c.id)'

/** People outside the company with whom a project department deals. All its members keep them together. */
export const externalContactsFamily: Family = {
  tables: `
    create table if not exists external_contacts (
      id integer primary key,
      project_id integer not null references projects on delete cascade,
      -- 1 another party of the construction, 2 a supplier, 3 a crew, 4 others
      type integer not null,
      username text not null,
      mobile text not null,
      email text not null default '',
      company_name text not null default '',
      job text not null default '',
      avatar text not null default ''
    );
    create index if not exists external_contacts_of_project on external_contacts (project_id);
  `,

  operations: {
    /** One contact, where an editor names it; else all of them. */
    getExternalMemberList: (call) => listContacts(call, '?3 in (0, c.id)', call.params.id('external_id')),

    getUnallocatedContact: (call) => {
      const group = call.params.id('group_id')
      // With another cate, whoever is in the group is listed, and the type sent along is not
      // looked at.
      if (call.params.number('cate') !== WITHOUT_GROUP) return listContacts(call, isInGroup, group)
      // With a group named, a contact counts as free when it isn't in that one, even if it is in
      // others; with none named, it must be in no group at all. The second condition doesn't use
      // ?3, but the group is still passed, so that the type stays ?4.
      const isFree = group ? `not ${isInGroup}` : isInNone
      return listContacts(call, `${isFree} and c.type = ?4`, group, call.params.id('type'))
    },

    addExternalMember: (call) => {
      const { db, params } = call
      const { projectId } = projectOf(call)
      // A repeated save that names no id takes that of the lost one, and so updates its contact
      // instead of adding a second.
      const known = params.id('external_id') || call.lostSave?.id
      // The upsert below goes by id alone, so the project has to be checked before it.
      if (known && !isContactOf(db, projectId, known)) refuse('该联系人已不存在')
      const id = known || nextId(db)
      if (known) replacing(call, id)
      // An update leaves project_id and avatar as they are.
      db.run(
        `insert into external_contacts (id, project_id, type, username, mobile, email, company_name, job)
         values (?, ?, ?, ?, ?, ?, ?, ?)
         on conflict (id) do update set type = excluded.type, username = excluded.username, mobile = excluded.mobile,
           email = excluded.email, company_name = excluded.company_name, job = excluded.job`,
        id,
        projectId,
        kindOf(call),
        params.required('username', '请输入姓名'),
        params.required('mobile', '请输入电话'),
        params.text('email').trim(),
        params.text('company_name').trim(),
        params.text('job').trim(),
      )
      // Comes after the row is written, because setLinks makes a link by selecting the contact
      // from its table. An empty list takes the contact out of all its groups.
      setLinks(call, projectId, 'contact_id', id, params.ids('group_ids'))
      return done('保存成功', { id })
    },
  },
}

const isContactOf = (db: Database, projectId: number, id: number) =>
  db.get('select 1 from external_contacts where id = ? and project_id = ?', id, projectId)

/** Those of a project department who meet a condition, whose values start at ?3. */
function listContacts(
  call: Call<keyof (InProject & Search & WantedPage)>,
  condition: string,
  ...values: Value[]
): Paged<ExternalContactRecord> {
  const { projectId } = projectOf(call)
  const page = paged<Omit<ExternalContactRecord, 'group_list'> & { groups: string }>(call.db, call.params, {
    columns,
    from: `external_contacts c where c.project_id = ?1 and ${isFound('?2')} and ${condition}`,
    order: 'c.id',
    values: [projectId, call.params.text('keyword').trim(), ...values],
  })
  // SQLite gives the groups as JSON text; for a contact in none it is an empty array.
  return {
    ...page,
    data: page.data.map(({ groups, ...contact }) => ({
      ...contact,
      group_list: JSON.parse(groups) as ExternalContactGroup[],
    })),
  }
}

export function kindOf({ params }: Call<'type'>): ContactKind {
  // Type 2 gives 2, while 5 finds nothing and is refused.
  const kind = ([1, 2, 3, 4] as const).find((type) => type === params.id('type'))
  return kind ?? refuse('请选择分组')
}
