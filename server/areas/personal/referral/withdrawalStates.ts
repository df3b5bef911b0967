/**
 * Stored in withdrawals.status, so changing a number would reinterpret existing rows.
 */
export const PAID = 1
export const IN_REVIEW = 2
export const REFUSED = 3
