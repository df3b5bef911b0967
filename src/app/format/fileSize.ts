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

/** The same as approvals write them. */
export function spacedBytes(size: number): string {
  return size > 0 ? scaled(size).join(' ').replace(' B', '') : '0'
}

/** Sizes of the drive, which are kept in KB. */
export const formatSize = (kilobytes: number | string) => formatBytes(Number(kilobytes) * 1024)
