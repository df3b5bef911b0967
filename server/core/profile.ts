/*
 * Builds a user's record together with the companies and projects listed for that user; where no
 * row has the id, the session is ended instead.
 */
import type { Database } from './database'
import { endSession } from './reply'
import { companiesOf, projectsOf, type CompanyEntry, type ProjectEntry } from './workspaces'

interface UserRecord {
  id: number
  username: string
  mobile: string
  avatar: string
  email: string
  province: string
  city: string
  nickname: string
  headimgurl: string
  /**
   * Worked out in the query as 1 or 0, so the wx_id itself is not handed on.
   */
  is_bindwx: number
  record_cid: number
  record_pid: number
}

/** A user as the app keeps it. */
export interface Profile extends UserRecord {
  user_id: number
  /**
   * 1 as soon as company_list has an entry, so the two can't disagree.
   */
  exist_company: 0 | 1
  company_list: CompanyEntry[]
  project_list: ProjectEntry[]
}

export function profileOf(db: Database, userId: number): Profile {
  const user =
    db.get<UserRecord>(
      `select id, username, coalesce(mobile, '') as mobile, avatar, email, province, city, nickname, headimgurl,
         wx_id is not null as is_bindwx, record_cid, record_pid
       from users where id = ?`,
      userId,
    ) ?? endSession()
  const company_list = companiesOf(db, userId)
  return {
    ...user,
    user_id: user.id,
    exist_company: company_list.length ? 1 : 0,
    company_list,
    project_list: projectsOf(db, userId),
  }
}
