/*
 * Checks that a deadline is sent by the clock of the phone's time zone, with two blanks between
 * date and time.
 */
import { afterAll, expect, it } from 'vitest'
import { secondByPhone } from '@/app/format/phoneClock'
import { deadlineToSend, noDeadline } from './deadline'

const { TZ } = process.env
afterAll(() => void (process.env.TZ = TZ))

// Without a deadline second 0 is shown, which is 08:00 eight hours ahead of UTC, and 21:00 of the
// day before three hours behind it.
it.each([
  ['Asia/Shanghai', '1970-01-01  08:00:00'],
  ['Africa/Nairobi', '1970-01-01  03:00:00'],
  ['America/Sao_Paulo', '1969-12-31  21:00:00'],
])('is sent from %s as it was chosen there', (zone, none) => {
  process.env.TZ = zone
  const picked = secondByPhone('2026-05-01 09:30') * 1000
  const deadline = { ...noDeadline(), isOn: true, turnedOn: picked }
  expect(deadlineToSend(deadline)).toBe('2026-05-01  09:30:00')
  expect(deadlineToSend({ ...deadline, isOn: false })).toBe(none)
})
