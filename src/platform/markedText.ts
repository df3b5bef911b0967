/** In pixels: a hand that only clicks moves the mouse less. */
const DRAGGED = 8

/** Whoever marks a text with the mouse, to copy it, doesn't tap what the text stands on. */
export function letTextsBeMarked() {
  let pressed = { x: 0, y: 0 }

  function hasMarked({ detail, clientX, clientY, target }: MouseEvent): boolean {
    // One without a mouse, as by key, has no number.
    if (!detail || Math.hypot(clientX - pressed.x, clientY - pressed.y) < DRAGGED) return false
    const marked = getSelection()
    return Boolean(marked?.toString() && (target as Node).contains(marked.anchorNode))
  }

  window.addEventListener('mousedown', ({ clientX: x, clientY: y }) => (pressed = { x, y }), {
    capture: true,
  })
  window.addEventListener(
    'click',
    (event) => {
      if (!hasMarked(event)) return
      event.preventDefault()
      event.stopImmediatePropagation()
    },
    { capture: true },
  )
}
