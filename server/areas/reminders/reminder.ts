import { workspaceOf, type Place } from '../../core/access'
import { stateColumn } from '../../core/changes'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'

export interface Reminder extends Place {
  id: number
  name: string
  content: string
  status: 0 | 1
  is_remind: 0 | 1
  remind_time: number
  is_together: 0 | 1
  unique_android: string
  unique_ios: string
  file_arr: string
  /** The last change of what is written in it. */
  updatetime: number
}

export const reminderTables = `
  create table if not exists reminders (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    name text not null,
    content text not null default '',
    -- 1 done
    status integer not null default 0,
    is_remind integer not null default 0,
    remind_time integer not null default 0,
    -- To be copied into the phone's calendar, where its entries have these ids.
    is_together integer not null default 0,
    unique_android text not null default '',
    unique_ios text not null default '',
    file_arr text not null default '',
    created_by integer not null,
    updated_at integer not null default (unixepoch())
  );
  create index if not exists reminders_of_project on reminders (project_id, status);
  create index if not exists reminders_of_company on reminders (company_id, status);
`

export const reminderColumns = `r.id, r.company_id, r.project_id, r.name, r.content, r.status, r.is_remind,
  r.remind_time, r.is_together, r.unique_android, r.unique_ios, r.file_arr, ${stateColumn('r.id')}`

export const findReminder = (db: Database, id: number) =>
  db.get<Reminder>(`select ${reminderColumns} from reminders r where r.id = ?`, id)

/** All members of its project department look after it, wherever they are at the moment. */
export function reminderFor(call: Call, id: number): Reminder {
  const reminder = findReminder(call.db, id) ?? refuse('该事项不存在或已删除')
  workspaceOf(call, reminder.project_id, reminder.company_id)
  return reminder
}

/** Those of a company (1), in a project department or with 0 in all (2), that the person may see (3). */
export const IN_PLACE = `r.company_id = ?1 and ?2 in (0, r.project_id) and (
  exists (select 1 from project_members m where m.project_id = r.project_id and m.user_id = ?3)
  or exists (select 1 from company_members c where c.company_id = r.company_id and c.user_id = ?3 and c.role = 1))`

/** What isn't done yet in a project department, or with 0 in all of the company that the person belongs to. */
export function countReminders(
  db: Database,
  userId: number,
  { companyId, projectId }: { companyId: number; projectId: number },
): number {
  const row = db.get<{ count: number }>(
    `select count(*) as count from reminders r where status = 0 and ${IN_PLACE}`,
    companyId,
    projectId,
    userId,
  )
  return row?.count ?? 0
}
