const units = ['B', 'KB', 'MB', 'GB', 'TB']

function scaled(size: number): [number: string, unit: string] {
  const power = Math.min(Math.max(Math.floor(Math.log(size) / Math.log(1024)), 0), units.length - 1)
  return [(size / 1024 ** power).toFixed(2), units[power]!]
}

/** Sizes of attachments, which are kept in bytes. */
export function formatBytes(bytes: number | string): string {
  const size = Number(bytes)
  return size > 0 ? scaled(size).join('') : '0KB'
}

/** The same as approvals write them: below 1 KB without a unit. */
export function spacedBytes(size: number): string {
  return size > 0 ? scaled(size).join(' ').replace(' B', ' ') : '0'
}

/** Sizes of the drive, which are kept in KB. */
export const formatSize = (kilobytes: number | string) => formatBytes(Number(kilobytes) * 1024)

const driveUnits = [...units, 'PB', 'EB', 'ZB', 'YB']

/** The same where the drive lists its files: "1.5 MB". */
export function bytesToSize(kilobytes: number | string): string {
  const bytes = Number(kilobytes) * 1024
  if (!(bytes >= 1)) return '0 B'
  const power = Math.min(Math.floor(Math.log(bytes) / Math.log(1024)), driveUnits.length - 1)
  return `${Number((bytes / 1024 ** power).toFixed(2))} ${driveUnits[power]}`
}
