/**
 * Values that outlive a restart of the app, each under its own key. Groups of them belong to each window, so that two
 * windows can work in different places: those stay through its reloads, and a new window starts with the latest.
 */
const groups = new Map<string, string[]>()

const storageOf = (key: string) => (groups.has(key) ? sessionStorage : localStorage)

/** Gives each window values of its own under these keys; it has them when it has the first one. */
export function keepForWindow(...keys: [string, ...string[]]) {
  for (const key of keys) groups.set(key, keys)
  if (sessionStorage.getItem(keys[0]) === null) copy(keys, localStorage, sessionStorage)
}

/** Keeps these in the window that writes them: they end with it. */
export function keepInWindow(...keys: string[]) {
  for (const key of keys) groups.set(key, [])
}

function copy(keys: string[], from: Storage, to: Storage) {
  for (const key of keys) {
    const text = from.getItem(key)
    if (text === null) to.removeItem(key)
    else to.setItem(key, text)
  }
}

/** Writes a value; null and undefined write nothing, while 0, false and the empty text do. */
export function storageSet(key: string, value: unknown) {
  if (value === null || value === undefined) return
  storageOf(key).setItem(key, JSON.stringify(value))
  copy(groups.get(key) ?? [], sessionStorage, localStorage)
}

/** The stored value, or the empty text when the key isn't set. */
export const storageGet = <T = string>(key: string) => read<T>(storageOf(key), key)

/** What a window has written last, perhaps another one. */
export const latestStored = <T>(key: string) => read<T>(localStorage, key)

function read<T>(storage: Storage, key: string): T | '' {
  const text = storage.getItem(key)
  if (text === null) return ''
  try {
    return JSON.parse(text) as T
  } catch {
    return text as T
  }
}

export function storageRemove(...keys: string[]) {
  for (const key of keys) {
    storageOf(key).removeItem(key)
    copy(groups.get(key) ?? [], sessionStorage, localStorage)
  }
}

/** Reads a value that one page hands to another, and removes it. */
export function storageTake<T = string>(key: string): T | '' {
  const value = storageGet<T>(key)
  storageRemove(key)
  return value
}
