import { afterAll, expect, it } from 'vitest'
import { secondOf } from '@/service/chinaTime'
import { deadlineToSend, noDeadline } from './deadline'

const { TZ } = process.env
afterAll(() => void (process.env.TZ = TZ))

it.each(['Asia/Shanghai', 'Europe/Berlin', 'America/New_York'])('is the same moment from %s', (zone) => {
  process.env.TZ = zone
  const moment = '2026-05-01 09:30:00'
  const picked = secondOf(moment)! * 1000
  const deadline = { ...noDeadline(), isOn: true, turnedOn: picked }
  expect(deadlineToSend(deadline)).toBe('2026-05-01  09:30:00')
  expect(deadlineToSend({ ...deadline, isOn: false })).toBe('1970-01-01  08:00:00')
})
