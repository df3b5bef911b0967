import type { Database } from '../../core/database'
import { NOTICES } from './kinds'
import type { Source } from './source'

/** What one user has from one source, kind by kind. */
interface Count {
  kind: number
  /** Those of an application that is to be quiet don't count. */
  unread: number
  /** The newest message. */
  latest: number
}

/** Kept by triggers, see message.ts; a user has few of them however many messages there are. */
const COUNTS = `
  select c.project_id, c.kind, iif(m.is_quiet, 0, c.unread) as unread, c.latest from message_counts c
  left join application_marks m on m.user_id = c.user_id and m.company_id = c.company_id
    and m.project_id = c.project_id and m.application_id = c.kind
  where c.user_id = ? and c.company_id = ?`

/** The unread messages from a project department, or with 0 from all of the company; quiet sources don't count. */
export function countMessages(db: Database, userId: number, { companyId, projectId }: Source): number {
  const row = db.get<{ count: number }>(
    `select coalesce(sum(unread), 0) as count from (${COUNTS})
     where ? in (0, project_id)
       and project_id not in (select project_id from quiet_sources where user_id = ? and company_id = ?)`,
    userId,
    companyId,
    projectId,
    userId,
    companyId,
  )
  return row?.count ?? 0
}

/** The kinds of application messages from a source, those with the newest message first. */
export const kindsFrom = (db: Database, userId: number, { companyId, projectId }: Source): Count[] =>
  db.all<Count>(
    `select kind, unread, latest from (${COUNTS}) where project_id = ? and kind <> ${NOTICES} order by latest desc`,
    userId,
    companyId,
    projectId,
  )

/** The sources with messages, as a table. */
export const SOURCES = `(select project_id, sum(unread) as unread, max(latest) as latest from (${COUNTS}) group by project_id)`
