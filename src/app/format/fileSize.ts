const units = ['B', 'KB', 'MB', 'GB', 'TB']

/** Sizes of attachments, which are kept in bytes. */
export function formatBytes(bytes: number | string): string {
  const size = Number(bytes)
  if (!(size > 0)) return '0KB'
  const power = Math.min(Math.max(Math.floor(Math.log(size) / Math.log(1024)), 0), units.length - 1)
  return `${(size / 1024 ** power).toFixed(2)}${units[power]}`
}

/** Sizes of the drive, which are kept in KB. */
export const formatSize = (kilobytes: number | string) => formatBytes(Number(kilobytes) * 1024)
