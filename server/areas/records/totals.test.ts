/*
 * Checks that the totals given with a list equal the sum of its records, for visas, payments and
 * changes of cost. One set of awkward amounts goes into all three forms, and sumOf works out the
 * expected total separately from the service.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/** Below zero, with fractions that don't add up exactly or that no page shows, absent, and very large. */
const amounts = ['-8000', '0.1', '0.2', '0.004', '0.004', '', '-0.3', '1,000.55', '999999999999.99']
/**
 * Rounds each amount to hundredths before adding, so the sum runs over whole numbers: 0.1 and 0.2
 * become 10 and 20, while 0.004 and the empty text become 0.
 */
const sumOf = (texts: string[]) =>
  texts.reduce((sum, text) => sum + Math.round(Number(text.replaceAll(',', '')) * 100), 0) / 100

test('the totals of visas, payments and changes of cost are the sums of what their records say', async () => {
  for (const amount of amounts) {
    await books.add('worker', '签证单', { 申报价: amount }, { price1: amount })
    await books.add('worker', '工程款报审', { 申报金额: amount }, { price1: amount })
    const id = await books.add('worker', '设计变更单', {})
    // The cost of a change is saved in a second call, and the empty amount is left out, so one
    // change has no cost at all.
    if (amount) await books.saveFields('worker', [], { id, msg_type: 8, cost_num: amount })
  }
  // Amounts are expected back without the comma, as in 1000.55; replace takes out the first one,
  // and no amount has more.
  const plain = amounts.map((amount) => amount.replace(',', ''))

  const visas = await books.list('worker', '签证单', { group_sum_type: 1, pagesize: 100 })
  expect(visas.data.map(({ price1 }) => price1).sort()).toEqual([...plain].sort())
  // The visa without a price is counted under state 5. It adds 0, so the sum for state 1 still
  // equals that of all amounts.
  const due = visas.sum_price?.find(({ check_status2 }) => check_status2 === 1)
  expect([due?.sum_sbj, visas.group_count]).toEqual([
    sumOf(amounts),
    [
      { check_status2: 1, count: amounts.length - 1 },
      { check_status2: 5, count: 1 },
    ],
  ])

  const payments = await books.list('worker', '工程款报审', { group_sum_type: 2 })
  expect(payments.sum_price).toMatchObject([{ sum_price_1: sumOf(amounts) }])

  const changes = await books.list('worker', '设计变更单', { sum_value: 'cost_num', pagesize: 100 })
  expect(changes.sum_num).toBe(sumOf(amounts))
  // A list and the details of a record must show the same cost.
  for (const { id, cost_num } of changes.data) {
    expect((await books.details('worker', Number(id))).cost_num).toBe(cost_num)
  }
})
