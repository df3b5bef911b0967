/** While the user holds something under his finger, nothing takes its place. */
let drag: Promise<void> | undefined
let letGo = () => {}
let moves = 0

export function beginDrag() {
  endDrag()
  drag = new Promise((resolve) => (letGo = resolve))
}

/** Call it once the new order is on its way to the service. */
export function endDrag() {
  if (drag) moves++
  drag = undefined
  letGo()
}

/** Remembers the order of things; tells later, once nothing is held any more, whether the user has moved something since. */
export function rememberOrder(): () => Promise<boolean> {
  const known = moves
  return async () => {
    await drag
    return moves !== known
  }
}
