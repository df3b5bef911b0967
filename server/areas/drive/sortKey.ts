import type { Database } from '../../core/database'

const DIGITS = 12

/** By which names stand in the order in which people count: 照片 2 before 照片 10. */
export const sortKey = (name: string): string =>
  name.toLowerCase().replace(/\d+/g, (number) => number.replace(/^0+(?=.)/, '').padStart(DIGITS, '0'))

export const byName =
  <Row>(nameOf: (row: Row) => string) =>
  (one: Row, other: Row): number => {
    const [first, second] = [sortKey(nameOf(one)), sortKey(nameOf(other))]
    return first < second ? -1 : Number(first > second)
  }

/** Gives the entries their key that came before there was one. */
export function completeSortKeys(db: Database): void {
  const entries = db.all<{ id: number; name: string }>(
    "select id, name from drive_items where sort_name = '' and name <> ''",
  )
  db.transaction(() => {
    for (const { id, name } of entries) {
      db.run('update drive_items set sort_name = ? where id = ?', sortKey(name), id)
    }
  })
}
