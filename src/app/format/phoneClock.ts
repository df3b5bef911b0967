import { myDateFormat } from './dates'

/** Unix seconds as the phone's own clock shows them: "2026-05-01 09:30:00". */
export const showByPhone = (seconds: number): string =>
  myDateFormat('YYYY-mm-dd HH:MM:SS', new Date(seconds * 1000))

/** The Unix seconds at which the phone's clock shows a moment such as "2026-05-01 09:30:00"; NaN when it is none. */
export const secondByPhone = (moment: string): number =>
  new Date(moment.trim().replace(/\s+/, 'T')).getTime() / 1000
