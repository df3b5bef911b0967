import { showSecond } from '../../src/service/chinaTime'

export { secondOf, showSecond } from '../../src/service/chinaTime'

const CHINA = 8 * 3600

export const now = (): number => Math.floor(Date.now() / 1000)

/** The moment as people in China read it: "2026-05-01 09:30". */
export const showTime = (seconds: number): string => showSecond(seconds).slice(0, 16)

const DAY = 24 * 3600

/** The moment in the fewest words: its time today, 昨天, or its day, with the year once that could be another. */
export function showBriefly(seconds: number, today = now()): string {
  const [day, time] = showTime(seconds).split(' ') as [string, string]
  if (day === dayOf(today)) return time
  if (day === dayOf(today - DAY)) return '昨天'
  return today - seconds < 180 * DAY ? day.slice(5) : day
}

/** Days are stored as the Unix seconds of their 00:00 UTC. */
export const showDay = (seconds: number): string => showSecond(seconds - CHINA).slice(0, 10)

/** The first second of "YYYY-MM-DD" or "YYYY-MM"; undefined when it is neither. */
export function startOf(text: string): number | undefined {
  const milliseconds = /^\d{4}-\d{2}(-\d{2})?$/.test(text) ? Date.parse(text) : NaN
  return Number.isNaN(milliseconds) ? undefined : milliseconds / 1000
}

/** The first second in China of a day such as "2026-5-01"; one beyond the end of its month is the month's last. */
export function dawnOf(text: string): number | undefined {
  const [, year, month, day] = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(text)?.map(Number) ?? []
  if (!year || !month || !day) return undefined
  const last = new Date(Date.UTC(year, month, 0)).getUTCDate()
  return Date.UTC(year, month - 1, Math.min(day, last)) / 1000 - CHINA
}

/** The day in China at a moment. */
export const dayOf = (seconds: number): string => showDay(seconds + CHINA)
