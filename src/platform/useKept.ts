import { onScopeDispose } from 'vue'
import { usePageContext } from './pageHooks'
import { formatAddress } from './pageQuery'
import { isFromBefore, openPages, type OpenPage } from './pageStack'

// Phones reload the app by themselves when they need room. What was typed stays in its window meanwhile: on the page in
// sight as on those below, which are drawn anew only when the user comes back to them.

/** The content of a form, what its page was given to start with, the id of a save and the names of files on their way. */
type Kind = 'typed' | 'given' | 'save' | 'uploads'

interface Holder {
  page: OpenPage
  kind: Kind
  /** A page can have several, such as one on a sheet. */
  number: number
  read: () => unknown
}
const holders = new Set<Holder>()

const keyOf = ({ page, kind, number }: Omit<Holder, 'read'>) =>
  `${kind}:${openPages.indexOf(page)}/${formatAddress(page)}/${number}`

/** Has what a page holds outlast a reload; undefined for nothing. Answers with what had been there before. */
export function useKept(kind: Kind, read: () => unknown): unknown {
  const { page } = usePageContext()
  const number = [...holders].filter((other) => other.page === page && other.kind === kind).length
  const holder = { page, kind, number, read }
  const key = keyOf(holder)
  const text = sessionStorage.getItem(key)
  sessionStorage.removeItem(key)
  holders.add(holder)
  onScopeDispose(() => holders.delete(holder))
  return text && isFromBefore(page) ? JSON.parse(text) : undefined
}

/** What was typed on a page that isn't drawn again yet. */
export const hasTypedKept = (page: OpenPage) => keyOf({ page, kind: 'typed', number: 0 }) in sessionStorage

function store() {
  for (const holder of holders) {
    const content = holder.read()
    if (content === undefined) continue
    try {
      sessionStorage.setItem(keyOf(holder), JSON.stringify(content))
    } catch {
      // More than a window may keep.
    }
  }
}

function forget() {
  for (const holder of holders) sessionStorage.removeItem(keyOf(holder))
}

window.addEventListener('pagehide', store)
document.addEventListener('visibilitychange', () =>
  document.visibilityState === 'hidden' ? store() : forget(),
)
