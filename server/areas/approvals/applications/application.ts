/*
 * Defines how an approval application is stored, how it is read back and who may open it. Reading
 * goes through find, which turns the flow from JSON text into an object. The two functions that
 * take a call pass the result on to seen, which refuses those without access; applicationWith
 * makes no such check, so its callers must know that access is in order.
 */
import { companyOf } from '../../../core/access'
import type { Database } from '../../../core/database'
import type { Call } from '../../../core/family'
import { refuse } from '../../../core/reply'
import { approvalPlaceOf, managesApprovals } from '../access'
import type { Flow } from '../flow/flow'

export interface Application {
  /** Links name it by this one, comments by the other. */
  id: number
  examine_id: number
  company_id: number
  /** 0 for one of the headquarters. */
  project_id: number
  template_id: number
  template_name: string
  user_id: number
  code: string
  is_opinion: 0 | 1
  is_countersign_auth: 0 | 1
  /** JSON text. */
  label_list: string
  flow: Flow
  created_at: number
}

/**
 * Neither template_id nor project_id is a foreign key, so applications remain when a template or
 * project goes. The trigger keeps the name of a deleted project. It stays idle if the company is
 * gone too, as in a cascading delete, because the new row would refer to a missing company.
 */
export const applicationTable = `
  create table if not exists approval_applications (
    id integer primary key,
    examine_id integer not null unique,
    company_id integer not null references companies on delete cascade,
    project_id integer not null default 0,
    -- It may be gone, hence the name.
    template_id integer not null,
    template_name text not null,
    user_id integer not null references users on delete cascade,
    -- The day and a number within it.
    code text not null,
    -- As the flow has it: 0 under way, 1 passed, 2 rejected, 6 withdrawn.
    status integer not null,
    -- The rule as it was on that day.
    is_opinion integer not null,
    is_countersign_auth integer not null,
    -- The filled controls in JSON, and the words among their values, for the search.
    label_list text not null,
    words text not null,
    flow text not null,
    created_at integer not null,
    unique (company_id, code)
  );
  create index if not exists approvals_by_template on approval_applications (template_id, created_at);

  -- Their applications outlast them.
  create table if not exists dissolved_projects (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_name text not null
  );
  create trigger if not exists name_of_dissolved_project after delete on projects
  when exists (select 1 from companies where id = old.company_id) begin
    insert into dissolved_projects (id, company_id, project_name) values (old.id, old.company_id, old.project_name);
  end;
`

/**
 * The condition becomes part of the SQL text, so it must be fixed wording from the code; values
 * belong in ids, which are bound. The label_list remains JSON text.
 */
const find = (db: Database, condition: string, ...ids: number[]): Application | undefined => {
  const row = db.get<Omit<Application, 'flow'> & { flow: string }>(
    `select * from approval_applications where ${condition}`,
    ...ids,
  )
  return row && { ...row, flow: JSON.parse(row.flow) as Flow }
}

export const applicationWith = (db: Database, id: number) => find(db, 'id = ?', id)

/** The application that the call names with both ids, for those whom it concerns. */
export function namedApplication(call: Call<'examine_id' | 'id'>): Application {
  const { db, params } = call
  // Both ids must belong to the same application. A mismatched pair finds nothing and gets the
  // same refusal as a deleted one.
  return seen(call, find(db, 'examine_id = ? and id = ?', params.id('examine_id'), params.id('id')))
}

export const examinedApplication = (call: Call<'examine_id'>): Application =>
  seen(call, find(call.db, 'examine_id = ?', call.params.id('examine_id')))

/** Open to the applicant, to all whom it has reached, and to those who run its place; while they belong to the company. */
function seen(call: Call, application: Application | undefined): Application {
  if (!application) refuse('该申请不存在或已删除')
  const { id, company_id, project_id } = application
  // Called for its check alone, and ahead of the entries: somebody who has left the company may
  // still have an entry.
  companyOf(call, company_id)
  const entry = 'select 1 from approval_entries where application_id = ? and user_id = ?'
  if (call.db.get(entry, id, call.user.id)) return application
  // The headquarters come first. Whoever runs them is let in before the project is looked up,
  // which would be refused if it has been dissolved. For an application of the headquarters both
  // rounds ask the same.
  const runsIt = [0, project_id].some((project) =>
    managesApprovals(approvalPlaceOf(call, company_id, project)),
  )
  return runsIt ? application : refuse('您暂无权限查看该申请')
}
