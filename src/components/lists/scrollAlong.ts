/** How near the finger comes to the edge of what is in sight before the list scrolls on. */
const EDGE = 60
/** How exactly that edge is known. */
const STEP = 8
/** In pixels a millisecond. */
const SPEED = 0.45

/** Until the drag is over. Older phones ignore a signal among the options of a listener. */
export function followFinger(signal: AbortSignal, follow: (y: number) => void): void {
  const onMove = ({ clientY }: PointerEvent) => follow(clientY)
  document.addEventListener('pointermove', onMove)
  signal.addEventListener('abort', () => document.removeEventListener('pointermove', onMove))
}

/** Scrolls a list on while the finger that drags a row is near its edge, until the drag is over. */
export function scrollAlong(list: HTMLElement, signal: AbortSignal): void {
  const scroller = scrollerOf(list)
  if (!scroller) return
  let finger: number | undefined
  let last = performance.now()
  followFinger(signal, (y) => (finger = y))

  requestAnimationFrame(function scroll(time) {
    // A drag can also end with its page.
    if (signal.aborted || !list.isConnected) return
    const distance = Math.round(Math.min(time - last, 50) * SPEED)
    if (distance > 0) last = time
    if (finger !== undefined) scroller.scrollTop += distance * directionAt(list, finger)
    requestAnimationFrame(scroll)
  })
}

function scrollerOf(list: HTMLElement): HTMLElement | null {
  const scrolls = (part: HTMLElement) =>
    part.scrollHeight > part.clientHeight && /auto|scroll/.test(getComputedStyle(part).overflowY)
  let part = list.parentElement
  while (part && !scrolls(part)) part = part.parentElement
  return part
}

/** Bars may cover both ends of the screen; there is no need to scroll where the list ends before them. */
function directionAt(list: HTMLElement, finger: number): -1 | 0 | 1 {
  const { left, width, top, bottom } = list.getBoundingClientRect()
  const isInSight = (y: number) => list.contains(document.elementFromPoint(left + width / 2, y))
  const edgeFrom = (edge: number, step: number) => {
    while (edge >= 0 && edge < window.innerHeight && !isInSight(edge)) edge += step
    return edge
  }
  const first = edgeFrom(0, STEP)
  if (top < first - STEP && finger < first + EDGE) return -1
  const last = edgeFrom(window.innerHeight - 1, -STEP)
  return bottom > last + STEP && finger > last - EDGE ? 1 : 0
}
