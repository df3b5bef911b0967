import { sameId, type Id } from '@/service/reply'

export interface DraggableRow {
  id?: Id
  /** Names the controls of an approval, which have no id. */
  ext_id?: Id
}

type Move = TouchEvent | Pick<PointerEvent, 'clientY'>

const idOf = (row?: DraggableRow) => row?.id || row?.ext_id || ''
/** Rows without an id, or with a negative one, keep their place. */
const isFixed = (row?: DraggableRow) => !idOf(row) || Number(idOf(row)) < 0
const heightOf = (event: Move) => ('touches' in event ? event.touches[0]!.clientY : event.clientY)

/** Lets the user reorder the rows of a list: a long press takes a row, each row height moves it by one place. */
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
      this.dataList.splice(target, 0, ...this.dataList.splice(position, 1))
      this.startTouch.y = heightOf(event)
    },
    handleEnd(done?: () => void) {
      if (!this.startTouch.id) return
      this.startTouch = { y: '', id: '' }
      done?.()
    },
  }
}
