/*
 * Runs the core tables' triggers against an in-memory database and checks where a user's recorded
 * position and department memberships end up. Each test starts from the same freshly seeded rows,
 * so changes never carry over.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { Database } from './database'
import { coreTables } from './schema'

let db: Database
beforeEach(() => {
  db = new Database(':memory:')
  db.exec(coreTables)
  db.exec(`
    insert into users (id, mobile, record_cid, record_pid) values (1, 'a', 10, 100);
    insert into companies (id, company_code, name) values (10, 'x', '甲'), (20, 'y', '乙');
    insert into company_members (id, company_id, user_id) values (1, 10, 1), (2, 20, 1);
    insert into projects (id, company_id, project_name) values (100, 10, '一');
    insert into project_members (id, project_id, user_id) values (1, 100, 1);
  `)
})
afterEach(() => db.close())

// Dissolving a company reaches the position only through the cascade into company_members, whose
// delete trigger falls back to the remaining membership: 10 becomes 20, with department 0.
test.each([
  ['leaving the department', 'delete from project_members', 10, 0],
  ['its dissolution', 'delete from projects', 10, 0],
  ['leaving the company', 'delete from company_members where company_id = 10', 20, 0],
  ['dissolution of the company', 'delete from companies where id = 10', 20, 0],
  ['leaving every company', 'delete from company_members', 0, -1],
])('the recorded position follows %s', (_, change, company, project) => {
  db.run(change)
  expect(db.get('select record_cid, record_pid from users')).toEqual({
    record_cid: company,
    record_pid: project,
  })
})

test('who hands a company over keeps only a position in a department of their own', () => {
  const position = () => db.get<{ record_pid: number }>('select record_pid from users')?.record_pid
  // The trigger needs a role going from 1 to another value, so the first update only prepares the
  // second.
  const handOver = () =>
    [1, 0].forEach((role) => db.run('update company_members set role = ? where id = 1', role))
  handOver()
  expect(position()).toBe(100)
  // Deleting the membership already resets record_pid to 0, so 100 must be restored afterwards.
  db.exec('delete from project_members; update users set record_pid = 100;')
  handOver()
  expect(position()).toBe(0)
})

test('who left the company keeps no membership in its departments', () => {
  // No foreign key links the two membership tables; the company_left trigger does this.
  db.run('delete from company_members where company_id = 10')
  expect(db.all('select * from project_members')).toEqual([])
})
