import type { PickerOption } from 'vant'

/** Year, month, day, hour and minute. */
type Moment = number[]

const units = ['年', '月', '日', '时', '分']
const YEARS = 40

/** Of "2026-05-01 09:30:00"; undefined when it is none. */
export function momentOf(text: string): Moment | undefined {
  const moment = text.split(/\D+/).slice(0, 5).map(Number)
  return moment.length === 5 ? moment : undefined
}

export const momentText = ([year, ...rest]: Moment): string => {
  const [month, day, hour, minute] = rest.map((value) => String(value).padStart(2, '0'))
  return `${year}-${month}-${day} ${hour}:${minute}`
}

const daysIn = ([year, month]: Moment) => new Date(year!, month!, 0).getDate()

/** On the last day of a month that has no such day. */
export function withinMonth(moment: Moment): Moment {
  const [year, month, day, ...time] = moment
  return [year!, month!, Math.min(day!, daysIn(moment)), ...time]
}

/** What can be chosen beside what is: no day that its month doesn't have, and nothing before the earliest moment. */
export function momentColumns(chosen: Moment, earliest: Moment): PickerOption[][] {
  const firsts = [earliest[0]!, 1, 1, 0, 0]
  const lasts = [new Date().getFullYear() + YEARS, 12, daysIn(chosen), 23, 59]
  return units.map((unit, place) => {
    const isAtEdge = earliest.slice(0, place).every((value, index) => value === chosen[index])
    const first = isAtEdge ? earliest[place]! : firsts[place]!
    return Array.from({ length: lasts[place]! - first + 1 }, (_, index) => {
      const value = first + index
      return { value, text: `${String(value).padStart(2, '0')}${unit}` }
    })
  })
}
