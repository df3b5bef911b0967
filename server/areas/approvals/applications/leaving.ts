import type { Database } from '../../../core/database'
import { now } from '../../../core/time'
import { namesAbsent } from '../flow/present'
import { applicationWith } from './application'
import { moveOn } from './moves'

/** Applications that wait for somebody who has left go on to others; those of one company, or of all. */
export function passOn(db: Database, companyId = 0): void {
  const stuck = db.all<{ id: number }>(
    `select id from approval_applications a
     where status = 0 and ? in (0, company_id) and ${namesAbsent('a')} order by id`,
    companyId,
  )
  for (const { id } of stuck) {
    const application = applicationWith(db, id)!
    moveOn(db, application, application.flow, now())
  }
}
