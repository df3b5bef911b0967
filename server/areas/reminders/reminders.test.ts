/*
 * Tests reminders through the service's operations, as several people with different project
 * departments. The tests share one database and run in order, so the second still finds what the
 * first has left behind. The helpers send a whole form, list names and read the count of what
 * isn't done.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let service: Awaited<ReturnType<typeof startTestRecords>>

beforeAll(async () => {
  service = await startTestRecords()
  // The first test compares whole lists and counts, so reminders that are there from the start
  // would break it.
  service.db.exec('delete from reminders')
})
afterAll(() => service.close())

/**
 * What a form without a time sends, with the text NaN for remind_time. Saving has to accept that
 * as long as is_remind is 0.
 */
const blank = { id: '', content: ' ', is_remind: 0, remind_time: 'NaN', is_together: 0, file_arr: '[]' }

async function remind(who: Who, name: string, values: object = {}): Promise<number> {
  const { data } = await service.as(who, 'createRemind', { ...blank, name, ...values })
  return data.remind_id
}

const names = async (who: Who, query: object = {}) =>
  (await service.as(who, 'getRemindList', { status: 0, ...query })).data.data.map(({ name }) => name)
/**
 * An empty project_id asks for the count over all project departments of the person.
 */
const waiting = async (who: Who, project_id: number | string) =>
  (await service.as(who, 'getUnFinishCount', { project_id })).data.remind_count

it('shows what is due first, in a project department and in all of those that the person belongs to', async () => {
  const { other_project } = service
  await remind('worker', '无时间')
  await remind('worker', '后天', { is_remind: 1, remind_time: 2e9 })
  // Made after the one for 2e9 but due earlier, so the expected order can't come from the order of
  // creation.
  const soon = await remind('manager', '明天', { is_remind: 1, remind_time: 1.9e9 })
  await remind('neighbour', '别处', { project_id: other_project, is_remind: 1, remind_time: 1.8e9 })

  expect(await names('worker')).toEqual(['明天', '后天', '无时间'])
  expect(await names('neighbour', { project_id: '' })).toEqual(['别处'])
  expect(await names('boss', { project_id: '' })).toEqual(['别处', '明天', '后天', '无时间'])
  // The neighbour counts the one in the other project, the boss all four.
  expect([await waiting('neighbour', ''), await waiting('boss', '')]).toEqual([1, 4])

  // The worker finishes what the manager made: membership of the project department counts, not
  // authorship. The boss's count falls from 4 to 3.
  await service.as('worker', 'changeRemindStatus', { id: soon, status: '1' })
  expect([await names('worker', { status: 1 }), await waiting('boss', '')]).toEqual([['明天'], 3])
})

it('keeps a reminder where it is, with its calendar entry for each kind of phone', async () => {
  const id = await remind('boss', '送检')
  // Saving with an id keeps the id and ignores the other project_id. The last two checks show it:
  // the worker still finds the reminder, and the neighbour is refused with 403.
  expect(await remind('boss', '送检两组', { id, project_id: service.other_project })).toBe(id)
  // Type 1 and type 2 go to separate columns, so the second call must not replace A1.
  await service.as('boss', 'addRemindUnique', { remind_id: id, unique: 'A1', type: 1 })
  await service.as('boss', 'addRemindUnique', { remind_id: id, unique: 'I1', type: 2 })
  const { data } = await service.as('boss', 'getRemindDetail', { id })
  expect(data).toMatchObject({ name: '送检两组', unique: 'A1', unique_ios: 'I1', remind_time_ch: '' })
  expect(await names('worker')).toContain('送检两组')
  expect((await service.as('neighbour', 'getRemindDetail', { id })).code).toBe(403)
})
