/** While the user holds something under his finger, nothing takes its place. */
let drag: Promise<void> | undefined
let letGo = () => {}
let drags = 0

export function beginDrag() {
  endDrag()
  drags++
  drag = new Promise((resolve) => (letGo = resolve))
}

/** Call it once the new order is on its way to the service. */
export function endDrag() {
  drag = undefined
  letGo()
}

/** Remembers the order of things; tells later, once nothing is held any more, whether the user has moved something since. */
export function rememberOrder(): () => Promise<boolean> {
  const known = drags
  return async () => {
    await drag
    return drags !== known
  }
}
