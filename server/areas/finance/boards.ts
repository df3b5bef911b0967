/*
 * Answers the calls for the boards of a project department, each with sums grouped in SQL over its
 * form records. The three functions here take the same path: requireBoard checks the caller and
 * yields the place, inBook turns that into a condition with its values, and the grouped rows are
 * shaped for the page. Nothing is stored, so a changed record shows at the next call. Income and
 * expenses are left to categoryTotals.
 */
import { plus, rounded } from '../../../src/service/decimals'
import type { InvoiceTotals, VisaTotal } from '../../../src/service/types/finance'
import { APPROVED, DECLARED, declaredStates, DUE, FAULTY } from '../../../src/service/visaState'
import type { CallOf, Family } from '../../core/family'
import { showDay } from '../../core/time'
import { sumOf } from '../forms/tables'
import { inBook, requireBoard } from './boardAccess'
import { categoryTotals, percentOf, smallCategoryTotals } from './categoryTotals'

/** What the boards of a project department show, added up from its records at each call. */
export const boardOperations: Family['operations'] = {
  getIncomeExpend: categoryTotals,
  new_income_expenses: smallCategoryTotals,
  getVisaList: visaTotals,
  getReceiveInvoice: receivedInvoices,
  getInvoiceList: issuedInvoices,
}

/** What the board calls them: where the sheets are, and not what each has come to. */
const visaLabels = { [DUE]: '待申报', [DECLARED]: '申报中', [APPROVED]: '已审批', [FAULTY]: '异常' }

/** Without drafts, which have no amount yet. */
function visaTotals(call: CallOf<'getVisaList'>): VisaTotal[] {
  // The refusal comes before any query on the records. The values have to be bound in the order of
  // the question marks in the condition, so both are passed on together.
  const { where, values } = inBook(requireBoard(call, { application: '签证单', group: 2 }), '签证单')
  const found = call.db.all<{ state: number; num: number; declared: number; approved: number }>(
    `select check_status2 as state, count(*) as num, ${sumOf('price1')} as declared, ${sumOf('price2')} as approved
     from form_records where ${where} and check_status2 in (${declaredStates.join()}) group by check_status2`,
    ...values,
  )
  const all = plus(...found.map(({ num }) => num))
  // Without sheets the list is empty, not four rows of zeros.
  if (!all) return []
  // Grouping yields no row for a state without sheets, so the rows are built from the states: each
  // has its place in a fixed order, with zeros where nothing was found.
  return declaredStates.map((id) => {
    const sum = found.find(({ state }) => state === id)
    // Approved sheets count with price2, all others with price1, the declared amount.
    const count = (id === APPROVED ? sum?.approved : sum?.declared) ?? 0
    // The rate is a share of the number of sheets, not of the amounts: 1 sheet of 3 gives 33.33,
    // however large it is.
    return {
      data_key: visaLabels[id],
      count,
      num: sum?.num ?? 0,
      rate: rounded(percentOf(sum?.num ?? 0, all)),
    }
  })
}

/** By who issued them, the largest amount first. */
function receivedInvoices(call: CallOf<'getReceiveInvoice'>): InvoiceTotals {
  // Any one of the parts 0 to 2 lets the caller in. Issued invoices use the same group with parts
  // 3 to 5, so a right to one board does not open the other.
  const board = { application: '收发票', group: 3, parts: [0, 1, 2] } as const
  const { where, values } = inBook(requireBoard(call, board), '收发票')
  // Sorts by the second column, the amount; equal amounts stand by name, which keeps their order
  // the same from call to call.
  const list = call.db.all<{ data_key: string; count: number; num: number }>(
    `select ext3 as data_key, ${sumOf('price1')} as count, count(*) as num
     from form_records where ${where} group by ext3 order by 2 desc, 1`,
    ...values,
  )
  return { count: plus(...list.map(({ count }) => count)), list }
}

/** By their dates, the latest first. */
function issuedInvoices(call: CallOf<'getInvoiceList'>): InvoiceTotals {
  const board = { application: '开发票', group: 3, parts: [3, 4, 5] } as const
  const { where, values } = inBook(requireBoard(call, board), '开发票')
  // An empty date casts to 0, so invoices without one fall into a single group, which the
  // descending order puts after the dated ones.
  const days = call.db.all<{ day: number; count: number; num: number }>(
    `select cast(ext4 as integer) as day, ${sumOf('price1')} as count, count(*) as num
     from form_records where ${where} group by 1 order by 1 desc`,
    ...values,
  )
  // The total is added from the days, so it matches the list below it, including what has no date.
  return {
    count: plus(...days.map(({ count }) => count)),
    list: days.map(({ day, count, num }) => ({ data_key: dateOf(day), count, num })),
  }
}

/**
 * Day 0 stands for no date. It is split like any other, but the parts are then not used.
 */
function dateOf(day: number): string {
  const [year, month, date] = showDay(day).split('-')
  return day ? `${year}年${month}月${date}日` : '未填日期'
}
