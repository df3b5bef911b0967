import { closeToast, showLoadingToast, showToast as showVantToast } from 'vant'
import 'vant/es/toast/style'

/** Above every dialog: a message may be on show already when one opens and asks for the next. */
export const messageLayer = 9999
let isVeiled = false

/** A short text for a moment. It takes the place of a loading veil. */
export function showToast(text: string | undefined, duration = 2000) {
  if (!text) return
  isVeiled = false
  showVantToast({ message: text, duration, wordBreak: 'break-word', zIndex: messageLayer })
}

/** A short text with a tick, for something that is done. */
export function showSuccess(message: string) {
  isVeiled = false
  showVantToast({ type: 'success', message, zIndex: messageLayer })
}

function showVeil(text = '') {
  isVeiled = true
  showLoadingToast({ message: text, forbidClick: true, duration: 0, zIndex: messageLayer })
}

/** Says on the veil how far the work is. */
export function tellOnVeil(text: string) {
  if (isVeiled) showVeil(text)
}

/** Takes the veil away, but not a message that has taken its place. */
export function hideVeil() {
  if (isVeiled) closeToast()
  isVeiled = false
}

/** For a further try: what was said about the one before would seem to be about this one. */
export function hideMessage() {
  if (!isVeiled) closeToast()
}

/** Keeps the page covered until the work is done, however it ends. */
export async function underVeil<Result>(work: Promise<Result>, text?: string): Promise<Result> {
  showVeil(text)
  try {
    return await work
  } finally {
    hideVeil()
  }
}
