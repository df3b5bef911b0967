import type { Sample } from '../../../sample/sample'

const EVERYTHING = '2,0,3,5,1,4'
const TO_EDIT = '2,0,3,5'
const TO_LOOK = '2'
const CITED = '0,1'
const MAINTAINED = '0,1,2,3'

/** Everybody works in the project's books, but money is a matter of those who deal with it. */
export const sampleRights: Sample = ({ db }) => {
  db.run(
    `insert into application_members (application_id, company_id, project_id, user_id, project_auth)
     select a.id, p.company_id, p.id, m.user_id, iif(m.role = 2, ?, ?)
     from project_members m join projects p on p.id = m.project_id join applications a on a.side = 'project'
     where m.role in (0, 2) and (m.role = 2 or m.job = '造价员' or a.title not in ('收支明细', '保证金/押金'))`,
    EVERYTHING,
    TO_EDIT,
  )
  db.run(
    `update application_members set project_auth = ? where project_id <> 0 and user_id in
       (select user_id from project_members where job = '食堂管理员')`,
    TO_LOOK,
  )
  db.run(
    `insert into application_members (application_id, company_id, user_id, auth)
     select a.id, m.company_id, m.user_id, iif(m.job in ('材料员', '造价员'), ?, ?)
     from company_members m join applications a on a.side = 'company' where m.role <> 1`,
    MAINTAINED,
    CITED,
  )
  // Whoever has just come, or works beside the building, doesn't see everything.
  db.run(`update company_members set auth = 1, project_team_auth = 2 where job in ('实习生', '司机', '电工')`)
  db.run(`update company_members set project_team_auth = 1 where job in ('会计', '出纳', '人事专员')`)
}
