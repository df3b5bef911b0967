/*
 * Tests what the database still does after something has gone wrong: a statement that threw, a
 * file locked for a while, and asynchronous work whose transaction has already ended.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { startTestService, type TestService } from '../testing/testService'
import { Database } from './database'

let service: TestService
beforeEach(async () => {
  service = await startTestService()
})
afterEach(() => service.close())

const found = (text: string) => service.db.get('select json(?) as found', text)

test('a statement that has failed works again', () => {
  expect(() => found('{')).toThrow()
  expect(found('{}')).toEqual({ found: '{}' })
})

test('a program that locks the file for a while leaves nothing broken', async () => {
  const { call, register, db } = service
  const { token } = await register('13800000001', '王建国')
  const create = (name: string) => call('createCompany', { name }, token)
  db.exec('begin immediate')
  // The open transaction makes this call fail. Afterwards 乙 must be the only company, so the
  // failed call has neither stored 甲 nor left anything open.
  expect(await create('甲')).toMatchObject({ code: 500 })
  db.exec('rollback')
  expect(await create('乙')).toMatchObject({ code: 1 })
  expect(db.all('select name from companies')).toEqual([{ name: '乙' }])
})

test('work that goes on after its transaction has failed ends unheard', async () => {
  const db = new Database(':memory:')
  db.exec(
    'create table pages (id integer primary key, before integer references pages deferrable initially deferred)',
  )
  const late = async () => {
    // No page 2 exists, but the deferred reference is checked only at the commit, which comes
    // while this work still waits. So the key fails first, and 'late' is thrown afterwards.
    db.run('insert into pages values (1, 2)')
    await Promise.resolve()
    throw new Error('late')
  }
  expect(() => db.transaction(late)).toThrow('FOREIGN KEY')
  // Vitest fails when a rejection is heard by nobody.
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(db.all('select * from pages')).toEqual([])
  db.close()
})
