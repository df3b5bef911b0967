/** Values that outlive a restart of the app, each under its own key. */

/** Writes a value; null and undefined write nothing, while 0, false and the empty text do. */
export function storageSet(key: string, value: unknown) {
  if (value === null || value === undefined) return
  localStorage.setItem(key, JSON.stringify(value))
}

/** The stored value, or the empty text when the key isn't set. */
export function storageGet<T = string>(key: string): T | '' {
  const text = localStorage.getItem(key)
  if (text === null) return ''
  try {
    return JSON.parse(text) as T
  } catch {
    return text as T
  }
}

export function storageRemove(...keys: string[]) {
  for (const key of keys) localStorage.removeItem(key)
}

/** Reads a value that one page hands to another, and removes it. */
export function storageTake<T = string>(key: string): T | '' {
  const value = storageGet<T>(key)
  storageRemove(key)
  return value
}
