import type { Database } from '../../../core/database'
import type { Departure } from '../../../core/family'
import { now } from '../../../core/time'
import { applicationWith } from './application'
import { WAITING } from './entries'
import { moveOn } from './moves'

/** What waits for somebody who has left goes on to others. */
export function applicationMemberLeft(db: Database, { company_id, project_id, user }: Departure): void {
  // Whoever has only left a project department goes on deciding, as a member of the company.
  if (!project_id) passOn(db, 'a.company_id = ? and e.user_id = ?', company_id, user.id)
}

/** The same for those who left before anybody saw to it. */
export const passStuckOn = (db: Database): void =>
  passOn(
    db,
    'not exists (select 1 from company_members where company_id = a.company_id and user_id = e.user_id)',
  )

function passOn(db: Database, condition: string, ...values: number[]): void {
  const stuck = db.all<{ id: number }>(
    `select distinct a.id from approval_entries e join approval_applications a on a.id = e.application_id
     where e.list = ${WAITING} and a.status = 0 and ${condition} order by a.id`,
    ...values,
  )
  for (const { id } of stuck) {
    const application = applicationWith(db, id)!
    moveOn(db, application, application.flow, now())
  }
}
