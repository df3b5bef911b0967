/*
 * Pairs the shared state names with colours that each page may choose, and gives contract types
 * their badges. Both tables are typed to yield undefined for a key they lack, so callers must
 * allow for no badge.
 */
import type { RecordBadge } from '@/areas/records/recordBook'
import { contractStates, ENDED, OPEN, SETTLED, type ContractState } from '@/service/contractState'

/** Pages differ in the colours. */
export const stateBadges = (
  colours: Record<ContractState, string>,
): Record<number, RecordBadge | undefined> => ({
  [OPEN]: { text: contractStates[OPEN], color: colours[OPEN] },
  [ENDED]: { text: contractStates[ENDED], color: colours[ENDED] },
  [SETTLED]: { text: contractStates[SETTLED], color: colours[SETTLED] },
})

/**
 * Each colour is looked up with the state as index, so the order here must follow the state
 * numbers.
 */
export const contractBadges = stateBadges(['#00ca1a', '#ff9c00', 'red'])

/** By the field 合同类型. */
export const contractTypes: Record<string, RecordBadge | undefined> = {
  固定总价: { text: '固定总价', color: '#5c43e1' },
  固定单价: { text: '固定单价', color: '#558ef3' },
  其他: { text: '其他', color: '#9d675d' },
}
