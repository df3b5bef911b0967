import type { OrderStatus } from './types/purchaseOrder'

// How a purchase order stands, `status`.
/** Its approval comes first. */
export const NOT_OPEN = 0
export const WAITING = 1
export const BUYING = 2
export const COMPLETED = 3
export const CANCELLED = 4

// How its approval stands, `check_status`.
export const UNCHECKED = 0
export const IN_CHECK = 1
export const AGREED = 2
export const REJECTED = 3

/** A purchase that is kept as a form record counts the same states from 0, in its column `check_status`. */
export const statusOfForm = (check_status: number | string) => (Number(check_status) + 1) as OrderStatus
export const formStatus = (status: number) => status - 1
