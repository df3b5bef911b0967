/** One part of a ring. */
export interface Slice {
  name: string
  /** Its share in percent. */
  value: string | number
  color: string
}

interface RingLabel {
  text: string
  /** From the slice outwards, then level to the label. */
  line: string
  /** Where the text begins. */
  x: number
  y: number
}

export const ring = { width: 390, height: 260, outer: 65, inner: 39 }

const CENTRE = { x: ring.width / 2, y: ring.height / 2 }
const OUT = 30
const LEVEL = 60
const MARGIN = 8
/** Between a label and the line that comes down beside it. */
const GAP = 3
const LINE_HEIGHT = 17
const LONGEST_NAME = 8

/** About as wide as it is drawn: a Chinese character takes the room of two others. */
const widthOf = (text: string) => [...text].reduce((width, sign) => width + (sign > '~' ? 13 : 8), 0)
const shortened = (name: string) =>
  name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME - 1)}…` : name

/** Places the labels of a ring on both sides of it, so that none lies on another. */
export function ringLabels(slices: Slice[]): RingLabel[] {
  const total = slices.reduce((sum, { value }) => sum + Number(value), 0)
  if (!total) return []
  let before = 0
  const placed = slices.map(({ name, value }) => {
    const angle = 2 * Math.PI * ((before + Number(value) / 2) / total)
    before += Number(value)
    const at = (radius: number) => ({
      x: CENTRE.x + radius * Math.sin(angle),
      y: CENTRE.y - radius * Math.cos(angle),
    })
    return {
      text: `${shortened(name)}${Number(value)}%`,
      from: at(ring.outer),
      y: at(ring.outer + OUT).y,
      elbow: at(ring.outer + OUT).x,
    }
  })
  return [1, -1].flatMap((side) => {
    const labels = placed.filter(({ elbow }) => (elbow >= CENTRE.x ? 1 : -1) === side)
    spread(labels)
    return labels.map(({ text, from, elbow, y }) => {
      const width = widthOf(text)
      const x =
        side > 0 ? Math.min(elbow + GAP, ring.width - MARGIN - width) : Math.max(elbow - GAP - width, MARGIN)
      return { text, line: `M${from.x} ${from.y}L${elbow} ${y}h${side * LEVEL}`, x, y: y - 4 }
    })
  })
}

/** Moves labels apart that would touch, and keeps all of them within the picture as long as there is room. */
function spread(labels: { y: number }[]) {
  const sorted = labels.toSorted((one, other) => one.y - other.y)
  let free = LINE_HEIGHT
  for (const label of sorted) {
    label.y = Math.max(label.y, free)
    free = label.y + LINE_HEIGHT
  }
  let end = ring.height - 4
  for (const label of sorted.toReversed()) {
    label.y = Math.min(label.y, end)
    end = label.y - LINE_HEIGHT
  }
}
