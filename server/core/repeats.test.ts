import { afterAll, expect, test } from 'vitest'
import { startTestService } from '../testing/testService'

const { call, register, db, close } = await startTestService()
afterAll(close)

const creatorOf = async (mobile: string) => {
  const { token } = await register(mobile, '王建国')
  return (name: string, request_id: string) => call('createCompany', { name, request_id }, token)
}

test('a creation that is sent again is answered as the first time, to the same user alone', async () => {
  const [create, createOther] = [await creatorOf('13700000001'), await creatorOf('13700000002')]
  const first = await create('栎川建设', 'a')
  expect(first).toMatchObject({ code: 1 })
  expect(await create('栎川建设', 'a')).toEqual(first)
  expect(await create('栎川路桥', 'a')).toMatchObject({ code: 0, msg: expect.stringContaining('已经保存') })
  expect((await createOther('栎川建设', 'a')).data).not.toEqual(first.data)
  expect(db.get('select count(*) as count from companies')).toEqual({ count: 2 })
})

test('a refusal leaves its id free, and a day later all are forgotten', async () => {
  const create = await creatorOf('13700000003')
  expect(await create('', 'b')).toMatchObject({ code: 0 })
  expect(await create('南山建设', 'b')).toMatchObject({ code: 1 })
  db.run('update answered_calls set answered_at = answered_at - 90000')
  await create('北岸建设', 'c')
  expect(db.get('select count(*) as count from answered_calls')).toEqual({ count: 1 })
})
