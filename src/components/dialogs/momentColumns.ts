import type { PickerOption } from 'vant'

/** Year, month, day, hour and minute. */
export type Moment = number[]

const units = ['年', '月', '日', '时', '分']
const YEARS = 40

export const momentOf = (date: Date): Moment => [
  date.getFullYear(),
  date.getMonth() + 1,
  date.getDate(),
  date.getHours(),
  date.getMinutes(),
]

/** What can be chosen beside what is: no day that its month doesn't have, and nothing before the earliest moment. */
export function momentColumns(chosen: Moment, earliest: Moment): PickerOption[][] {
  const daysInMonth = new Date(chosen[0]!, chosen[1]!, 0).getDate()
  const firsts = [earliest[0]!, 1, 1, 0, 0]
  const lasts = [new Date().getFullYear() + YEARS, 12, daysInMonth, 23, 59]
  return units.map((unit, place) => {
    const isAtEdge = earliest.slice(0, place).every((value, index) => value === chosen[index])
    const first = isAtEdge ? earliest[place]! : firsts[place]!
    return Array.from({ length: lasts[place]! - first + 1 }, (_, index) => {
      const value = first + index
      return { value, text: `${String(value).padStart(2, '0')}${unit}` }
    })
  })
}
