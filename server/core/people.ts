import type { Database } from './database'
import { refuse } from './reply'

interface Face {
  id: number
  username: string
  avatar: string
}

/** Names and pictures of people by their ids. */
export function facesOf(db: Database, ids: number[]): Map<number, Face> {
  const faces = db.all<Face>(
    'select id, username, avatar from users where id in (select value from json_each(?))',
    JSON.stringify(ids),
  )
  return new Map(faces.map((face) => [face.id, face]))
}

/** Those of them who belong to the company, in the order given. */
export function membersAmong(db: Database, companyId: number, ids: number[]): number[] {
  const members = db.all<{ id: number }>(
    `select user_id as id from company_members
     where company_id = ? and user_id in (select value from json_each(?))`,
    companyId,
    JSON.stringify(ids),
  )
  const known = new Set(members.map(({ id }) => id))
  return [...new Set(ids)].filter((id) => known.has(id))
}

/** As facesOf, for ids that somebody has sent: only of those who belong to the company, or have belonged to it. */
export function colleaguesAmong(db: Database, companyId: number, ids: number[]): Map<number, Face> {
  const known = db.all<{ user_id: number }>(
    `select user_id from (
       select company_id, user_id from company_members union all select company_id, user_id from former_members
     ) where company_id = ? and user_id in (select value from json_each(?))`,
    companyId,
    JSON.stringify(ids),
  )
  return facesOf(
    db,
    known.map(({ user_id }) => user_id),
  )
}

/** Of people whom somebody has chosen: one who has left meanwhile would be missing without a word. */
export function requireMembers(db: Database, companyId: number, ids: number[]): number[] {
  const members = membersAmong(db, companyId, ids)
  const [gone] = ids.filter((id) => !members.includes(id))
  if (gone === undefined) return members
  const name = colleaguesAmong(db, companyId, [gone]).get(gone)?.username ?? '所选人员'
  return refuse(`${name}已不在企业中，请重新选择`)
}

/** Of many who were chosen together, those who are still there. Say who was `leftOut`; when nobody is left, it's refused. */
export function remainingMembers(db: Database, companyId: number, chosen: number[]): number[] {
  const members = membersAmong(db, companyId, chosen)
  return members.length ? members : requireMembers(db, companyId, chosen)
}

/** Names those of the chosen who could not be taken any more, at the end of a message; empty when all were. */
export function leftOut(db: Database, companyId: number, chosen: number[], taken: number[]): string {
  const gone = chosen.filter((id) => !taken.includes(id))
  const names = [...colleaguesAmong(db, companyId, gone).values()].map(({ username }) => username)
  return names.length ? `，${names.join('、')}已离开，未包含在内` : ''
}
