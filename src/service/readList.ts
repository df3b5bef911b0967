/** A list that a record keeps as JSON text; without entries there may be none. */
export function readList<Entry>(text: string | null | undefined): Entry[] {
  try {
    const list: unknown = JSON.parse(text || '[]')
    return Array.isArray(list) ? (list as Entry[]) : []
  } catch {
    return []
  }
}
