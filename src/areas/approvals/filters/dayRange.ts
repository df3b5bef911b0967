import { myDateFormat } from '@/app/format/dates'
import { todayInChina } from '@/service/chinaTime'

/** From the first to the last day, both as YYYY-MM-DD; empty for no bound. */
export type DayRange = [start: string, end: string]

const A_DAY = 86_400_000
const dayOf = (date: Date) => myDateFormat('YYYY-mm-dd', date)

/** The days from some time back until today. A month without today's day still has it: the service knows the last one. */
export function _set_time(count: number, unit: 'day' | 'menth' | 'year'): DayRange {
  // The service's day: that of the phone can miss what has just come.
  const now = new Date(`${todayInChina()}T12:00`)
  const today = dayOf(now)
  if (unit === 'day') return [dayOf(new Date(now.getTime() - count * A_DAY)), today]
  const months = now.getFullYear() * 12 + now.getMonth() - count * (unit === 'year' ? 12 : 1)
  const month = myDateFormat('YYYY-mm', new Date(Math.floor(months / 12), months % 12))
  return [`${month}-${today.slice(-2)}`, today]
}

/** Two days without their years: 05.07-06.07. */
export const rangeLabel = (range: DayRange) =>
  range.map((day) => myDateFormat('mm.dd', dateOfDay(day))).join('-')

/** The date of a day; the 31st of a shorter month is its last day. */
export function dateOfDay(day: string): Date {
  const [year, month, date] = day.split('-').map(Number) as [number, number, number]
  return new Date(year, month - 1, Math.min(date, new Date(year, month, 0).getDate()))
}
