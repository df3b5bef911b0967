/*
 * Runs the ledger operations against test records and checks prices, rights and the order of
 * types. Most tests found a ledger, save days of use with lines in it, and read the sums back from
 * its details, its list or a single day. In the answers code 1 means done and code 0 refused. The
 * test records are started once and shared, so each test works on the ids it got from its own
 * saves and doesn't count on an empty book.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { UseLogItem } from '../../../src/service/types/ledger'
import { dayOf, now } from '../../core/time'
import { startDrawing } from '../../testing/drawn'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * The same test runs for both kinds, with these names filled in. The constant assertion keeps them
 * as literal types instead of plain strings.
 */
const kinds = [
  {
    application: '用工台账',
    idParam: 'use_work_id',
    details: 'getEmploymentLedgerDetails',
    list: 'getEmploymentLedger',
    log: 'getEmploymentLedgerRecord',
    save: 'editEmploymentLedger',
    saveLog: 'editEmploymentLedgerRecord',
    del: 'delEmploymentLedger',
  },
  {
    application: '机械台账',
    idParam: 'machinery_id',
    details: 'getMachineryLedgerDetails',
    list: 'getMachineryLedger',
    log: 'getMachineryLedgerRecord',
    save: 'editMachineryLedger',
    saveLog: 'editMachineryLedgerRecord',
    del: 'delMachineryLedger',
  },
] as const

/**
 * The type that counts: 300 a day and 50 for each additional unit.
 */
const priced = { type_name: '木工', remark: '', work_day: 300, work_add: 50, status: 1 }
/**
 * With status 0 the use of this type is recorded but stays out of the sums.
 */
const uncounted = { type_name: '杂工', remark: '', work_day: '', work_add: '', status: 0 }
/**
 * At the rates of the priced type this costs 2 × 300 + 3 × 50 + 100 = 850.
 */
const line = {
  num: 5,
  work_day_num: 2,
  work_add_num: 3,
  has_other_price: 1,
  other_price: 100,
  price_count: 850,
}

test.each(kinds)('$application: a ledger prices its use by month', async (kind) => {
  const { idParam, application } = kind
  const info = async (params: Record<string, string | number>) =>
    (await books.as('worker', kind.details, params)).data
  const save = await books.as('worker', kind.save, {
    title: '大勇班组',
    relate_man: '赵大勇',
    work_type: JSON.stringify([priced, uncounted]),
  })
  const { id } = save.data
  const { type_list } = await info({ id })
  // Rates are sent as numbers and come back as text. Nothing uses the types yet, so both can be
  // deleted.
  expect(type_list).toMatchObject([
    { ...priced, work_day: '300', work_add: '50', can_del: 1 },
    { type_name: '杂工', can_del: 1 },
  ])
  const [carpenter, helper] = type_list.map((type) => type.id) as [number, number]

  // Saves one day of use. The last parameter can add an id, which turns the call into a change of
  // that day.
  const use = (use_time: string, lines: object[], params = {}) =>
    books.as('worker', kind.saveLog, {
      [idParam]: id,
      use_time,
      use_log: JSON.stringify(lines),
      remark: '',
      attachment: '[]',
      ...params,
    })
  const today = dayOf(now())
  const old = await use('2024-05-31', [{ ...line, work_type_id: carpenter }])
  // No days and a blank for the additional work leave the other price as the whole cost.
  const fee = { ...line, work_type_id: carpenter, work_day_num: 0, work_add_num: '' }
  // As binary fractions 0.1 + 0.2 give 0.30000000000000004, so the 0.3 expected below shows that
  // sums are rounded.
  await use(today, [{ ...fee, other_price: '0.1' }])
  await use(today, [{ ...fee, other_price: '0.2' }])
  // The type isn't counted and has_other_price is 0, so this line adds an item to the month but no
  // money.
  await use(today, [{ ...line, work_type_id: helper, has_other_price: 0 }])

  const whole = await info({ id, work_type_id: '', time_type: 0 })
  // 850 from the old day and 0.1 + 0.2 from today; the line of the uncounted type adds nothing.
  expect(whole).toMatchObject({ title: '大勇班组', count: { count_price: 850.3 }, project_auth: '2,0,3,5' })
  // The latest month comes first. Here wjs is 1 for the month in which every line counts, and 0
  // for the one that holds an uncounted line.
  expect(
    whole.group_log.map(({ month, total_price, wjs, items }) => [month, total_price, wjs, items.length]),
  ).toEqual([
    [`${today.slice(0, 4)}年${today.slice(5, 7)}月`, 0.3, 0, 3],
    ['2024年05月', 850, 1, 1],
  ])
  // Both types have lines now, so neither can be deleted.
  expect(whole.type_list.map((type) => type.can_del)).toEqual([0, 0])
  // Of the two months that time_type 0 showed, 1 and 3 leave one each and 2 leaves none.
  expect((await info({ id, time_type: 1 })).group_log).toHaveLength(1)
  expect((await info({ id, time_type: 2 })).group_log).toHaveLength(0)
  expect((await info({ id, time_type: 3 })).group_log).toHaveLength(1)
  // The other price of 100 was sent with has_other_price 0, so it comes back blank.
  expect((await info({ id, work_type_id: helper })).group_log).toMatchObject([
    { items: [{ type_name: '杂工', other_price: '' }] },
  ])
  const list = await books.as('worker', kind.list, {
    keyword: '大勇',
  })
  expect(list.data).toMatchObject({ total: 1, data: [{ id, count_price: 850.3, update_man: '马超群' }] })

  // An edited day holds the lines that are sent, and its lines show today's prices of their types.
  const shown = { use_time_id: old.data.id, log_id: '' }
  const log = async () => (await books.as('worker', kind.log, shown)).data
  const [first] = (await log()).log_list
  // Both lines are sent although log_id names only the first, because the day ends up with just
  // the lines in use_log.
  await use(
    '2024-05-30',
    [
      { ...first, other_price: 150 },
      { ...line, work_type_id: helper },
    ],
    {
      id: old.data.id,
      log_id: String(first?.id),
    },
  )
  const changed = await log()
  // The price is 2 × 300 + 3 × 50 + 150 = 900 from the first line alone. The days are 2 + 2 = 4,
  // since those of an uncounted type are added up too.
  expect(changed).toMatchObject({ id, use_time: '2024-05-30', count: { count_price: 900, work_day_num: 4 } })
  expect(changed.log_list[0]).toMatchObject({ id: first?.id, work_day: '300', status: 1 })
  // With a log_id the asked line comes first in the answer; the blank one above brought the whole
  // day.
  const asked = { ...shown, log_id: String(changed.log_list[1]?.id) }
  const other = await books.as('worker', kind.log, asked)
  expect(other.data.log_list[0]?.id).toBe(changed.log_list[1]?.id)

  // Three refusals: a day without lines, a line without a type, and a time that isn't a date.
  expect(await use(today, [])).toMatchObject({ code: 0 })
  expect(await use(today, [line])).toMatchObject({ code: 0 })
  expect(await use('今天', [{ ...line, work_type_id: helper }])).toMatchObject({ code: 0 })
  // The same line sent twice in one change is accepted.
  expect(await use(today, [first!, first!], { id: old.data.id })).toMatchObject({ code: 1 })

  // The right granted here isn't enough to change a ledger that somebody else founded.
  books.grant('other', application, '2')
  expect(await books.as('other', kind.save, { id, title: 'x', relate_man: 'x' })).toMatchObject({
    code: 0,
  })
  // The deletion that succeeds comes last, since the two refusals before it need a ledger that
  // still exists.
  expect(await books.as('worker', kind.del, { id })).toMatchObject({ code: 0 })
  expect(await books.as('neighbour', kind.del, { id })).toMatchObject({ status: 403 })
  expect(await books.as('manager', kind.del, { id })).toMatchObject({ code: 1 })
})

test('a line keeps the rates at which it was priced, and counts only with a price', async () => {
  const write = (params: Record<string, string | number>) =>
    books.as('worker', 'editEmploymentLedger', {
      title: '一',
      relate_man: '赵',
      ...params,
    })
  const { id } = (await write({ work_type: JSON.stringify([priced, uncounted]) })).data
  const ledger = async () => (await books.as('worker', 'getEmploymentLedgerDetails', { id })).data
  const [carpenter, helper] = (await ledger()).type_list
  const save = (use_log: object[], params = {}) =>
    books.as('worker', 'editEmploymentLedgerRecord', {
      use_work_id: id,
      use_time: '2026-05-01',
      use_log: JSON.stringify(use_log),
      ...params,
    })
  // Both lines are sent with a price_count of 850, but the second is kept without a price because
  // its type isn't counted yet.
  const use = await save([
    { ...line, work_type_id: carpenter?.id },
    { ...line, work_type_id: helper?.id },
  ])

  // Changes both types at once. Spreading the types as they were read keeps their ids, so they are
  // changed and not added again.
  const setRates = (first: object, second: object) =>
    write({
      id,
      work_type: JSON.stringify([
        { ...carpenter, ...first },
        { ...helper, ...second },
      ]),
    })
  // The first type gets dearer and the second begins to count, but no line is saved again yet.
  await setRates({ work_day: 400 }, { work_day: 200, work_add: 0, status: 1 })
  const month = async () => (await ledger()).group_log[0]
  // Ids grow with each line, so this puts the lines back in the order of saving. A missing month
  // gives an empty list.
  const byAge = (lines: UseLogItem[] = []) =>
    lines.toSorted((one, other) => Number(one.id) - Number(other.id))
  const before = await month()
  // Still 850 and not the 1050 that the new day rate would give; the second line has no price and
  // leaves wjs at 0.
  expect(before).toMatchObject({ total_price: 850, wjs: 0 })
  expect(byAge(before?.items)).toMatchObject([
    { price_count: '850', work_day: '300', work_add: '50', status: 1 },
    // It waits for its price until it is saved again.
    { price_count: '', status: 1 },
  ])

  // Saved again, lines have the rates of the day, but for those whose type isn't counted any more.
  await setRates({ work_day: 400, status: 0 }, { work_day: 200, work_add: 0, status: 1 })
  await save(byAge(before?.items), { id: use.data.id })
  // The second line is priced now at 2 × 200 + 3 × 0 + 100 = 500. The first drops out while its
  // type has status 0.
  expect(await month()).toMatchObject({ total_price: 500, wjs: 0 })
  await setRates({ work_day: 400 }, { work_day: 200, work_add: 0, status: 1 })
  // Counted again, the first line still has its old price: 850 + 500 = 1350. At a day rate of 400
  // it would have been 1050, and the sum 1550.
  expect(await month()).toMatchObject({ total_price: 1350, wjs: 1 })
})

test('the types of a ledger are changed, added, sorted and deleted one by one', async () => {
  const create = (title: string) =>
    books.as('worker', 'editEmploymentLedger', {
      title,
      relate_man: '赵',
      work_type: '[]',
    })
  const { id } = (await create('一')).data
  const add = async (use_work_id: number, type_name: string) => {
    const params = { ...priced, type_name, use_work_id }
    return (await books.as('worker', 'addWorkType', params)).data.id
  }
  // Each call is awaited before the next starts, so the types are added in this order.
  const [one, two, three] = [await add(id, '一'), await add(id, '二'), await add(id, '三')]
  const names = async () => {
    const { data } = await books.as('worker', 'getEmploymentLedgerDetails', { id })
    return data.type_list.map((type) => type.type_name).join('')
  }
  expect(await names()).toBe('一二三')
  const sort = (ids: number[]) => books.call('saveWorkTypeSort', { ids: ids.join() }, books.tokenOf('worker'))
  expect(await sort([three, one, two])).toMatchObject({ code: 1 })
  expect(await names()).toBe('三一二')

  const elsewhere = await add((await create('二')).data.id, '他')
  // One id from another ledger makes the whole order refused.
  expect(await sort([one, elsewhere])).toMatchObject({ code: 0 })
  // Only the first type is sent. The second has to survive that, as the last check shows, so
  // saving a ledger doesn't delete the types it leaves out.
  const work_type = JSON.stringify([{ ...priced, id: one, type_name: '壹' }])
  await books.as('worker', 'editEmploymentLedger', {
    id,
    title: '一',
    relate_man: '赵',
    work_type,
  })
  await books.as('worker', 'delWorkType', { id: three })
  // The new name and the earlier order both hold once the third type is gone.
  expect(await names()).toBe('壹二')
})

test('a ledger that the record form saves is a ledger like any other', async () => {
  // The id of the saved record is that of the ledger, so the ledger's own operations take it.
  const id = await books.add('worker', '机械台账', { 台账名称: '大力塔机', 联系人: '李强' })
  const { data } = await books.as('worker', 'getMachineryLedgerDetails', { id })
  expect(data).toMatchObject({ title: '大力塔机', relate_man: '李强' })
  // An id belongs to one kind: the labour path refuses the machinery ledger even to the one who
  // founded it.
  expect(await books.as('worker', 'getEmploymentLedgerDetails', { id })).toMatchObject({ code: 0 })
})

test('a mistaken day goes as long as nobody has corrected it, and a ledger only as it was seen', async () => {
  const { id } = (await books.as('worker', 'editEmploymentLedger', { title: '一', relate_man: '赵' })).data
  const type = await books.as('worker', 'addWorkType', { ...priced, use_work_id: id })
  const ledger = async () => (await books.as('manager', 'getEmploymentLedgerDetails', { id })).data
  const use = async () => {
    const use_log = JSON.stringify([{ ...line, work_type_id: type.data.id }])
    const saved = { use_work_id: id, use_time: '2026-05-01', use_log }
    return (await books.as('worker', 'editEmploymentLedgerRecord', saved)).data.id
  }
  const [mistaken, other] = [await use(), await use()]
  // A day that was never changed has the update time 0, which is therefore the default here.
  const remove = async (who: 'worker' | 'other' | 'manager', use: number, updatetime = 0) =>
    (await books.as(who, 'delEmploymentLedgerRecord', { id: use, updatetime })).code
  // The first is refused for who asks, the second because 7 isn't the time at which the day was
  // last changed.
  expect([await remove('other', mistaken), await remove('worker', mistaken, 7)]).toEqual([0, 0])
  // The one who saved the day may delete it, and so may the manager with a day of somebody else.
  expect([await remove('worker', mistaken), await remove('manager', other)]).toEqual([1, 1])
  const seen = await ledger()
  expect(seen.group_log).toEqual([])

  // A day saved after the ledger was read makes the time in seen out of date.
  await use()
  const removeAll = async (updatetime: number) =>
    (await books.as('manager', 'delEmploymentLedger', { id, updatetime })).code
  // The stale time is refused; the one read afresh goes through. In the other order there would be
  // no ledger left to refuse.
  expect(await removeAll(seen.whole_updatetime)).toBe(0)
  expect(await removeAll((await ledger()).whole_updatetime)).toBe(1)
})

// Works out each price a second time in whole numbers and compares it with what the day, the
// month, the ledger and the list show.
test('random use costs the same wherever it is added up', async () => {
  const below = startDrawing(11)
  // Gives an amount with two decimals, or a blank when below(4) draws 0, so that empty inputs are
  // tried as well.
  const hundredths = (end: number) => (below(4) ? below(end) / 100 : '')
  const rates = [1, 2].map(() => ({ work_day: below(90_000) / 100, work_add: below(9_000) / 100 }))
  const work_type = JSON.stringify(
    rates.map((rate, place) => ({ ...priced, ...rate, type_name: `工种${place}` })),
  )
  const { id } = (
    await books.as('worker', 'editEmploymentLedger', { title: '随机', relate_man: '赵', work_type })
  ).data
  const details = async () => (await books.as('worker', 'getEmploymentLedgerDetails', { id })).data
  const types = (await details()).type_list.map((type) => type.id)

  // Cents by month, kept in whole numbers so that adding them up loses nothing.
  const months = new Map<string, number>()
  for (let count = 0; count < 40; count++) {
    const use_time = `2026-0${1 + below(3)}-1${below(10)}`
    const lines = Array.from({ length: 1 + below(3) }, () => ({
      type: below(2),
      work_day_num: hundredths(50_000),
      work_add_num: hundredths(900),
      has_other_price: below(2),
      other_price: hundredths(10_000_000),
    }))
    // No price_count is sent, so the prices read back are the server's own.
    const use_log = JSON.stringify(
      lines.map(({ type, ...use }) => ({ ...use, num: 1, work_type_id: types[type] })),
    )
    const saved = await books.as('worker', 'editEmploymentLedgerRecord', {
      use_work_id: id,
      use_time,
      use_log,
    })
    // In ten-thousandths, which are whole numbers, and then to the cent.
    const costs = lines.map(({ type, work_day_num, work_add_num, has_other_price, other_price }) => {
      // Hundredths times hundredths are ten-thousandths: 12.34 days at 56.78 give 1234 × 5678 =
      // 7006652, which is 70067 cents after rounding. A blank becomes 0.
      const product = (one: number | string, other: number) =>
        Math.round(Number(one) * 100) * Math.round(other * 100)
      const fee = has_other_price ? Math.round(Number(other_price) * 10_000) : 0
      const { work_day, work_add } = rates[type]!
      // Rounded once for the whole line. Two parts of 50 ten-thousandths make 1 cent together, but
      // 2 if each were rounded by itself.
      return Math.round((product(work_day_num, work_day) + product(work_add_num, work_add) + fee) / 100)
    })
    // There is at least one line, so reduce needs no starting value.
    const cost = costs.reduce((sum, one) => sum + one)
    const { data } = await books.as('worker', 'getEmploymentLedgerRecord', { use_time_id: saved.data.id })
    // The lines have to come back in the order in which they were sent.
    expect(data.log_list.map(({ price_count }) => Math.round(Number(price_count) * 100))).toEqual(costs)
    expect(Math.round(data.count.count_price * 100)).toBe(cost)
    const days = lines.reduce((sum, { work_day_num }) => sum + Math.round(Number(work_day_num) * 100), 0)
    expect(data.count.work_day_num).toBe(days / 100)
    // The first seven characters are the year and month, as in 2026-02.
    months.set(use_time.slice(0, 7), (months.get(use_time.slice(0, 7)) ?? 0) + cost)
  }

  const { count, group_log } = await details()
  // Keys such as 2026-02 sort by time as text, so the reversed order has the latest month first,
  // as the details do.
  expect(group_log.map(({ total_price }) => total_price)).toEqual(
    [...months]
      .sort()
      .reverse()
      .map(([, cost]) => cost / 100),
  )
  // Divided only after adding up, so the comparison below can be exact.
  const whole = [...months.values()].reduce((sum, cost) => sum + cost) / 100
  const { data } = (await books.as('worker', 'getEmploymentLedger', { keyword: '随机' })).data
  expect([count.count_price, data[0]?.count_price]).toEqual([whole, whole])
})
