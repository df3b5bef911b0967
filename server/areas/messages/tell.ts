import type { Place } from '../../core/access'
import type { Database } from '../../core/database'

/** Something that people should know about a record. */
export interface News {
  /** The kind of the record, as follows number them. */
  type: number
  id: number
  place: Place
  text: string
  userIds: number[]
}

/** The family that keeps people's messages takes its place here. */
const receivers: ((db: Database, news: News) => void)[] = []

/** Tells everybody whom a record concerns what has happened to it. */
export function tell(db: Database, news: News): void {
  if (news.userIds.length) for (const receive of receivers) receive(db, news)
}
