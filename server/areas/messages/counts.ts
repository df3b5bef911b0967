import type { Database } from '../../core/database'

/** The counts c of a user, without those of sources and applications that are to be quiet. */
export const LOUD_COUNTS = `message_counts c
  left join quiet_sources q using (user_id, company_id, project_id)
  left join application_marks m on m.user_id = c.user_id and m.company_id = c.company_id
    and m.project_id = c.project_id and m.application_id = c.kind and m.is_quiet`

/** The unread messages from a project department, or with 0 from all of the company. */
export function countMessages(
  db: Database,
  userId: number,
  { companyId, projectId }: { companyId: number; projectId: number },
): number {
  const row = db.get<{ count: number }>(
    `select coalesce(sum(c.unread), 0) as count from ${LOUD_COUNTS}
     where c.user_id = ? and c.company_id = ? and ? in (0, c.project_id) and q.user_id is null and m.user_id is null`,
    userId,
    companyId,
    projectId,
  )
  return row?.count ?? 0
}
