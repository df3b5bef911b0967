/*
 * Holds what reading and writing logs have in common: the table, the lookup and the rights.
 * `findLog` checks no rights, so a caller has to follow it with `rightsOnLog`, or take `logFor`,
 * which does both and also asks for a certain deed.
 */
import type { Rights } from '../../../src/service/types/formRecord'
import { allows, type Deed } from '../../../src/service/rights'
import type { Place } from '../../core/access'
import type { Call } from '../../core/family'
import { refuse } from '../../core/reply'
import { rightsOnRecord } from '../../core/rights'

/** The application whose rights count for what others have written. */
export const ALL_LOGS = '全员日志'

/**
 * It extends `Place`, so a log can itself be handed to functions that want to know the company and
 * project.
 */
export interface Log extends Place {
  id: number
  user_id: number
  time: number
  content: string
  attachment: string
}

/**
 * `time` is chosen by the author, `created_at` is the moment of writing, and the two can lie days
 * apart. The first index fits the queries by project and time.
 */
export const logTables = `
  create table if not exists work_logs (
    id integer primary key,
    company_id integer not null references companies on delete cascade,
    project_id integer not null references projects on delete cascade,
    user_id integer not null,
    -- The moment that it tells about.
    time integer not null,
    content text not null,
    attachment text not null default '',
    created_at integer not null default (unixepoch())
  );
  create index if not exists logs_of_project on work_logs (project_id, time);
  create index if not exists logs_of_company on work_logs (company_id);
`

export const findLog = (call: Call, id: number) =>
  call.db.get<Log>(
    'select id, company_id, project_id, user_id, time, content, attachment from work_logs where id = ?',
    id,
  )

/**
 * The author is passed along because his own log is judged differently from those of others.
 */
export const rightsOnLog = (call: Call, log: Log): Rights => rightsOnRecord(call, log, ALL_LOGS, log.user_id)

/** The log, for those who may do this with it. */
export function logFor(call: Call, id: number, deed: Deed): Log {
  // `refuse` must not return, or the lines below would work with no log. Existence comes first, as
  // the rights are read from the log itself.
  const log = findLog(call, id) ?? refuse('该日志不存在或已删除')
  if (!allows(rightsOnLog(call, log), deed)) refuse('您暂无权限，请联系管理员')
  return log
}
