import { sameId, type Id } from '@/service/reply'

export interface DraggableRow {
  id?: Id
  /** Names the controls of an approval, which have no id. */
  ext_id?: Id
}

type Move = TouchEvent | Pick<PointerEvent, 'clientY'>

const idOf = (row?: DraggableRow) => row?.id || row?.ext_id || ''
/** Rows without an id, or with a negative one, keep their place. */
export const isFixed = (row?: DraggableRow) => !idOf(row) || Number(idOf(row)) < 0
const heightOf = (event: Move) => ('touches' in event ? event.touches[0]!.clientY : event.clientY)

/** The list itself is reordered, so that whoever shows it follows. */
export const moveRow = (list: DraggableRow[], from: number, to: number) =>
  list.splice(to, 0, ...list.splice(from, 1))

/** Moves a row within its list by one place for each height that the finger has gone. Fixed rows keep their places. */
export function _draggable(height: number) {
  return {
    height,
    startTouch: { y: '', id: '' } as { y: number | ''; id: Id },
    dataList: [] as DraggableRow[],

    handleLongpress(row: DraggableRow, list: DraggableRow[], done?: () => void) {
      if (this.startTouch.id || isFixed(row)) return
      this.startTouch.id = idOf(row)
      this.dataList = list
      done?.()
    },
    handleStart(event: Move) {
      this.startTouch.y = heightOf(event)
    },
    handleMove(event: Move) {
      const { id, y } = this.startTouch
      const position = this.dataList.findIndex((row) => sameId(idOf(row), id))
      const distance = heightOf(event) - Number(y)
      if (!id || position < 0 || Math.abs(distance) < height) return
      const target = position + Math.sign(distance)
      if (isFixed(this.dataList[target])) return
      moveRow(this.dataList, position, target)
      this.startTouch.y = heightOf(event)
    },
    handleEnd(done?: () => void) {
      if (!this.startTouch.id) return
      this.startTouch = { y: '', id: '' }
      done?.()
    },
  }
}
