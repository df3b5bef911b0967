// How a 签证单 stands, by its column `check_status2`.
export const DUE = 1
export const DECLARED = 2
export const APPROVED = 3
export const FAULTY = 4
/** It has no price yet. */
export const DRAFT = 5

/** What an update can make of a sheet that is no draft, in this order. */
export const declaredStates = [DUE, DECLARED, APPROVED, FAULTY] as const

export type VisaState = typeof DRAFT | (typeof declaredStates)[number]

export const visaStates: Record<VisaState, string> = {
  [DUE]: '待申报',
  [DECLARED]: '已申报',
  [APPROVED]: '已审定',
  [FAULTY]: '异常',
  [DRAFT]: '草稿',
}

/** What a sheet becomes when its form is saved: it is declared anew. */
export const savedState = (price1: string | number | undefined): VisaState => (price1 ? DUE : DRAFT)
