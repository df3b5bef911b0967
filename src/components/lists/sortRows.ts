import Sortable, { type Options } from 'sortablejs'
import { beginDrag, endDrag } from '@/platform/dragging'
import './sortRows.css'

/** How near a row comes to the edge of what is in sight before the list scrolls on. */
const EDGE = 60
/** How exactly that edge is known. */
const STEP = 8

/**
 * The one way to drag rows: the row stays under the finger, those that it passes make room however high they are, and a long
 * list scrolls along. `cmsSortableList` and `DragHandle` stand on it.
 */
export function sortRows(list: HTMLElement, options: Options): Sortable {
  let drag = new AbortController()
  return Sortable.create(list, {
    animation: 150,
    forceFallback: true,
    scrollSensitivity: 200,
    scrollFn: (_, down, event, touch) => (goesOn(list, down > 0, touch ?? event) ? 'continue' : undefined),
    onChoose: () => navigator.vibrate?.(10),
    ...options,
    onStart({ item }) {
      beginDrag()
      drag = new AbortController()
      const follow = ({ clientY }: PointerEvent) => stayAtEnd(list, item, clientY, options.draggable)
      document.addEventListener('pointermove', follow, { signal: drag.signal })
    },
    onEnd(event) {
      drag.abort()
      settle(event.item, options.draggable)
      options.onEnd?.(event)
      endDrag()
    },
  })
}

/** A quick finger may leave the list without having passed all of its rows. */
function stayAtEnd(list: HTMLElement, item: HTMLElement, y: number, rowsLike = '*') {
  const rows = [...list.children].filter((row) => row !== Sortable.ghost && row.matches(rowsLike))
  const [first, last] = [rows[0]!, rows.at(-1)!]
  if (y < first.getBoundingClientRect().top && first !== item) first.before(item)
  if (y > last.getBoundingClientRect().bottom && last !== item) last.after(item)
}

/** Bars may cover both ends of the screen; there is no need to scroll where the list ends before them. */
function goesOn(list: HTMLElement, isDown: boolean, event: Event): boolean {
  const { clientY } = 'touches' in event ? (event as TouchEvent).touches[0]! : (event as PointerEvent)
  const { left, width, top, bottom } = list.getBoundingClientRect()
  const isInSight = (y: number) => list.contains(document.elementFromPoint(left + width / 2, y))
  const step = isDown ? -STEP : STEP
  let edge = isDown ? window.innerHeight - 1 : 0
  while (edge >= 0 && edge < window.innerHeight && !isInSight(edge)) edge += step
  return isDown ? bottom > edge + STEP && clientY > edge - EDGE : top < edge - STEP && clientY < edge + EDGE
}

/** What was dropped as the last row stands right behind the one before it, where Vue looks for it. */
function settle(item: HTMLElement, rowsLike = '*') {
  if (!item.nextElementSibling?.matches(rowsLike)) item.previousElementSibling?.after(item)
}
