import type { ChangedSet } from './operations/operation'
import type { Id } from './reply'

/** What the user has changed in a set that the page began with, as an operation that replaces a set wants it. */
export function setChange(before: Id[], after: Id[]): ChangedSet {
  const [old, present] = [before, after].map((ids) => ids.map(String)) as [string[], string[]]
  return {
    added: present.filter((id) => !old.includes(id)).join(),
    removed: old.filter((id) => !present.includes(id)).join(),
  }
}
