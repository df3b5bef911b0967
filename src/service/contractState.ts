/** How a 供应合同 stands, by its column `check_status3`. */
export type ContractState = 0 | 1 | 2

export const OPEN = 0
/** Nothing can be ordered against it any more. */
export const ENDED = 1
export const SETTLED = 2

export const contractStates: Record<ContractState, string> = {
  [OPEN]: '进行中',
  [ENDED]: '已终止',
  [SETTLED]: '已结算',
}

/** Links to a contract and contracts that were picked count its states from 1. */
export const countedFrom1 = (state: number | string) => Number(state) + 1
