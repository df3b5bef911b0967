/** The cross that empties a field heeds only fingers. It gets the press of a mouse as one. */
export function emptyByMouse() {
  window.addEventListener('mousedown', (event) => {
    const cross = (event.target as Element).closest('.van-field__clear')
    if (!cross || event.button || event.defaultPrevented) return
    // The cursor stays in the field: without it the cross goes before anything is emptied.
    event.preventDefault()
    cross.dispatchEvent(new Event('touchstart', { cancelable: true }))
  })
}
