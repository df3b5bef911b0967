/** The keyboard takes half of the screen: the app keeps to the rest, with what is typed into in sight. */
export function makeRoomForKeyboard() {
  const screen = window.visualViewport
  screen?.addEventListener('resize', () => {
    // A user who zooms in sees less of the page, too.
    if (screen.scale > 1) return
    document.body.style.height = `${screen.height}px`
    window.scrollTo(0, 0)
    const { activeElement } = document
    if (activeElement?.matches('input, textarea')) activeElement.scrollIntoView({ block: 'nearest' })
  })
}
