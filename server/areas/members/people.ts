import type { FoundPerson } from '../../../src/service/types/member'
import type { Database } from '../../core/database'
import { nextId } from '../../core/ids'

/** Whom a company finds by a number: whoever has registered with it, and whoever has been added to the company with it. */
export function personWith(db: Database, companyId: number, mobile: string): FoundPerson | undefined {
  const person = db.get<Omit<FoundPerson, 'project_list'>>(
    `select u.id as user_id, u.username, u.avatar, u.mobile, coalesce(m.id, 0) as member_id
     from users u left join company_members m on m.user_id = u.id and m.company_id = ?
     where u.mobile = ? and (u.password <> '' or m.id is not null)`,
    companyId,
    mobile,
  )
  if (!person) return undefined
  const project_list = db.all<FoundPerson['project_list'][number]>(
    `select p.id as project_id, m.id as project_member_id
     from project_members m join projects p on p.id = m.project_id where m.user_id = ? and p.company_id = ?`,
    Number(person.user_id),
    companyId,
  )
  return { ...person, project_list }
}

/** The user with a number; one who hasn't registered yet is known by the name that the company gives him. */
export function userWith(db: Database, mobile: string, username: string): number {
  const known = db.get<{ id: number }>('select id from users where mobile = ?', mobile)
  if (known) {
    db.run(
      `update users set username = ? where id = ? and password = ''
         and not exists (select 1 from company_members where user_id = users.id)`,
      username,
      known.id,
    )
    return known.id
  }
  const id = nextId(db, 'user')
  db.run('insert into users (id, mobile, username) values (?, ?, ?)', id, mobile, username)
  return id
}
