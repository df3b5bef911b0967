import Sortable, { type Options } from 'sortablejs'
import { beginDrag, endDrag } from '@/platform/dragging'
import { followFinger, scrollAlong } from './scrollAlong'
import './sortRows.css'

/**
 * The one way to drag rows: the row stays under the finger, those that it passes make room however high they are, and a long
 * list scrolls along. `cmsSortableList` and `DragHandle` stand on it.
 */
export function sortRows(list: HTMLElement, options: Options): Sortable {
  let drag = new AbortController()
  return Sortable.create(list, {
    animation: 150,
    forceFallback: true,
    // It stops at each move of the finger, so that a trembling one would never get on.
    scroll: false,
    onChoose: () => navigator.vibrate?.(10),
    ...options,
    onStart({ item }) {
      beginDrag()
      drag = new AbortController()
      followFinger(drag.signal, (y) => stayAtEnd(list, item, y, options.draggable))
      scrollAlong(list, drag.signal)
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

/** What was dropped as the last row stands right behind the one before it, where Vue looks for it. */
function settle(item: HTMLElement, rowsLike = '*') {
  if (!item.nextElementSibling?.matches(rowsLike)) item.previousElementSibling?.after(item)
}
