/** The validity of a document: "2026-01-01 00:00:00 - 2026-12-31 23:59:59" reads "2026-01-01至2026-12-31有效". */
export function formatreceive(period: string | null | undefined): string {
  const ends = (period ?? '').replace(/ \d{2}:\d{2}:\d{2}/g, '').split(' - ')
  return ends.length === 2 ? `${ends[0]}至${ends[1]}有效` : ''
}
