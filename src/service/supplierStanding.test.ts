/*
 * Checks when saving a rating changes a supplier's standing and when the earlier one stays.
 */
import { expect, test } from 'vitest'
import { BADLY_RATED, BARRED, NORMAL, ratingCode, savedStanding } from './supplierStanding'

const [good, bad] = [ratingCode('优质'), ratingCode('黑名单')]

// In the third case the rating is unchanged, so NORMAL stays although the rating is bad.
test.each([
  ['a new supplier that is rated badly', undefined, bad, BADLY_RATED],
  ['another rating takes it back', { check_status: BADLY_RATED, check_status2: bad }, good, NORMAL],
  ['whoever was taken off the list stays off it', { check_status: NORMAL, check_status2: bad }, bad, NORMAL],
  ['whoever was put on it stays there', { check_status: BARRED, check_status2: bad }, good, BARRED],
])('%s', (_, before, rating, standing) => expect(savedStanding(before, rating)).toBe(standing))
