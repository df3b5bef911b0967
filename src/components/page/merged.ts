type Content = Record<string, unknown>

/** Both say the same, whatever they are made of. */
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const isObject = (value: unknown): value is Content =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Controls and new nodes have a number within their list in place of an id. */
const idOf = (entry: unknown) => (isObject(entry) ? (entry.id ?? entry.ext_id) : undefined)

/** What an entry of a list is known by when it has changed. */
const nameOf = (entry: unknown) => idOf(entry) || (isObject(entry) && entry.title)

/** The lists have the same entries, so that each can be looked at by itself. */
const areAligned = (...lists: unknown[][]) =>
  lists.every(
    (list) =>
      list.length === lists[0]!.length &&
      list.every((entry, index) => nameOf(entry) && isSame(nameOf(entry), nameOf(lists[0]![index]))),
  )

/** Each entry is known by an id of its own. */
function byId(list: unknown[]): Map<unknown, unknown> | undefined {
  const entries = new Map(list.map((entry) => [idOf(entry), entry]))
  return entries.size === list.length && !entries.has(undefined) ? entries : undefined
}

/** Their entries without those that the user has taken out, and then those that he has added or changed. */
function mergedLists(base: unknown[], own: unknown[], theirs: unknown[]): unknown[] {
  const [before, mine, now] = [base, own, theirs].map(byId)
  if (!before || !mine || !now) return own
  const kept = [...now].filter(([id]) => mine.has(id) || !before.has(id))
  const added = [...mine].filter(([id, entry]) => !now.has(id) && !isSame(entry, before.get(id)))
  return [
    ...kept.map(([id, entry]) => (mine.has(id) ? merged(before.get(id), mine.get(id), entry) : entry)),
    ...added.map(([, entry]) => entry),
  ]
}

/**
 * What somebody has typed, on top of what others have changed since he began with `base`: whatever he hasn't touched is
 * theirs.
 */
export function merged(base: unknown, own: unknown, theirs: unknown): unknown {
  if (isSame(own, base)) return theirs
  if (isSame(theirs, base)) return own
  if (isObject(base) && isObject(own) && isObject(theirs)) {
    const names = Object.keys({ ...theirs, ...own })
    return Object.fromEntries(names.map((name) => [name, merged(base[name], own[name], theirs[name])]))
  }
  // A list that wasn't there before is one that was empty.
  const start = base ?? []
  if (Array.isArray(start) && Array.isArray(own) && Array.isArray(theirs)) {
    if (!areAligned(start, own, theirs)) return mergedLists(start, own, theirs)
    return own.map((entry, index) => merged(start[index], entry, theirs[index]))
  }
  return own
}
