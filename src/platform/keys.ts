import { closeTopLayer } from './pageStack'

/** What works by itself with the keyboard. */
const ownKeys = 'button, a, input, textarea, select, summary, video, audio, [contenteditable]'

/**
 * For whoever works by keyboard: what can be tapped and reached (`tabindex="0"`) answers to enter and space, too, and
 * escape closes what lies on top.
 */
export function listenToKeys() {
  window.addEventListener(
    'keydown',
    (event) => {
      // Escape and enter also end the choice of a Chinese word.
      if (event.isComposing || !event.isTrusted) return
      // Held a little long, it would open one question after another and answer them.
      if (event.key === 'Enter' && event.repeat && !(event.target as Element).matches('textarea')) {
        event.preventDefault()
        event.stopImmediatePropagation()
        return
      }
      if (event.key === 'Escape') {
        if (closeTopLayer()) event.stopPropagation()
      } else if (event.key === 'Enter' || event.key === ' ') tapFocused(event)
    },
    { capture: true },
  )
}

function tapFocused(event: KeyboardEvent) {
  const target = event.target as HTMLElement
  if (target.matches('[role=dialog]')) {
    // It answers a question, and would then press the button that has asked it, where the focus is back by now.
    if (event.key === 'Enter') event.preventDefault()
    return
  }
  if (target.tabIndex < 0 || target.matches(ownKeys)) return
  // As in any browser: it scrolls.
  if (event.key === ' ' && target.matches('[role=link]')) return
  event.preventDefault()
  target.click()
}
