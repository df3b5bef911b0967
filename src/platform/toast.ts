import { closeToast, showLoadingToast, showToast as showVantToast } from 'vant'
import 'vant/es/toast/style'
import { watch } from 'vue'
import { openPages, topPage } from './pageStack'

/** Above every dialog: a message may be on show already when one opens and asks for the next. */
export const messageLayer = 9999
/** For which work the app is covered. */
let veiledFor: Promise<unknown> | undefined

/** A short text for a moment. It takes the place of a loading veil. */
export function showToast(text: string | undefined, duration = 2000) {
  if (!text) return
  veiledFor = undefined
  showVantToast({ message: text, duration, wordBreak: 'break-word', zIndex: messageLayer })
}

/** A short text with a tick, for something that is done. */
export function showSuccess(message: string) {
  veiledFor = undefined
  showVantToast({ type: 'success', message, zIndex: messageLayer })
}

function showVeil(text = '') {
  showLoadingToast({ message: text, forbidClick: true, duration: 0, zIndex: messageLayer })
}

/** Says on the veil how far the work is. */
export function tellOnVeil(text: string) {
  if (veiledFor) showVeil(text)
}

/** Takes the veil away, but not a message that has taken its place. */
export function hideVeil() {
  if (veiledFor) closeToast()
  veiledFor = undefined
}

/** For a further try: what was said about the one before would seem to be about this one. */
export function hideMessage() {
  if (!veiledFor) closeToast()
}

/** Keeps the page covered until the work is done, however it ends, or the user has left the page. */
export async function underVeil<Result>(work: Promise<Result>, text?: string): Promise<Result> {
  const page = topPage.value
  veiledFor = work
  showVeil(text)
  // The page that he sees by then may have a veil of its own.
  const uncover = () => veiledFor === work && hideVeil()
  const stopWatching = watch(() => page && openPages.includes(page), uncover, { flush: 'sync' })
  try {
    return await work
  } finally {
    stopWatching()
    uncover()
  }
}
