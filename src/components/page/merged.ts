type Content = Record<string, unknown>
/** The entries of a list: each by the place that it had at the start, a new one by what it says. */
type Entries = Map<number | string, unknown>
/** Hears what others have written where the user has written something else: his own replaces it. */
export type Replaced = (theirs: unknown) => void

/** Both say the same, whatever they are made of. */
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const isObject = (value: unknown): value is Content =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Controls and new nodes have a number within their list in place of an id. */
const idOf = (entry: unknown) => (isObject(entry) ? (entry.id ?? entry.ext_id) : undefined)

const isBlank = (value: unknown) => !value || (Array.isArray(value) && !value.length)

/** What is filled in of an entry, each value as text: it is compared with many others. */
const filledIn = (entry: unknown): Content =>
  Object.fromEntries(
    Object.entries(isObject(entry) ? entry : {})
      .filter(([, value]) => !isBlank(value))
      .map(([name, value]) => [name, JSON.stringify(value)]),
  )

/**
 * How many values of an entry are still there in another one. With neither its first nor half of them that is another
 * entry, as the two that two people write into a blank row.
 */
function likeness(old: Content, entry: Content): number {
  if (idOf(old) && idOf(entry)) return 0
  const filled = Object.keys(old)
  const kept = filled.filter((name) => old[name] === entry[name])
  return kept[0] === filled[0] || kept.length * 2 >= filled.length ? kept.length : 0
}

/** Finds the entries of a list at the start: by their text, their id, by the most in common; of equal ones the nearest. */
function entriesOf(start: unknown[], list: unknown[]): Entries {
  const places = new Map<number, number>()
  const free = new Set(start.keys())
  const open = () => [...list.keys()].filter((index) => !places.has(index))
  function take(index: number, place: number | undefined) {
    if (place !== undefined && !places.has(index) && free.delete(place)) places.set(index, place)
  }
  for (const nameOf of [JSON.stringify, idOf]) {
    const names = start.map((entry) => nameOf(entry))
    for (const index of open()) {
      const name = nameOf(list[index])
      const isSought = (place: number) => free.has(place) && names[place] === name
      if (name) take(index, isSought(index) ? index : [...free].find(isSought))
    }
  }
  const [before, now] = [start.map(filledIn), list.map(filledIn)]
  const pairs = open().flatMap((index) =>
    [...free].map((place) => ({
      index,
      place,
      common: likeness(before[place]!, now[index]!),
      distance: Math.abs(index - place),
    })),
  )
  const likely = pairs.filter(({ common }) => common)
  likely.sort((one, other) => other.common - one.common || one.distance - other.distance)
  for (const { index, place } of likely) take(index, place)

  const entries: Entries = new Map()
  for (const [index, entry] of list.entries()) {
    let key = places.get(index) ?? JSON.stringify(entry)
    // The same was added twice.
    while (entries.has(key)) key += ' '
    entries.set(key, entry)
  }
  return entries
}

/** Nobody has put those that were there in another order. */
function isInOrder(entries: Entries): boolean {
  const places = [...entries.keys()].filter((key) => typeof key === 'number')
  return places.every((place, index) => !index || place > places[index - 1]!)
}

/** What either has added or changed stays; what one has taken out goes, unless the other has changed it. */
function mergedLists(start: unknown[], own: unknown[], theirs: unknown[], replaced?: Replaced): unknown[] {
  const [mine, now] = [entriesOf(start, own), entriesOf(start, theirs)]
  const [first, second] = isInOrder(now) || !isInOrder(mine) ? [mine, now] : [now, mine]
  const order = [...first.keys()]
  let before = -1
  for (const key of second.keys()) {
    if (!first.has(key)) order.splice(before + 1, 0, key)
    before = order.indexOf(key)
  }
  return order.flatMap((key) => {
    const old = typeof key === 'number' ? start[key] : undefined
    if (mine.has(key) && now.has(key)) return [merged(old, mine.get(key), now.get(key), replaced)]
    const entry = (mine.has(key) ? mine : now).get(key)
    return isSame(entry, old) ? [] : [entry]
  })
}

/** A field with links says once more in texts which records are ticked in its lists. */
function withLinks(field: Content): Content {
  const { list, cite_id } = field
  if (cite_id === undefined || !Array.isArray(list)) return field
  const ids = (list as { checked?: unknown[] }[]).flatMap(({ checked = [] }) => checked).join()
  return { ...field, value: ids, cite_id: ids }
}

/** Hears of what the user knows: of a chosen entry by its title, of no ids, and of no links, which all stay. */
function inWords(field: Content, name: string, replaced?: Replaced): Replaced | undefined {
  if (/(^|_)id$/.test(name) || (field.cite_id !== undefined && Array.isArray(field.list))) return undefined
  if (field.type !== '动态下拉框') return replaced
  const entries = { value: field.arr, value1: field.arr1 }[name] as
    { id: unknown; title: string }[] | undefined
  return (id) => replaced?.(entries?.find((entry) => String(entry.id) === id)?.title)
}

/**
 * What somebody has typed, on top of what others have changed since he began with `base`: whatever he hasn't touched is
 * theirs.
 */
export function merged(base: unknown, own: unknown, theirs: unknown, replaced?: Replaced): unknown {
  if (isSame(own, base)) return theirs
  if (isSame(theirs, base) || isSame(own, theirs)) return own
  if (isObject(base) && isObject(own) && isObject(theirs)) {
    const names = Object.keys({ ...theirs, ...own })
    const mergedAt = (name: string) =>
      merged(base[name], own[name], theirs[name], inWords(theirs, name, replaced))
    return withLinks(Object.fromEntries(names.map((name) => [name, mergedAt(name)])))
  }
  // A list that wasn't there before is one that was empty.
  if (Array.isArray(base ?? []) && Array.isArray(own) && Array.isArray(theirs)) {
    return mergedLists((base ?? []) as unknown[], own, theirs, replaced)
  }
  replaced?.(theirs)
  return own
}
