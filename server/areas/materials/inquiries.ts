/*
 * Stores what projects have asked suppliers for and lists it page by page. The list belongs to the
 * project of the call and takes the right to view the application. Other areas reach a single
 * inquiry through `seeRecord`, which checks that right at the place of the inquiry, and through
 * `nameRecord`, which gives its text as a name.
 */
import { projectOf, workspaceOf, type Place } from '../../core/access'
import type { Family } from '../../core/family'
import { paged } from '../../core/paging'
import { showTime } from '../../core/time'
import { requireView } from '../../core/rights'
import { templateOf } from '../forms/templates'

/**
 * A row as the list query yields it: `update_man` is joined from the users, and `updated_at` is
 * still in seconds.
 */
interface InquiryRow {
  id: number
  type: number
  content: string
  update_man: string
  updated_at: number
}

/** What a project department has asked its suppliers for. */
export const inquiriesFamily: Family = {
  tables: `
    create table if not exists inquiries (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      project_id integer not null references projects on delete cascade,
      -- 1 material, 2 specialist work, 3 labour, 4 other
      type integer not null,
      content text not null,
      "desc" text not null default '',
      updated_by integer not null,
      updated_at integer not null default (unixepoch())
    );
    create index if not exists inquiries_of_project on inquiries (project_id);
    create index if not exists inquiries_of_company on inquiries (company_id);
  `,
  seeRecord(call, id) {
    // The place is all that is needed to judge the rights and to answer the caller.
    const place = call.db.get<Place>('select company_id, project_id from inquiries where id = ?', id)
    // The right is asked for in the project of the inquiry, which need not be the one that the
    // call comes from. With an unknown id nothing is checked and undefined goes back.
    if (place) requireView(call, workspaceOf(call, place.project_id, place.company_id), '询价比价')
    return place
  },
  nameRecord(db, id) {
    // No rights are checked here, since there is no call to judge them by.
    const inquiry = db.get<{ content: string }>('select content from inquiries where id = ?', id)
    return inquiry && { title: '询价比价', name: inquiry.content }
  },
  operations: {
    getCompareList: (call) => {
      const at = projectOf(call)
      const rights = requireView(call, at, '询价比价')
      // Type 0, or none, matches every kind, and an empty keyword matches any text. The keyword is
      // trimmed and put in lower case beforehand, as the query does this to the content alone. The
      // id decides between inquiries changed in the same second, which keeps the pages stable.
      // Whoever has no user row is shown with an empty name.
      const page = paged<InquiryRow>(call.db, call.params, {
        columns: `i.id, i.type, i.content, i.updated_at, coalesce(u.username, '') as update_man`,
        from: `inquiries i left join users u on u.id = i.updated_by
          where i.project_id = ? and ? in (0, i.type) and instr(lower(i.content), ?)`,
        order: 'i.updated_at desc, i.id desc',
        values: [at.projectId, call.params.id('type'), call.params.text('keyword').trim().toLowerCase()],
      })
      // Looked up once, as it is the same for all rows; empty if there is no such template.
      const form_id = templateOf('询价比价-单项模式')?.id ?? ''
      // Takes the raw time out of the row and puts the readable one in its place.
      const data = page.data.map(({ updated_at, ...row }) => ({
        ...row,
        form_id,
        update_time_str: showTime(updated_at),
      }))
      // `data` follows `page` so that the reshaped rows replace the raw ones.
      return { ...page, data, ...rights }
    },
  },
}
