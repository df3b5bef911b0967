/*
 * Holds the tables of the tasks and the ways to reach a stored one. Calls that name a task go
 * through namedTask, which leads to findTask and so to the check of company or project department
 * before the row is handed out. Code that reads the table directly gets no such check. tellAbout
 * is the common way to report a deed to the people concerned.
 */
import type { TaskStatus } from '../../../src/service/types/task'
import { companyOf, workspaceOf, type Place } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'
import { tellDeed } from '../messages/tell'

/**
 * Every statement has "if not exists", so the text can be run again on a filled database, but a
 * column added here does not reach a table that already exists. task_links keeps its rowid, unlike
 * copies and pins, because the order of the links is read from it. record_id refers to no table:
 * linked records come from several, and a link can outlast its record.
 */
export const taskTables = `
  create table if not exists tasks (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    task_title text not null,
    task_details text not null,
    -- 0 without a deadline.
    end_time integer not null default 0,
    status integer not null default 0,
    -- Who follows it up: whoever has started it, or his successor once he has left.
    user_id integer not null,
    -- Who has started it, when that is somebody else.
    started_by integer not null default 0,
    principal_man_id integer not null,
    is_urge integer not null default 0,
    attachment text not null default '[]',
    created_at integer not null
  );
  create index if not exists tasks_of_company on tasks (company_id);
  create index if not exists tasks_of_project on tasks (project_id, status);
  create index if not exists tasks_of_initiator on tasks (user_id, status);
  create index if not exists tasks_of_responsible on tasks (principal_man_id, status);

  create table if not exists task_copies (
    user_id integer not null references users on delete cascade,
    task_id integer not null references tasks on delete cascade,
    primary key (user_id, task_id)
  ) without rowid;
  create index if not exists copies_of_task on task_copies (task_id);

  -- What a task is about, in the order given.
  create table if not exists task_links (
    task_id integer not null references tasks on delete cascade,
    record_id integer not null,
    primary key (task_id, record_id)
  );

  -- What the responsible person and the initiator have said to each other.
  create table if not exists task_remarks (
    id integer primary key,
    task_id integer not null references tasks on delete cascade,
    user_id integer not null,
    -- What the task became with it: 1 completed, 2 rejected.
    status integer not null,
    remark text not null
  );
  create index if not exists remarks_of_task on task_remarks (task_id);

  create table if not exists task_pins (
    user_id integer not null references users on delete cascade,
    task_id integer not null references tasks on delete cascade,
    primary key (user_id, task_id)
  ) without rowid;
  create index if not exists pins_of_task on task_pins (task_id);
`

/**
 * Rows of "select * from tasks" are taken as this type without a check, so names must equal the
 * columns.
 */
export interface StoredTask extends Place {
  id: number
  task_title: string
  task_details: string
  end_time: number
  /**
   * 0 is open, 1 completed, 2 rejected, 3 confirmed, 4 withdrawn. Tasks below 3 are passed on or
   * reported when somebody leaves.
   */
  status: TaskStatus
  user_id: number
  /**
   * Set at the first handover and kept at later ones: if a task goes from 5 to 7 and then to 9,
   * user_id is 9 and started_by stays 5.
   */
  started_by: number
  principal_man_id: number
  /**
   * Stays 1 through completion and rejection, and goes back to 0 only with a restart, so a task is
   * not urged twice before that.
   */
  is_urge: 0 | 1
  attachment: string
}

/**
 * The fixed order makes the people copied appear alike each time.
 */
export const copiesOf = (db: Database, taskId: number): number[] =>
  db
    .all<{ user_id: number }>('select user_id from task_copies where task_id = ? order by user_id', taskId)
    .map(({ user_id }) => user_id)

/**
 * A task wherever the caller is at the moment; undefined when there is none. Whoever has no part in it sees it as a member
 * of its project department.
 */
export function findTask(call: Call, id: number): StoredTask | undefined {
  const { db, user } = call
  const task = db.get<StoredTask>('select * from tasks where id = ?', id)
  if (!task) return
  // started_by is not among them: who handed the task on has no part in it any more by that alone.
  const people = [task.user_id, task.principal_man_id, ...copiesOf(db, id)]
  // Both calls are made for their check, not for their result. People with a part in the task need
  // only its company, others its project department as well.
  if (people.includes(user.id)) companyOf(call, task.company_id)
  else workspaceOf(call, task.project_id, task.company_id)
  return task
}

/**
 * An id that is missing and one that is unknown end in the same refusal, so operations can use the
 * result without testing it.
 */
export const namedTask = (call: Call<'task_id'>): StoredTask =>
  findTask(call, call.params.id('task_id')) ?? refuse('该任务不存在或已删除')

/** Tells people what the caller has done with a task. */
export function tellAbout(
  call: Pick<Call, 'db' | 'user'>,
  { id, company_id, project_id, task_title }: Place & { id: number; task_title: string },
  deed: string,
  userIds: number[],
  at: number,
): void {
  const place = { company_id, project_id }
  tellDeed(call, { kind: '任务', id, place, name: task_title }, deed, userIds, at)
}
