import { formatAddress } from './pageQuery'
import { isFromBefore, openPages, type OpenPage } from './pageStack'

// Phones reload the app by themselves when they need room. What was typed stays in its window meanwhile: on the page in
// sight as on those below, which are drawn anew only when the user comes back to them.

interface Form {
  page: OpenPage
  /** A page can have several, such as one on a sheet. */
  number: number
  read: () => unknown
}
const forms = new Set<Form>()

const keyOf = ({ page, number }: Form) => `typed:${openPages.indexOf(page)}/${formatAddress(page)}/${number}`

/**
 * Has the content of a form outlast a reload; undefined for nothing. Answers with what had been typed there before, and a
 * function to call when the form has gone.
 */
export function keepTyped(page: OpenPage, read: () => unknown): { typed: unknown; drop: () => void } {
  const form = { page, number: [...forms].filter((other) => other.page === page).length, read }
  const key = keyOf(form)
  const text = sessionStorage.getItem(key)
  sessionStorage.removeItem(key)
  forms.add(form)
  return {
    typed: text && isFromBefore(page) ? JSON.parse(text) : undefined,
    drop: () => void forms.delete(form),
  }
}

function store() {
  for (const form of forms) {
    const content = form.read()
    if (content === undefined) continue
    try {
      sessionStorage.setItem(keyOf(form), JSON.stringify(content))
    } catch {
      // More than a window may keep.
    }
  }
}

function forget() {
  for (const form of forms) sessionStorage.removeItem(keyOf(form))
}

window.addEventListener('pagehide', store)
document.addEventListener('visibilitychange', () =>
  document.visibilityState === 'hidden' ? store() : forget(),
)
