import type { Id } from './reply'

/** How suppliers are rated. The place of a rating here stands in the column `check_status2`. */
export const supplierRatings = ['优质', '普通', '较差', '黑名单', '未评级', '待确认'] as const

type Rating = (typeof supplierRatings)[number]

export const ratingCode = (rating: Rating) => supplierRatings.indexOf(rating)

/** Its name was noted in passing, and the rest is still to come. */
export const isPending = ({ check_status2 }: { check_status2: Id }) =>
  Number(check_status2) === ratingCode('待确认')

// Whether other records may refer to a supplier, by the column `check_status`.
export const NORMAL = 0
/** It is rated so; another rating takes it back. */
export const BADLY_RATED = 1
/** It was put on the blacklist on its page, and leaves it there. */
export const BARRED = 2

export const isBlacklisted = ({ check_status }: { check_status: Id }) => Number(check_status) !== NORMAL

/** What a supplier becomes when its form is saved with a rating: nothing new unless that has changed. */
export function savedStanding(
  before: { check_status?: Id; check_status2?: Id } | undefined,
  rating: Id,
): number {
  if (before && (Number(before.check_status) === BARRED || Number(before.check_status2) === Number(rating))) {
    return Number(before.check_status)
  }
  return Number(rating) === ratingCode('黑名单') ? BADLY_RATED : NORMAL
}
