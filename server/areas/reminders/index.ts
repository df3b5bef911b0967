/*
 * Connects reminders to the service: their tables, how other parts see and name one, and the
 * operations on them. Reading is done here, writing in write.ts. The list is limited by IN_PLACE
 * to what the person may see, while the details go through reminderFor, which refuses a missing
 * reminder before checking the workspace. Both shape their answer with rowOf, so a reminder looks
 * the same in either.
 */
import type { ReminderRow } from '../../../src/service/types/reminder'
import type { UploadItem } from '../../../src/service/types/uploadItem'
import { workspaceOf } from '../../core/access'
import type { Call, CallOf, Family } from '../../core/family'
import { paged } from '../../core/paging'
import { readJson } from '../../core/params'
import { showTime } from '../../core/time'
import { followOf } from '../messages/follows'
import {
  findReminder,
  IN_PLACE,
  reminderColumns,
  reminderFor,
  reminderTables,
  type Reminder,
} from './reminder'
import { changeStatus, keepCalendarEntry, removeReminder, saveReminder } from './write'

/** What a project department has to remember. */
export const remindersFamily: Family = {
  tables: reminderTables,
  // A missing reminder gives undefined here; without the first lookup, reminderFor would refuse
  // the whole call.
  seeRecord: (call, id) => findReminder(call.db, id) && reminderFor(call, id),
  nameRecord(db, id) {
    const reminder = findReminder(db, id)
    return reminder && { title: '提醒事项', name: reminder.name }
  },
  operations: {
    getRemindList: (call) => {
      const { db, params, user } = call
      const at = workspaceOf(call)
      // The order of values is fixed by the numbers in the query: IN_PLACE takes ?1 to ?3 for
      // company, project and person, then come status and keyword. An empty keyword is found in
      // any text, so it filters nothing. Sorting is ascending: a reminder without a time counts as
      // 1e11 and so comes after one due at 2e9, and the negated time of change puts the latest
      // finished one first.
      const page = paged<Reminder & { project_name: string; logo: string }>(db, params, {
        columns: `${reminderColumns}, p.project_name, p.logo`,
        from: `reminders r join projects p on p.id = r.project_id
          where ${IN_PLACE} and r.status = ?4 and instr(lower(r.name || ' ' || r.content), lower(?5))`,
        // What is due first comes first; of what is done, the latest.
        order: 'iif(r.status, -r.updated_at, iif(r.is_remind, r.remind_time, 1e11)), r.id desc',
        values: [at.companyId, at.projectId, user.id, params.number('status'), params.text('keyword').trim()],
      })
      return { ...page, data: page.data.map(rowOf) }
    },
    getRemindDetail: details,
    createRemind: saveReminder,
    changeRemindStatus: changeStatus,
    delRmind: removeReminder,
    addRemindUnique: keepCalendarEntry,
  },
}

/**
 * A time may be stored although no reminding is wanted, so the flag decides, not the number.
 */
const timeOf = ({ is_remind, remind_time }: Reminder) => (is_remind ? showTime(remind_time) : '')

function rowOf(reminder: Reminder & { project_name: string; logo: string }): ReminderRow {
  // Picks the fields by name, so that the calendar ids, the files and the company stay out of the
  // list.
  const { id, name, content, status, is_remind, remind_time, project_id, project_name, logo, updatetime } =
    reminder
  const row = { id, name, content, status, is_remind, remind_time, project_id, project_name, logo }
  return { ...row, time_str: timeOf(reminder), updatetime }
}

function details(call: CallOf<'getRemindDetail'>) {
  // Must come first: it refuses people outside the project department before anything is read for
  // the answer.
  const reminder = reminderFor(call, call.params.id('id'))
  const { is_together, unique_android, unique_ios, file_arr } = reminder
  // The stored reminder has no project name or logo, which rowOf needs, so they are looked up and
  // merged in. Files that can't be read as a value become an empty list.
  return {
    ...rowOf({ ...reminder, ...projectOf(call, reminder) }),
    remind_time_ch: timeOf(reminder),
    is_together,
    unique: unique_android,
    unique_ios,
    file_arr: (readJson(file_arr) ?? []) as UploadItem[],
    is_focus: followOf(call.db, call.user.id, reminder.id) ? (1 as const) : (0 as const),
  }
}

const projectOf = ({ db }: Pick<Call, 'db'>, { project_id }: Reminder) =>
  db.get<{ project_name: string; logo: string }>(
    'select project_name, logo from projects where id = ?',
    project_id,
  )!
