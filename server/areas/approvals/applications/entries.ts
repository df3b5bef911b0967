import type { ApprovalListType } from '../../../../src/service/types/approvalApplication'
import type { Database } from '../../../core/database'
import { copiedTo, waitsFor, type Flow } from '../flow/flow'
import { settle } from './news'

/** The lists of a person, by the numbers that the app has for them. */
export const WAITING = 0
export const DECIDED = 1
export const COPIED = 2
export const OWN = 3
/** Waited for the user until somebody else decided or it was withdrawn. No page lists these; he can still read them. */
export const PASSED_BY = 4

export const entryTable = `
  create table if not exists approval_entries (
    user_id integer not null references users on delete cascade,
    -- 0 waits for the user, 1 was decided by, 2 copied to, 3 sent by the user, 4 has waited for the user.
    list integer not null,
    application_id integer not null references approval_applications on delete cascade,
    -- When it came into the list.
    at integer not null,
    is_read integer not null default 0,
    primary key (user_id, list, application_id)
  ) without rowid;
  create index if not exists approval_entries_of_application on approval_entries (application_id);
`

export function enter(
  db: Database,
  applicationId: number,
  list: ApprovalListType,
  userIds: number[],
  at: number,
  isRead = false,
): void {
  for (const userId of userIds) {
    db.run(
      `insert into approval_entries (user_id, list, application_id, at, is_read) values (?, ?, ?, ?, ?)
       on conflict do update set at = excluded.at, is_read = excluded.is_read`,
      userId,
      list,
      applicationId,
      at,
      isRead,
    )
  }
}

/** All who have it on a list, the applicant among them. */
export const reachedBy = (db: Database, applicationId: number): number[] =>
  db
    .all<{ user_id: number }>(
      'select distinct user_id from approval_entries where application_id = ?',
      applicationId,
    )
    .map(({ user_id }) => user_id)

/** Brings the lists in line with a flow that has moved on. Returns whom it has newly reached. */
export function followFlow(db: Database, applicationId: number, flow: Flow, at: number) {
  const listed = (list: ApprovalListType) =>
    db
      .all<{ user_id: number }>(
        'select user_id from approval_entries where application_id = ? and list = ?',
        applicationId,
        list,
      )
      .map(({ user_id }) => user_id)
  const [waited, waits] = [listed(WAITING), waitsFor(flow)]
  for (const userId of waited.filter((id) => !waits.includes(id))) {
    db.run(
      'update or replace approval_entries set list = ? where user_id = ? and list = ? and application_id = ?',
      PASSED_BY,
      userId,
      WAITING,
      applicationId,
    )
    settle(db, ['due', 'urged'], applicationId, userId)
  }
  const due = waits.filter((id) => !waited.includes(id))
  const known = listed(COPIED)
  const copied = copiedTo(flow).filter((id) => !known.includes(id))
  enter(db, applicationId, WAITING, due, at)
  enter(db, applicationId, COPIED, copied, at)
  return { due, copied }
}

/** How many applications of a company, or of one project department, are on a list of the user. */
export function countEntries(
  db: Database,
  userId: number,
  list: ApprovalListType,
  { companyId, projectId }: { companyId: number; projectId: number },
): number {
  const unread = list === COPIED ? 'and not e.is_read' : ''
  const row = db.get<{ count: number }>(
    `select count(*) as count from approval_entries e join approval_applications a on a.id = e.application_id
     where e.user_id = ? and e.list = ? and a.company_id = ? and ? in (0, a.project_id) ${unread}`,
    userId,
    list,
    companyId,
    projectId,
  )
  return row?.count ?? 0
}
