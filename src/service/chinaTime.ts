// The service tells all times by the clock of China, whatever clock a phone keeps.
const CHINA = 8 * 3600

/** Unix seconds as "2026-05-01 09:30:00"; empty for a number that is no moment. */
export function showSecond(seconds: number): string {
  const date = new Date((seconds + CHINA) * 1000)
  return Number.isNaN(date.getTime()) ? '' : date.toISOString().slice(0, 19).replace('T', ' ')
}

/** The present day there, as "2026-05-01". */
export const todayInChina = () => showSecond(Date.now() / 1000).slice(0, 10)

/** The Unix seconds of a moment such as "2026-05-01 09:30:00"; undefined when it is none. */
export function secondOf(text: string): number | undefined {
  const [day, time] = text.trim().split(/\s+/)
  const milliseconds = Date.parse(`${day}T${time}Z`)
  return Number.isNaN(milliseconds) ? undefined : milliseconds / 1000 - CHINA
}
