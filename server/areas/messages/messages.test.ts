import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let service: Awaited<ReturnType<typeof startTestRecords>>
const ids = {} as Record<Who, number>

beforeAll(async () => {
  service = await startTestRecords()
  for (const who of ['boss', 'manager', 'worker', 'other', 'neighbour'] as const) {
    ids[who] = Number((await service.as(who, 'getUserInfo')).data.id)
  }
})
afterAll(() => service.close())
beforeEach(() => service.db.exec('delete from messages; delete from message_counts'))

/** What has been written for somebody, the oldest first. */
const told = (who: Who) =>
  service.db
    .all<{ text: string; name: string }>(
      'select text, name from messages where user_id = ? order by id',
      ids[who],
    )
    .map(({ text, name }) => `${text} ${name}`)

it('tells of a new record who works with its book, and of a change its author and followers, each once', async () => {
  const id = await service.add('worker', '联系单', { 编号: 'LX-1', 主题: '梁截面' })
  expect(told('manager')).toEqual(['马超群新建了联系单 LX-1 梁截面'])
  expect([...told('worker'), ...told('neighbour')]).toEqual([])

  for (const who of ['worker', 'other'] as const) {
    await service.as(who, 'attention', { elevancy_id: id, type: 1 })
  }
  const fields = service.filled('联系单', { 编号: 'LX-1', 主题: '柱截面' })
  await service.saveFields('manager', fields, { id })
  expect(told('worker')).toEqual([expect.stringMatching(/修改了联系单 LX-1 柱截面$/)])
  expect(told('other')).toHaveLength(2)
})
