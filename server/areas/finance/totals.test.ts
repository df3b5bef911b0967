/*
 * Checks that the ledger, its analysis and the boards give the same sums, and what happens to
 * entries when categories, names or the kind of payment change. One set of test records, filled
 * before the first test, serves all of them. The tests depend on their order: the first counts
 * exactly what the setup entered, while later ones rename and delete categories and add entries.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { toLedgerEntry } from '../../../src/areas/finance/ledger/ledgerEntry'
import { plus, rounded } from '../../../src/service/decimals'
import { moneyKinds, type MoneyKind } from '../../../src/service/moneyKinds'
import type { ExtSelectEntry } from '../../../src/service/types/formRecord'
import type { FinanceChoice } from '../../../src/service/types/finance'
import { startTestRecords, valueIn } from '../../testing/testRecords'
import { financeFamily } from '.'

/**
 * Both are set in beforeAll and shared by the tests. The categories stay as they were read then,
 * so after a renaming they still hold the old titles.
 */
let books: Awaited<ReturnType<typeof startTestRecords>>
let categories: Record<MoneyKind, FinanceChoice[]>

/** A category that was deleted while somebody entered something in it. */
const GONE = 999_999
/**
 * Saving looks up the chosen id in the list that the field brings along. Without this entry there
 * it would find nothing, and the case of a deleted category couldn't be made.
 */
const deleted = { id: GONE, title: '旧', p_id: 0, count: 0, children: [] }

/**
 * Each kind stands in a tuple, which test.each spreads into its argument and the loops of the
 * setup take apart.
 */
const kinds = [['income'], ['expense']] as const
const fields = {
  income: { amount: '收款金额', date: '收款日期' },
  expense: { amount: '支出金额', date: '支出日期' },
}

/**
 * Without p_id the category is a big one; with the id of a big one it goes under that. The id
 * returned serves as p_id for the next.
 */
async function addCategory(kind: MoneyKind, title: string, p_id = 0): Promise<number> {
  const type = moneyKinds[kind].categoryType
  const { data, msg } = await books.as('manager', 'income_expenses_type_save', { title, type, p_id })
  expect(msg).toBe('保存成功')
  return data.id
}

/** Saves an entry as the record form does. */
async function enter(kind: MoneyKind, amount: string, big?: number, small?: number) {
  const { name, status, amount: column } = moneyKinds[kind]
  const values = { 收支类型: name, [fields[kind].amount]: amount, [fields[kind].date]: '2026-05-04' }
  const form = books.filled('收支明细', values)
  // The form has a 所属分类 for each kind, so the title alone would find that of incomes. A category
  // left out is entered as an empty text, which matches no id.
  const chosen = form.find((field) => field.showwhere === `收支类型|${name}` && field.title === '所属分类')
  Object.assign(chosen!, {
    value: String(big ?? ''),
    value1: String(small ?? ''),
    arr: [...categories[kind], deleted],
  })
  // Months count from 0 in Date.UTC, so 4 is May: the seconds stand for the same day as the
  // 2026-05-04 in the fields.
  const columns = { check_status: status, [column]: amount, ext3: Date.UTC(2026, 4, 4) / 1000 }
  // The empty id makes a new record instead of changing one.
  const reply = await books.saveFields('manager', form, { form_id: 70, id: '', ...columns })
  expect(reply.code).toBe(1)
  return reply.data.id
}

beforeAll(async () => {
  books = await startTestRecords()
  const listOf = async (kind: MoneyKind) =>
    (await books.as('manager', kind === 'income' ? 'IncomeTypeList' : 'expenses_type_list', {})).data
  // Categories of both kinds have to exist before the lists are read, and the lists have to be
  // read before enter can put them into a field.
  for (const [kind] of kinds) {
    const big = await addCategory(kind, '主要')
    for (const small of ['甲', '乙', '丙']) await addCategory(kind, small, big)
    await addCategory(kind, '次要')
  }
  categories = { income: await listOf('income'), expense: await listOf('expense') }
  for (const [kind] of kinds) {
    const [main, other] = categories[kind]
    const [first, second] = main!.children
    // Adding these up as they are ends in 0.30000000000000004 and the like.
    for (const amount of ['0.1', '0.2', '1234567.89']) {
      await enter(kind, amount, Number(main!.id), Number(first!.id))
    }
    // From here on each entry stands for another case: a second small category, a big one alone, a
    // big one without small ones, none at all, and a deleted one. 丙 stays without entries, for the
    // test that removes it.
    await enter(kind, '70.07', Number(main!.id), Number(second!.id))
    await enter(kind, '5.55', Number(main!.id))
    await enter(kind, '8', Number(other!.id))
    await enter(kind, '3.33')
    await enter(kind, '0.01', GONE)
    // Entered and deleted at once: a sum that still took it in would be 1,000 too high.
    const gone = await enter(kind, '1000', Number(main!.id), Number(first!.id))
    expect((await books.as('boss', 'shiftDelForm', { id: gone })).code).toBe(1)
  }
})
afterAll(() => books.close())

/** What the ledger lists, added up row by row, and the total that it gives above. */
async function listed(kind: MoneyKind, ...conditions: ExtSelectEntry[]) {
  const { status, amount } = moneyKinds[kind]
  // Asked twice: with 1,000 rows a page to add them all up here, and with one row to show that the
  // total above the list covers the whole book and not just the page.
  const ask = (pagesize: number) =>
    books.list('manager', '收支明细', {
      pagesize,
      check_status: status,
      group_sum_type: 3,
      ext_select: JSON.stringify(conditions),
    })
  const { data, total } = await ask(1000)
  const [sums] = (await ask(1)).sum_price ?? []
  const rows = rounded(plus(...data.map((row) => row[amount])))
  // Incomes are summed in the first of the two sums and expenses in the second.
  expect(kind === 'income' ? sums?.sum_price_1 : sums?.sum_price_2).toBe(rows)
  return { count: rows, num: total }
}

// Eight entries remain: 0.1 + 0.2 + 1,234,567.89 + 70.07 + 5.55 + 8 + 3.33 + 0.01 = 1,234,655.15.
// The board's total, its categories and the ledger filtered by each of them have to arrive at the
// same figures.
test.each(kinds)('the ledger, its analysis and the boards agree to the cent on %s', async (kind) => {
  const { boardType: search_type } = moneyKinds[kind]
  const board = (params = {}) =>
    books.as('manager', 'getIncomeExpend', { product_id: books.project_id, search_type, ...params })
  const { data } = await board()
  const { data: bySmall } = await books.as('manager', 'new_income_expenses', { product_id: books.project_id })
  const all = await listed(kind)
  expect(all).toEqual({ count: 1_234_655.15, num: 8 })
  expect(kind === 'income' ? data.count_0 : data.count_1).toBe(all.count)
  expect(plus(...data.list.map(({ count }) => count))).toBe(all.count)
  expect(data.list.map(({ data_key }) => data_key)).toEqual(['主要', '次要', '已删除的分类', '未分类'])

  for (const { data_type, count, num } of data.list) {
    // The board marks entries without a category with -1, while their ext1 is empty, so the ledger
    // has to be asked for an empty text.
    const big = { field: 'ext1', type: 'in', val: data_type === -1 ? '' : data_type } as const
    expect({ count, num }).toEqual(await listed(kind, big))
    const { child = [] } =
      (kind === 'income' ? bySmall.income_list : bySmall.expenses_list).find(({ id }) => id === data_type) ??
      {}
    for (const small of child) {
      // Small categories without entries are listed as well, but there is nothing to compare for
      // them.
      if (!small.num) continue
      const condition = { field: 'ext2', type: 'in', val: small.data_type2 } as const
      expect({ count: small.count, num: small.num }).toEqual(await listed(kind, big, condition))
    }
    const drilled = (await board({ pid: data_type })).data.list
    expect(drilled.map((one) => one.count)).toEqual(child.map((one) => one.count))
    // The small ones have to add up to their big one. For 主要 that is 1,234,643.81, which includes
    // the 5.55 entered without a small category.
    if (data_type !== -1) expect(plus(...child.map((one) => one.count))).toBe(count)
  }
})

test("whoever can't read the ledger sees of it what his boards show", async () => {
  const ask = async (who: 'manager' | 'other', search_type: number) =>
    (await books.as(who, 'getIncomeExpend', { product_id: books.project_id, search_type })).code
  // There is no "where", so the setting goes to every member at once. The manager still gets his
  // board after it is switched off, unlike the other one.
  const show = (income: boolean) =>
    books.db.run(
      'update company_members set visit_content = ?',
      JSON.stringify([{ select: income, list: [] }, { select: false }, {}, {}]),
    )
  show(true)
  expect([await ask('other', 0), await ask('other', 1)]).toEqual([1, 0])
  show(false)
  expect([await ask('other', 0), await ask('manager', 0)]).toEqual([0, 1])
})

test('a category keeps its entries through a new name, and can go only without any', async () => {
  const [main] = categories.expense
  // The hole skips 乙. 甲 has entries and 丙 has none; 主要 has entries of its own besides those under
  // it.
  const [used, , unused] = main!.children
  const remove = async (id: number) => (await books.as('manager', 'del_sz_type', { id })).code
  expect(await remove(Number(used!.id))).toBe(0)
  expect(await remove(Number(main!.id))).toBe(0)
  expect(await remove(Number(unused!.id))).toBe(1)
  // The quotation marks matter because titles are stored inside the JSON text of a record, which
  // must still parse after the renaming.
  const renamed = { id: used!.id, title: '钢材 "A"', type: 1 }
  expect((await books.as('manager', 'income_expenses_type_save', renamed)).code).toBe(1)
  // Finding the entry by its new name shows that the search knows it as well, not only the stored
  // fields.
  const [entry] = (
    await books.list('manager', '收支明细', {
      keyword: '钢材',
      ext_select: JSON.stringify([{ field: 'ext2', type: 'in', val: used!.id }]),
    })
  ).data
  expect(JSON.parse(entry!.data_object)).toContainEqual(
    expect.objectContaining({
      value1: String(used!.id),
      arr: expect.arrayContaining([
        expect.objectContaining({
          children: expect.arrayContaining([expect.objectContaining({ title: '钢材 "A"' })]),
        }),
      ]),
    }),
  )
})

test('an entry names its account and categories as they are called by the time it is saved', async () => {
  const ask = () => books.as('manager', 'income_expenses_amount_list', {})
  await books.as('manager', 'income_expenses_amount_save', { id: '', title: '基本户' })
  const [account] = (await ask()).data
  const fields = books.filled('收支明细', { 收支类型: '支出', 支出金额: '5' })
  // Of the two fields called 所属分类 the expense one comes last, hence findLast.
  const choose = (title: string, { id }: FinanceChoice, arr: FinanceChoice[]) =>
    Object.assign(
      fields.findLast((field) => field.title === title)!,
      { value: String(id), arr },
    )
  choose('交易账户', account!, [account!])
  choose('所属分类', categories.expense[1]!, categories.expense)
  // Renamed after the form was filled, so that the fields, and ext5 below, are sent with names
  // that are out of date.
  for (const [operation, choice, more] of [
    ['income_expenses_amount_save', account!, {}],
    ['income_expenses_type_save', categories.expense[1]!, { type: 1 }],
  ] as const) {
    const reply = await books.as('manager', operation, { id: choice.id, title: `新${choice.title}`, ...more })
    expect(reply.code).toBe(1)
  }
  const columns = { form_id: 70, id: '', check_status: 2, price2: '5', ext5: '基本户' }
  const { id } = (await books.saveFields('manager', fields, columns)).data
  const entry = toLedgerEntry(await books.details('manager', id))
  expect([entry.account, entry.category]).toEqual(['新基本户', '新次要'])
  expect((await ask()).data).toMatchObject([{ title: '新基本户', count: 1 }])
})

// The number is the check_status sent with the change: 2 for an expense, 1 for an income.
test.each([
  ['another way to pay', 2, { 收支类型: '支出', 收款对象: '指定收款方' }],
  ['an income', 1, { 收支类型: '收入', 收款对象: '合同支付' }],
])('an expense on a contract that becomes %s no longer counts there', async (_, check_status, change) => {
  const paid = { 收支类型: '支出', 收款对象: '合同支付', 合同名称: '钢材合同', 支出金额: '7' }
  const columns = { form_id: 70, check_status: 2, price2: '7', ext4: '55' }
  const id = await books.add('manager', '收支明细', paid, columns)
  const onContract = async () => (await books.details('manager', id)).ext4
  expect(await onContract()).toBe('55')
  const named = async () => valueIn((await books.details('manager', id)).data_object, '合同名称')
  expect(await named()).toBe('钢材合同')
  // The form sends what was stored unless another contract is chosen.
  const fields = books.filled('收支明细', { ...paid, ...change })
  // Sends the old ext4 and price2 again under the same id, so the contract has to be dropped by
  // the saving itself.
  expect((await books.saveFields('manager', fields, { ...columns, check_status, id })).code).toBe(1)
  expect([await onContract(), await named()]).toEqual(['', ''])

  // Nor one that was changed before this was so.
  books.db.run("update form_records set ext4 = '55' where id = ?", id)
  // Still paid on the contract, as a counterpart: the upgrade has to clear the entry above and
  // leave this one as it is.
  const paidStill = await books.add('manager', '收支明细', paid, columns)
  financeFamily.upgrade?.(books.db)
  expect(await onContract()).toBe('')
  expect((await books.details('manager', paidStill)).ext4).toBe('55')
})
