/*
 * Checks how a reminder is kept in step with the phone's calendar. The mocked service and the fake
 * plugin write to one list, `calls`, so each test can check the order of calls across both.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { syncCalendar } from './syncCalendar'

const calls: unknown[] = []
/**
 * The mocks are hoisted above the imports, so they read this and `calls` only when their functions
 * run.
 */
let isIos = false
vi.mock('@/platform/device', () => ({ isIos: () => isIos }))
vi.mock('@/service/api', () => ({
  $api: {
    addRemindUnique: async (sent: object) => {
      calls.push(sent)
      return { code: 1, data: undefined }
    },
  },
}))

const event = {
  title: '送检',
  description: '',
  startTime: '2027-01-05 09:00:00',
  endTime: '2027-01-05 09:00:00',
}

/** A phone whose calendar answers each deed with this code. */
function phone(codes: Partial<Record<'insertCalendar' | 'updateCalendar' | 'deleteCalendar', number>>) {
  // Only the deeds that are given a code exist on the plugin.
  const plugin = Object.fromEntries(
    Object.entries(codes).map(([deed, code]) => [
      deed,
      (sent: { calendatId?: string; minutes?: number[] }, answered: (answer: object) => void) => {
        // Records the entry's id, or the alarms for a new entry, which has no id yet.
        calls.push([deed, sent.calendatId ?? sent.minutes])
        answered({ code, calendatId: 'E2' })
      },
    ]),
  )
  vi.stubGlobal('window', { nativePlugins: { 'html5app-Calendar': plugin } })
}

/**
 * What the service should be sent: an empty `unique` means that no entry is left.
 */
const kept = (unique: string, type = 1) => ({ remind_id: 7, unique, type })

beforeEach(() => {
  calls.length = 0
  isIos = false
})

test('an entry that the phone no longer knows is replaced by a new one with its alarms', async () => {
  isIos = true
  phone({ updateCalendar: 3, insertCalendar: 0 })
  expect(await syncCalendar(7, 'E1', event)).toBe(true)
  // The event starts at 09:00, so -540 minutes is midnight of that day and 0 the start itself. The
  // new id E2 replaces E1, with type 2 as on iOS.
  expect(calls).toEqual([['updateCalendar', 'E1'], ['insertCalendar', [-540, 0]], kept('E2', 2)])
})

test('a changed reminder keeps its entry', async () => {
  phone({ updateCalendar: 0 })
  expect(await syncCalendar(7, 'E1', event)).toBe(true)
  expect(calls).toEqual([['updateCalendar', 'E1'], kept('E1')])
})

test('a reminder that no longer reminds forgets its entry before the calendar does', async () => {
  phone({ deleteCalendar: 0 })
  expect(await syncCalendar(7, 'E1')).toBe(true)
  expect(calls).toEqual([kept(''), ['deleteCalendar', 'E1']])
})

test('a browser has no calendar', async () => {
  vi.stubGlobal('window', {})
  expect(await syncCalendar(7, '', event)).toBe(false)
  // The service hears nothing either.
  expect(calls).toEqual([])
})
