// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { getWaterMarkOptions, lineCode, setWaterMarkOptions, today } from './waterMark'

test('the weather counts for the day on which it was typed, all other lines until they are changed', () => {
  vi.useFakeTimers({ now: new Date('2027-01-03T15:00') })
  const typed: Record<number, string> = { [lineCode.weather]: '小雨', [lineCode.company]: '青禾建设' }
  const options = getWaterMarkOptions().options.map((line) => {
    const content = typed[line.code!]
    return content ? { ...line, content, day: today() } : line
  })
  // The first getWaterMarkOptions call has stored the defaults for this place; setWaterMarkOptions
  // only maps over saved entries, so without one it would change nothing.
  setWaterMarkOptions({ options })
  const shown = () =>
    getWaterMarkOptions()
      .options.map(({ content }) => content)
      .filter((content) => Object.values(typed).includes(content))
  expect(shown()).toEqual(['小雨', '青禾建设'])
  // Sixteen hours later the stored day no longer equals today(). The company line carries the same
  // day, but only the weather's code is checked.
  vi.setSystemTime(new Date('2027-01-04T07:00'))
  expect(shown()).toEqual(['青禾建设'])
})
