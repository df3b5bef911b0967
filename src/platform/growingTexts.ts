/**
 * A text box that grows with its text is low for a moment whenever it is measured: the page around it would then be shorter,
 * and lose its place. Until the next frame the box keeps the room that it has.
 */
export function keepPlaceOfGrowingTexts() {
  function keepRoom({ target }: Event) {
    const room = target instanceof HTMLTextAreaElement && target.parentElement
    if (!room) return
    room.style.minHeight = `${room.offsetHeight}px`
    requestAnimationFrame(() => (room.style.minHeight = ''))
  }
  for (const name of ['focus', 'input', 'blur']) window.addEventListener(name, keepRoom, { capture: true })
}
