const controls = 'a, button, [tabindex="0"]'

let goesByKey = false
let lastTapped: Element | null = null

/** What opens the keyboard of a phone. */
export const isField = (element: Element | null) => Boolean(element?.matches('input, textarea'))

/** Follows how the user moves, and where he is. Whoever types into a field may well go on with a finger. */
export function followMoves() {
  const options = { capture: true }
  const pressKey = ({ key, target }: KeyboardEvent) =>
    (goesByKey ||= key === 'Tab' || !isField(target as Element))
  window.addEventListener('keydown', pressKey, options)
  window.addEventListener('pointerdown', () => (goesByKey = false), options)
  window.addEventListener(
    'click',
    ({ target }) => (lastTapped = (target as Element).closest(controls)),
    options,
  )
}

/** Where the user is led back to: never to a field. Not all that is tapped takes the focus, in Safari not even a button. */
export function presentPlace(): HTMLElement | undefined {
  const { activeElement: active, body } = document
  const place = active === body ? lastTapped : active
  return place && !isField(place) ? (place as HTMLElement) : undefined
}

/** Leads whoever hears or types the app on to this element. Only who goes by key sees that. */
export function giveFocus(element: HTMLElement) {
  element.focus({ preventScroll: true })
  // Safari 14 moves the whole app to a sheet that is still below the screen.
  window.scrollTo(0, 0)
  if (goesByKey || document.activeElement !== element) return
  element.style.outline = 'none'
  element.addEventListener('blur', () => (element.style.outline = ''), { once: true })
}
