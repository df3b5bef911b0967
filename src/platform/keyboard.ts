/** The keyboard takes half of the screen: the app keeps to the rest, with what is typed into in sight. */
export function makeRoomForKeyboard() {
  const screen = window.visualViewport
  if (!screen) return
  /** As it was in the last frame. Whoever has scrolled on stays where he is. */
  let isInSight = false
  const sight = new IntersectionObserver((changes) => (isInSight = changes.at(-1)!.isIntersecting))
  document.addEventListener('focusin', ({ target }) => {
    sight.disconnect()
    sight.observe(target as Element)
    isInSight = true
  })
  screen.addEventListener('resize', () => {
    // A user who zooms in sees less of the page, too.
    if (screen.scale > 1) return
    document.body.style.height = `${screen.height}px`
    window.scrollTo(0, 0)
    const { activeElement } = document
    if (isInSight && activeElement?.matches('input, textarea'))
      activeElement.scrollIntoView({ block: 'nearest' })
  })
}
