/**
 * Income and expense. Each place has a code of its own for them; this is the only table of these codes. The parties of an
 * invoice have further ones, which mean something else.
 */
export const moneyKinds = {
  income: {
    name: '收入',
    /** `check_status` of an entry of 收支明细. */
    status: 1,
    /** `type` of its categories. */
    categoryType: 0,
    /** `type` in the queries of pages. */
    pageType: 1,
    /** `search_type` of the boards. */
    boardType: 0,
    /** The column with the amount of an entry. */
    amount: 'price1',
  },
  expense: { name: '支出', status: 2, categoryType: 1, pageType: 2, boardType: 1, amount: 'price2' },
} as const

export type MoneyKind = keyof typeof moneyKinds

type Code = 'status' | 'categoryType' | 'pageType' | 'boardType'

/** Whatever isn't the code of income means an expense. */
export const moneyKind = (code: Code, value: unknown): MoneyKind =>
  Number(value) === moneyKinds.income[code] ? 'income' : 'expense'

/** `type` of the parties of invoices. */
export const partyTypes = { issuer: 1, recipient: 0 } as const
