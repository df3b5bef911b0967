const twoDigits = (value: number) => String(value).padStart(2, '0')

/**
 * A date by a pattern such as "YYYY-mm-dd HH:MM:SS"; a run of one letter gives the plain number.
 * Only the first run of each letter counts.
 */
export function myDateFormat(pattern: string, date: Date): string {
  const parts = {
    Y: date.getFullYear(),
    m: date.getMonth() + 1,
    d: date.getDate(),
    H: date.getHours(),
    M: date.getMinutes(),
    S: date.getSeconds(),
  }
  return Object.entries(parts).reduce(
    (text, [letter, value]) =>
      text.replace(new RegExp(`${letter}+`), (run) => String(value).padStart(run.length, '0')),
    pattern,
  )
}

/** Unix seconds as "2024年05月". */
export function formatDate(seconds?: number | string): string {
  return Number(seconds) ? myDateFormat('YYYY年mm月', new Date(Number(seconds) * 1000)) : ''
}

/** Unix seconds as "24年上牌". */
export function formatYear(seconds?: number | string): string {
  if (!Number(seconds)) return ''
  return `${twoDigits(new Date(Number(seconds) * 1000).getFullYear() % 100)}年上牌`
}

/** Seconds as "01:05". */
export function formatTime(seconds: number): string {
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(Math.floor(seconds % 60))}`
}
