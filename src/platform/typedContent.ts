import { formatAddress } from './pageQuery'
import { isFromBefore, openPages, type OpenPage } from './pageStack'

// Phones reload the app by themselves when they need room. What was typed stays in its window meanwhile: on the page in
// sight as on those below, which are drawn anew only when the user comes back to them.

const contents = new Map<OpenPage, () => unknown>()

const keyOf = (page: OpenPage) => `typed:${openPages.indexOf(page)}/${formatAddress(page)}`

/** Has the content outlast a reload; undefined for nothing. Call the function that it returns when the page has gone. */
export function keepTyped(page: OpenPage, read: () => unknown): () => void {
  contents.set(page, read)
  return () => void contents.delete(page)
}

/** What had been typed on this page before the app was reloaded, once. */
export function takeTyped(page: OpenPage): unknown {
  const key = keyOf(page)
  const text = sessionStorage.getItem(key)
  sessionStorage.removeItem(key)
  return text && isFromBefore(page) ? JSON.parse(text) : undefined
}

function store() {
  for (const [page, read] of contents) {
    const content = read()
    if (content === undefined) continue
    try {
      sessionStorage.setItem(keyOf(page), JSON.stringify(content))
    } catch {
      // More than a window may keep.
    }
  }
}

function forget() {
  for (const page of contents.keys()) sessionStorage.removeItem(keyOf(page))
}

window.addEventListener('pagehide', store)
document.addEventListener('visibilitychange', () =>
  document.visibilityState === 'hidden' ? store() : forget(),
)
