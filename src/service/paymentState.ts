import type { Id } from './reply'

// How a 工程款报审 stands, by its column `check_status`.
export const DECLARED = 0
export const APPROVED = 1

export const isApproved = ({ check_status }: { check_status: Id }) => Number(check_status) === APPROVED
