/**
 * Where `dvh` is unknown, `vh` counts the browser's own bars as part of the screen: the end of each page, with its buttons,
 * would lie beneath them.
 */
export function measureScreen() {
  if (CSS.supports('height: 100dvh')) return
  const measure = () => document.documentElement.style.setProperty('--screen', `${window.innerHeight}px`)
  measure()
  window.addEventListener('resize', measure)
}
