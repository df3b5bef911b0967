/*
 * Checks that an application's sums read the same in the list, in the single application and in
 * the spreadsheet. The test gives a template money fields, two formulas and a detail table, sends
 * 40 drawn applications as a worker, and reads them back in all three ways. What it expects is
 * worked out here from the drawn amounts, in whole cents until the last step. The test records are
 * started once before the test and closed after it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { filledText } from '../../../src/areas/approvals/details/filledText'
import type { ApprovalControl, ControlType } from '../../../src/service/types/approvalControl'
import { drawAmount, startDrawing } from '../../testing/drawn'
import { startTestRecords } from '../../testing/testRecords'
import type { ListedApplication } from './applications/list'
import { sheetOf } from './applications/sheet'

// Sums of all sorts, below zero as well: an application, the lists and the spreadsheet say the same of them.

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * Amounts and numbers of rows draw from this same source, so an added or moved draw changes the
 * data that follow.
 */
const below = startDrawing(11)

const drawnAmount = () => drawAmount(below)
/**
 * An amount that wasn't drawn becomes an empty text, like a field left blank. 1250 cents become
 * '12.50', and -5 become '-0.05'.
 */
const typed = (cents?: number) => (cents === undefined ? '' : (cents / 100).toFixed(2))
const yuan = (cents?: number) => (cents === undefined ? undefined : cents / 100)
/**
 * Takes yuan and returns cents. Rounding each amount removes the error of the multiplication: 0.07
 * * 100 is slightly more than 7 in floating point. A missing amount counts as 0, so 0.07, nothing
 * and 1.1 make 7 + 0 + 110 = 117.
 */
const sumOf = (amounts: unknown[]) =>
  amounts.reduce<number>((sum, amount) => sum + Math.round(Number(amount ?? 0) * 100), 0)

const control = (ext_id: number, type: ControlType, name: string, settings = {}) => ({
  ...{ ext_id, type, name },
  content: [{ hint: '', is_required: 0, is_print: 0, ...settings }],
})
const childs = [control(1, 'text', '项目'), control(2, 'money', '金额')]
/**
 * Formulas refer to other controls by ext_id, with commas between the parts. With a contract of
 * 1000, 300 paid and details of 200, the third control gives 1000 - 300 = 700 and the last one
 * 1000 - (300 + 200) = 500.
 */
const template = [
  control(1, 'money', '合同金额'),
  control(2, 'money', '已付金额'),
  control(3, 'formula', '未付金额', { formula: 'id_1,-,id_2' }),
  control(4, 'detail', '明细', { childs }),
  control(5, 'money', '明细合计'),
  control(6, 'formula', '付后余额', { formula: 'id_1,-,(,id_2,+,id_5,)' }),
]

interface Drawn {
  contract?: number
  paid?: number
  rows: (number | undefined)[]
}

const filled = ({ contract, paid, rows }: Drawn) => {
  // The two formulas are skipped and never sent, so their results have to come from the server.
  // The detail total is sent even without rows, as '0.00'.
  const [first, second, , detail, total] = template
  const content = rows.map((amount, place) => ({
    childs: [
      { ...childs[0], value: `第${place + 1}项` },
      { ...childs[1], value: typed(amount) },
    ],
  }))
  return [
    { ...first, value: typed(contract) },
    { ...second, value: typed(paid) },
    { ...detail, content },
    { ...total, value: typed(sumOf(rows.map(yuan))) },
  ]
}

test('what people apply for', async () => {
  const { id: template_id } = books.db.get<{ id: number }>(
    `select id from approval_templates where name = '付款申请'`,
  )!
  const design = {
    name: '付款申请',
    image: '/a.png',
    template_group_id: 0,
    label_arr: JSON.stringify(template),
  }
  expect((await books.as('boss', 'createTemplate', { ...design, template_id })).code).toBe(1)

  const drawn = Array.from({ length: 40 }, (): Drawn => ({
    contract: drawnAmount(),
    paid: drawnAmount(),
    rows: Array.from({ length: below(5) }, drawnAmount),
  }))
  // Kept by id, so that each listed application finds its amounts whatever the order of the list.
  const sent = new Map<number, Drawn>()
  for (const one of drawn) {
    const application = { template_id, project_id: '', approver_user_list: '[]' }
    const label_list = JSON.stringify(filled(one))
    const { data } = await books.as('worker', 'examineAdd', { ...application, label_list })
    sent.set(data.id, one)
  }

  const own = { type: 3, template_id, project_id: '', pagesize: 100 }
  const { data: listed } = (await books.as('worker', 'getExamineList', own)).data
  const mine = listed.filter(({ id }) => sent.has(Number(id)))
  expect(mine).toHaveLength(drawn.length)
  // The list returns the controls parsed, whereas sheetOf is given them as JSON text.
  const stored = mine.map((row) => ({ ...row, label_list: JSON.stringify(row.label_list) }))
  const [heads, ...lines] = [...(await sheetOf(books.db, [stored as unknown as ListedApplication[]]))]

  for (const [place, { id, examine_id, label_list }] of mine.entries()) {
    const { contract, paid, rows } = sent.get(Number(id))!
    const total = sumOf(rows.map(yuan))
    // A formula lacking one of its amounts is expected to stay empty rather than count the gap as
    // 0. The detail total is never missing, so contract and paid decide alone.
    const isComplete = contract !== undefined && paid !== undefined
    const figures = {
      合同金额: yuan(contract),
      已付金额: yuan(paid),
      未付金额: isComplete ? yuan(contract - paid) : undefined,
      明细合计: yuan(total),
      付后余额: isComplete ? yuan(contract - paid - total) : undefined,
    }
    const { data } = await books.as('worker', 'examineInfo', { examine_id, id, from_type: 0 })
    for (const controls of [label_list, data.label_list]) {
      expect(figuresIn(controls)).toEqual(figures)
      const detail = controls.find(({ type }) => type === 'detail')!
      expect(detail.content.map((row) => filledText(row.childs![1]!, true))).toEqual(
        rows.map((amount) => (amount === undefined ? '' : `${typed(amount)}元`)),
      )
    }
    // Cells are matched by their heading, so the order of the columns doesn't matter, but the
    // lines must follow the order of the applications passed in.
    const cells = Object.fromEntries(heads!.map((head, column) => [head, lines[place]![column]]))
    expect(cells).toMatchObject(
      Object.fromEntries(Object.entries(figures).map(([name, figure]) => [name, figure ?? ''])),
    )
    expect(cells.明细).toBe(
      rows.map((amount, row) => `项目：第${row + 1}项，金额：${yuan(amount) ?? ''}`).join('；'),
    )
  }
})

/** What people read, as numbers. */
function figuresIn(controls: ApprovalControl[]) {
  const sums = controls.filter(({ type }) => type === 'money' || type === 'formula')
  return Object.fromEntries(
    sums.map((each) => {
      // An empty text yields undefined, while '0.00' isn't empty and yields 0, which keeps a blank
      // apart from a zero.
      const [, figure] = /^(.*)元$/.exec(filledText(each)) ?? []
      return [each.name, figure ? Number(figure) : undefined]
    }),
  )
}
