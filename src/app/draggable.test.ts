/*
 * Drives the drag controller with bare heights instead of real touches and compares the order of
 * ids afterwards. Rows are 50 high and each drag starts at 200.
 */
import { expect, test, vi } from 'vitest'
import { _draggable, type DraggableRow } from './draggable'

const at = (clientY: number) => ({ clientY }) as PointerEvent

/** Drags a row by its position, over the heights given. */
function drag(list: DraggableRow[], position: number, ...heights: number[]) {
  const controller = _draggable(50)
  controller.handleStart(at(200))
  controller.handleLongpress(list[position]!, list)
  for (const height of heights) controller.handleMove(at(height))
  return list.map((row) => row.id ?? row.ext_id)
}

// A move counts from the height of the last swap, not from the start. In the first case 230 is
// only 30 away and does nothing, while 250 reaches 50 and swaps. In the second, 400 moves the row
// one place and becomes the new start, so 449 falls short and 450 swaps again.
test.each([
  ['one row height', [{ id: 1 }, { id: 2 }, { id: 3 }], 0, [230, 250], [2, 1, 3]],
  ['one place for each move, however far', [{ id: 1 }, { id: 2 }, { id: 3 }], 0, [400, 449, 450], [2, 3, 1]],
  ['not past the start', [{ id: 1 }, { id: 2 }], 0, [100], [1, 2]],
  ['not past a fixed row', [{ id: 1 }, { id: -1 }, { id: 2 }], 2, [100], [1, -1, 2]],
  ['not without an id', [{ id: 0 }, { id: 2 }], 0, [300], [0, 2]],
  ['controls of an approval', [{ ext_id: 1 }, { ext_id: 2 }], 1, [150], [2, 1]],
])('a drag moves %s', (_, list, position, heights, order) => {
  expect(drag(list, position, ...heights)).toEqual(order)
})

test('a second press changes nothing, and only a drag ends', () => {
  const controller = _draggable(50)
  const list = [{ id: 1 }, { id: 2 }]
  const taken = vi.fn()
  const ended = vi.fn()
  // Nothing is held yet, so this end must not call `ended`.
  controller.handleEnd(ended)
  controller.handleLongpress(list[0]!, list, taken)
  controller.handleLongpress(list[1]!, list, taken)
  controller.handleEnd(ended)
  expect([taken.mock.calls.length, ended.mock.calls.length]).toEqual([1, 1])
})
