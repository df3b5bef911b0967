import { closeToast, showLoadingToast, showToast as showVantToast } from 'vant'
import 'vant/es/toast/style'

/** A short text for a moment. It takes the place of a loading veil. */
export function showToast(text: string | undefined) {
  if (text) showVantToast({ message: text, wordBreak: 'break-word' })
}

/** Covers the page while something is under way; `hideVeil` must follow. */
export function showVeil(text = '') {
  showLoadingToast({ message: text, forbidClick: true, duration: 0 })
}

export function hideVeil() {
  closeToast()
}
