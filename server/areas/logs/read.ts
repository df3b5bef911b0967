/*
 * Answers the reading operations for logs: the list, the days that have any, and the details of
 * one. List and days both begin with `authorsOf`, which settles the project, the rights and whose
 * logs are meant. The queries then take an author of 0 as no restriction. Details go by the log
 * itself and its own project instead. Times are stored in seconds and turned into text or days on
 * the way out.
 */
import type { Rights } from '../../../src/service/types/formRecord'
import type { WorkLogRecord, WorkLogRow } from '../../../src/service/types/workLog'
import { projectOf } from '../../core/access'
import { stateOf } from '../../core/changes'
import type { CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { refuse } from '../../core/reply'
import { mayDo, requireView, rightsOn } from '../../core/rights'
import { dawnOf, dayOf, showSecond } from '../../core/time'
import { followOf } from '../messages/follows'
import { annexOf } from '../records/annex'
import { ALL_LOGS, findLog, rightsOnLog } from './log'

const DAY = 24 * 3600

/** The project department, with whose logs are asked for: 0 for everybody's, which takes a right. */
function authorsOf(call: CallOf<'getDate'>) {
  const at = projectOf(call)
  // Whatever is not "1" means one's own logs, so a missing type never opens those of others.
  const isOwn = call.params.text('type') !== '1'
  // Only the request for everybody's logs is refused without the view right; for one's own the
  // rights are merely looked up and passed on to the page.
  const rights = isOwn ? rightsOn(call, at, ALL_LOGS) : requireView(call, at, ALL_LOGS)
  return { at, rights, author: isOwn ? call.user.id : 0 }
}

export function listLogs(call: CallOf<'getLogList'>): Paged<WorkLogRow> & Rights {
  const { db, params } = call
  const { at, rights, author } = authorsOf(call)
  // A task can be about any log that its author may read.
  const isLinkable = params.text('is_form') === '1' && mayDo(rights, at, 'view')
  // Undefined when no usable day was given; the query then covers all times.
  const dawn = dawnOf(params.text('time_str'))
  // The test `? in (0, l.user_id)` holds for everybody when the value is 0. It stands twice, once
  // for whose logs are allowed and once for the person filtered by, so the filter can narrow the
  // first but not widen it. An empty keyword is found in any text. `between` includes both ends,
  // hence the last second of the day, `dawn + DAY - 1`.
  const page = paged<Omit<WorkLogRow, 'time_cn'> & { time: number }>(db, params, {
    columns: `l.id, l.content, l.time, coalesce(u.username, '') as username, coalesce(u.avatar, '') as avatar`,
    from: `work_logs l left join users u on u.id = l.user_id
      where l.project_id = ? and ? in (0, l.user_id) and ? in (0, l.user_id)
        and l.time between ? and ? and instr(lower(l.content), lower(?))`,
    order: params.text('cate') === '1' ? 'l.time desc, l.id desc' : 'l.id desc',
    values: [
      at.projectId,
      isLinkable ? 0 : author,
      params.id('user_id'),
      dawn ?? 0,
      dawn === undefined ? Number.MAX_SAFE_INTEGER : dawn + DAY - 1,
      params.text('keyword').trim(),
    ],
  })
  // `data` has to come after `page`, whose rows still carry the raw time.
  return {
    ...page,
    data: page.data.map(({ time, ...row }) => ({ ...row, time_cn: showSecond(time) })),
    ...rights,
  }
}

export function logDays(call: CallOf<'getDate'>): { class_date: number }[] {
  const { at, author } = authorsOf(call)
  const times = call.db.all<{ time: number }>(
    'select time from work_logs where project_id = ? and ? in (0, user_id) order by time',
    at.projectId,
    author,
  )
  // The set keeps the order in which days first appear, and the query sorts by time, so the days
  // come out ascending and without repeats.
  const days = new Set(times.map(({ time }) => dayOf(time)))
  // Noon is the same day also for a phone that keeps another time.
  return [...days].map((day) => ({ class_date: dawnOf(day)! + DAY / 2 }))
}

export function logDetails(call: CallOf<'getLogDetail'>): WorkLogRecord {
  const { db, params, user } = call
  const log = findLog(call, params.id('id')) ?? refuse('该日志不存在或已删除')
  // Refuses a reader without rights on this log, so it stands before its content is put together.
  const rights = rightsOnLog(call, log)
  // The author may have no user row any more; the texts below then become empty, as does a mobile
  // number that is null.
  const author = db.get<{ username: string; avatar: string; mobile: string | null }>(
    'select username, avatar, mobile from users where id = ?',
    log.user_id,
  )
  return {
    id: log.id,
    content: log.content,
    time_cn: showSecond(log.time),
    time_date: dayOf(log.time),
    username: author?.username ?? '',
    avatar: author?.avatar ?? '',
    mobile: author?.mobile ?? '',
    attachment: log.attachment,
    images_arr: annexOf(log.attachment).pictures,
    is_focus: followOf(db, user.id, log.id) ? 1 : 0,
    updatetime: stateOf(db, log.id),
    ...rights,
  }
}
