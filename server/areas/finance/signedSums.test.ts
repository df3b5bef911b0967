/*
 * Saves drawn amounts as records and checks that lists, details, folders and the board all agree
 * with totals worked out here. Amounts are held in cents, with undefined for a field left empty;
 * typed turns them into text for saving, and sumOf gives the expected total. The books are shared
 * by all tests. Income and expenses lie under the same title there, so their lists are told apart
 * by check_status.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { yuan } from '../../../src/app/format/money'
import { signOf, toLedgerEntry } from '../../../src/areas/finance/ledger/ledgerEntry'
import { toInvoice, totalsOf } from '../../../src/areas/finance/invoices/invoice'
import { moneyKinds, type MoneyKind } from '../../../src/service/moneyKinds'
import { drawAmount, startDrawing } from '../../testing/drawn'
import { startTestRecords } from '../../testing/testRecords'

// Records with amounts of all sorts, below zero as well: wherever they are shown or added up, it comes to the same.

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * All tests draw from this one source, started with a fixed number.
 */
const below = startDrawing(7)

const drawnAmount = () => drawAmount(below)
const drawn = () => Array.from({ length: 40 }, drawnAmount)
/**
 * 1205 becomes '12.05' and -5 becomes '-0.05', while undefined stays an empty field rather than
 * '0.00'.
 */
const typed = (cents?: number) => (cents === undefined ? '' : (cents / 100).toFixed(2))
/**
 * Adding in cents and dividing once at the end keeps fractions from piling up: 10 and 20 give 0.3.
 * An empty amount counts as zero.
 */
const sumOf = (amounts: (number | undefined)[]) =>
  amounts.reduce<number>((sum, cents = 0) => sum + cents, 0) / 100

/**
 * A function, because books is not there until beforeAll has run.
 */
const board = () => ({ product_id: books.project_id })
/**
 * One page has to hold everything a test saved, which is 120 entries for each kind of money.
 */
const all = { pagesize: 1000, group_sum_type: 3 }

test.each(['income', 'expense'] as const)('entries of %s', async (kind: MoneyKind) => {
  const { name, status, amount, categoryType: type, boardType: search_type } = moneyKinds[kind]
  const groups = []
  // The empty title makes a group without a category; the board is expected to list it as 未分类.
  for (const title of ['甲', '乙', '']) {
    const { id = '' } = title
      ? (await books.as('manager', 'income_expenses_type_save', { title, type })).data
      : {}
    const amounts = drawn()
    for (const cents of amounts) {
      const fields = books.filled('收支明细', {
        收支类型: name,
        [kind === 'income' ? '收款金额' : '支出金额']: typed(cents),
      })
      // The form has two fields titled 所属分类, one for each kind, so the title alone could find the
      // wrong one.
      const category = fields.find(
        (field) => field.title === '所属分类' && field.showwhere === `收支类型|${name}`,
      )
      Object.assign(category!, { value: id, arr: [{ id, title, children: [] }] })
      const columns = { form_id: 70, id: '', check_status: status, [amount]: typed(cents) }
      expect((await books.saveFields('manager', fields, columns)).code).toBe(1)
    }
    groups.push({ title: title || '未分类', amounts })
  }
  const amounts = groups.flatMap((group) => group.amounts)

  const { data, sum_price = [] } = await books.list('manager', '收支明细', { ...all, check_status: status })
  const total = kind === 'income' ? sum_price[0]?.sum_price_1 : sum_price[0]?.sum_price_2
  expect(total).toBe(sumOf(amounts))
  // Sorting by id brings back the order in which the entries were saved, which is the order of
  // amounts.
  const entries = data.map(toLedgerEntry).sort((one, other) => Number(one.id) - Number(other.id))
  expect(entries.map((entry) => yuan(entry.amount))).toEqual(amounts.map((cents = 0) => yuan(cents / 100)))
  // An amount below zero turns the sign round: -500 cents shows '-' as income and '+' as an
  // expense. Zero keeps the usual sign of its kind.
  expect(entries.map(signOf)).toEqual(
    amounts.map((cents = 0) => (cents >= 0 === (kind === 'income') ? '+' : '-')),
  )
  // Opening a record takes a request of its own, so nine of them stand for the rest.
  for (const entry of entries.slice(0, 9)) {
    expect(toLedgerEntry(await books.details('manager', Number(entry.id))).amount).toBe(entry.amount)
  }

  const { count_0, count_1, list } = (
    await books.as('manager', 'getIncomeExpend', { ...board(), search_type })
  ).data
  expect(kind === 'income' ? count_0 : count_1).toBe(total)
  // Compared as maps, so the order in which the board lists its groups does not matter.
  expect(new Map(list.map(({ data_key, count }) => [data_key, count]))).toEqual(
    new Map(groups.map((group) => [group.title, sumOf(group.amounts)])),
  )
  // A group can add up to less than zero, but its share may not. The shares are rounded once
  // added, as each may be slightly off.
  const shares = list.map(({ rate }) => Number.parseFloat(rate))
  expect(Math.min(...shares)).toBeGreaterThanOrEqual(0)
  expect(Math.round(shares.reduce((sum, share) => sum + share))).toBe(100)
})

test('invoices, in their lists, folders and on the board', async () => {
  const folder = await books.add('manager', '发票夹', { 发票夹名称: '钢材' }, { ext4: '钢材' })
  for (const [title, operation] of [
    ['收发票', 'getReceiveInvoice'],
    ['开发票', 'getInvoiceList'],
  ] as const) {
    const amounts = drawn()
    for (const cents of amounts) {
      const values = { 价税合计: typed(cents), 发票类型: '普通发票' }
      await books.add('manager', title, values, { price1: typed(cents), price2: typed(cents), ext1: folder })
    }
    const list = await books.list('manager', title, all)
    const sum = sumOf(amounts)
    // Total and tax were saved with the same figure, so both sums must be equal.
    expect(totalsOf(list.sum_price)).toEqual({ amount: sum, tax: sum })
    const shown = list.data.map((record) => yuan(toInvoice(record).amount))
    // Both sides are sorted as text, because the order of the list is not what is checked here.
    expect(shown.sort()).toEqual(amounts.map((cents = 0) => yuan(cents / 100)).sort())
    expect((await books.as('manager', operation, board())).data.count).toBe(sum)
    // Folder sums are compared for received invoices alone.
    if (title === '开发票') continue
    const folders = await books.list('manager', '发票夹', all)
    expect(folders.data[0]?.group_sum_50).toEqual({ price_1: sum, price_2: sum })
    expect(totalsOf(folders.sum_price).amount).toBe(sum)
  }
})

test('visa sheets and changes of the design', async () => {
  // Empty and zero amounts become 100 cents, so each of the 40 sheets has something to declare and
  // is counted in num.
  const declared = drawn().map((cents = 100) => cents || 100)
  for (const cents of declared) {
    await books.add('manager', '签证单', { 编号: '1', 主题: '土方' }, { price1: typed(cents) })
  }
  const { sum_price } = await books.list('manager', '签证单', { group_sum_type: 1, check_status2: 1 })
  expect(sum_price).toMatchObject([{ sum_sbj: sumOf(declared) }])
  const [due] = (await books.as('manager', 'getVisaList', board())).data
  expect(due).toMatchObject({ data_key: '待申报', count: sumOf(declared), num: declared.length, rate: 100 })

  // Drops empty and zero amounts, so each change gets a cost that is not zero.
  const changes = drawn().filter(Boolean)
  for (const cents of changes) {
    const id = await books.add('manager', '设计变更单', { 编号: '1', 主题: '门窗' })
    // The cost is added to a record that exists already, so its id goes along with the save.
    const cost = { form_id: 31, id, cost_num: typed(cents), msg_type: 8 }
    expect((await books.saveFields('manager', books.filled('设计变更单', {}), cost)).code).toBe(1)
  }
  const { sum_num } = await books.list('manager', '设计变更单', { sum_value: 'cost_num' })
  expect(sum_num).toBe(sumOf(changes))
})
