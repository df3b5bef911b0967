import type { Id } from './reply'

// How the fee for a 领用 stands, by its column `check_status`.
export const UNSETTLED = 0
export const SETTLED = 1

export const isSettled = ({ check_status }: { check_status: Id }) => Number(check_status) === SETTLED
