import type { Place } from '../../core/access'
import { audienceOf } from '../../core/audience'
import type { Database } from '../../core/database'
import type { Author } from '../../core/family'
import { nextId } from '../../core/ids'
import { now } from '../../core/time'
import { kindNamed, type KindName } from './kinds'

/** The record that a message is about. */
export interface Subject {
  /** The application of the record, or another kind: its messages are listed and muted together. */
  kind: KindName
  /** What such a record is called, where the application has others too: with 详情 after it, it names the page. */
  title?: string
  id: number
  place: Place
  /** What this record is called. */
  name: string
}

interface News extends Subject {
  /** What has happened: 张三给您安排了任务. */
  text: string
  /** Whom it concerns. Those who follow the record hear of it too. */
  userIds: number[]
  /** Who has done it, and needs no message. */
  by?: number
  at?: number
}

/** A longer list has just been looked up by who may see the record: to ask for each of them again takes long. */
const MOST_NAMED = 20

/**
 * Writes the messages to people, one for each member of the company among them who may see the record. All news go this
 * way, in the transaction of what they tell of.
 */
export function tell(db: Database, { kind, title = kind, id, place, ...news }: News): void {
  const others = (userIds: number[]) => [...new Set(userIds)].filter((userId) => userId !== news.by)
  const sure = news.userIds.length > MOST_NAMED ? news.userIds : []
  const named = sure.length ? [] : news.userIds
  const receivers = others([...sure, ...audienceOf(db, id, others([...named, ...followersOf(db, id)]))])
  if (!receivers.length) return
  db.run(
    `insert into messages
       (id, user_id, company_id, project_id, kind, title, record_id, name, text, created_at)
     select ?1 + r.key, r.value, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9 from json_each(?10) r
     cross join company_members m on m.company_id = ?2 and m.user_id = r.value
     where not exists (
       select 1 from application_marks
       where user_id = r.value and company_id = ?2 and project_id = ?3 and application_id = ?4 and not is_informed
     )`,
    nextId(db, 'record', receivers.length),
    place.company_id,
    place.project_id,
    kindNamed(kind).id,
    title,
    id,
    news.name,
    news.text,
    news.at ?? now(),
    JSON.stringify(receivers),
  )
}

const followersOf = (db: Database, recordId: number): number[] =>
  db
    .all<{ user_id: number }>('select user_id from follows where elevancy_id = ?', recordId)
    .map(({ user_id }) => user_id)

/** Tells what the caller has done with a record: its followers, and those named. */
export function tellDeed(
  { db, user }: Author,
  subject: Subject,
  deed: string,
  userIds: number[] = [],
  at?: number,
): void {
  tell(db, { ...subject, text: user.username + deed, userIds, by: user.id, at })
}
