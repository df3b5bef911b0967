/*
 * Builds the complete view of one task for the caller. taskDetails starts from a stored row that
 * its caller has already looked up, and gathers people, files, links and remarks around it by
 * separate queries. Linked records pass a check against the caller, so two people can get
 * different lists for the same task. Nothing here checks access to the task itself; that has to
 * happen before.
 */
import type { TaskForm, TaskHistoryEntry, TaskRecord } from '../../../src/service/types/task'
import { nameOfRecord } from '../../core/access'
import type { Call } from '../../core/family'
import { facesOf } from '../../core/people'
import { isShown } from '../forms/links'
import { followOf } from '../messages/follows'
import { readAbout } from '../messages/marks'
import { annexOf } from '../records/annex'
import { deadlineText, peopleOf } from './list'
import { copiesOf, type StoredTask } from './task'

export function taskDetails(call: Call, task: StoredTask): TaskRecord {
  const { db, user } = call
  const { id, task_title, task_details, status, user_id, principal_man_id, is_urge, attachment } = task
  readAbout(call, id)
  const copies = copiesOf(db, id)
  const faces = facesOf(db, copies)
  // started_by is 0 while the task is still with whoever started it; peopleOf then falls back to
  // user_id.
  const { user: initiator, principal } = peopleOf(db, [user_id, task.started_by, principal_man_id])(task)
  // Two defaults for two cases: coalesce turns a null number into an empty one, the empty object
  // covers a user who no longer exists.
  const { mobile = '' } =
    db.get<{ mobile?: string }>(
      `select coalesce(mobile, '') as mobile from users where id = ?`,
      principal_man_id,
    ) ?? {}
  const { pictures, files } = annexOf(attachment)
  return {
    id,
    task_title,
    task_details,
    task_end_time_str: deadlineText(task.end_time),
    status,
    user_id,
    user: initiator,
    principal_man_id,
    principal: principal && { ...principal, mobile },
    send_man_list: copies.flatMap((copied) => faces.get(copied) ?? []),
    is_urge,
    is_focus: followOf(db, user.id, id) ? 1 : 0,
    attachment,
    images_arr: pictures,
    fileList: files,
    task_form: linksOf(call, id),
    log_list: remarksOf(call, id),
    project_department:
      db.get<{ project_name: string }>('select project_name from projects where id = ?', task.project_id) ??
      null,
  }
}

/** Records that have been deleted meanwhile, or are closed to the caller, are left out. */
function linksOf(call: Call, taskId: number): TaskForm[] {
  // The order by rowid keeps the links in the order in which they were inserted.
  const links = call.db.all<{ record_id: number }>(
    'select record_id from task_links where task_id = ? order by rowid',
    taskId,
  )
  // flatMap drops a record when its callback gives an empty list, so the isShown check has to come
  // before the name is looked up and taken as present.
  return links.flatMap(({ record_id }) => {
    if (!isShown(call, record_id)) return []
    const { title, name, form_id = 0 } = nameOfRecord(call, record_id)!
    return {
      form_id,
      form_data_id: record_id,
      from: { title, show_title: name || title },
      form_data: { show_title_text: name || title },
    }
  })
}

/**
 * The left join keeps remarks whose author is gone, with empty name and avatar.
 */
function remarksOf({ db }: Call, taskId: number): TaskHistoryEntry[] {
  const remarks = db.all<{ status: 1 | 2; remark: string; username: string; avatar: string }>(
    `select r.status, r.remark, coalesce(u.username, '') as username, coalesce(u.avatar, '') as avatar
     from task_remarks r left join users u on u.id = r.user_id where r.task_id = ? order by r.id`,
    taskId,
  )
  // One stored remark fills one of two fields: status 2 with "x" gives an empty complete_remark
  // and "x" as reject_remark.
  return remarks.map(({ status, remark, ...person }) => ({
    save_status: status,
    complete_remark: status === 1 ? remark : '',
    reject_remark: status === 2 ? remark : '',
    ...person,
  }))
}
