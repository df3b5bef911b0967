import { merged } from '@/components/page/merged'
import { readFormula } from '@/service/approvalFormula'
import type { ApprovalControl, ControlSettings } from '@/service/types/approvalControl'
import { nextNumber, numbered } from './controlList'

/** A control with its one entry of settings in the open, so that each of them can be looked at by itself. */
interface Opened extends Omit<ApprovalControl, 'content'> {
  settings: Omit<ControlSettings, 'childs'> & { childs?: Opened[] }
}

const opened = ({ content, ...control }: ApprovalControl): Opened => {
  const { childs, ...settings } = content[0]!
  return { ...control, settings: { ...settings, ...(childs && { childs: childs.map(opened) }) } }
}

const closed = ({ settings: { childs, ...settings }, ...control }: Opened): ApprovalControl => ({
  ...control,
  content: [{ ...settings, ...(childs && { childs: childs.map(closed) }) }],
})

/** The controls of a template with what both the user and others have changed since `start`. */
export function mergedControls(start: ApprovalControl[], own: ApprovalControl[], theirs: ApprovalControl[]) {
  const [before, mine, now] = [start, renumbered(own, start, theirs), theirs].map((list) => list.map(opened))
  return (merged(before, mine, now) as Opened[]).map(closed)
}

/**
 * The user's controls, with new numbers for those that he has added where others have given these to controls of their own
 * since `start`. Formulas go on naming the same controls, which are those of the form itself.
 */
function renumbered(
  own: ApprovalControl[],
  start: ApprovalControl[],
  theirs: ApprovalControl[],
  ofForm?: Map<string, number>,
): ApprovalControl[] {
  const isTaken = ({ ext_id }: ApprovalControl) => !numbered(start, ext_id) && numbered(theirs, ext_id)
  const first = nextNumber([...own, ...theirs])
  const numbers = new Map(own.filter(isTaken).map(({ ext_id }, place) => [`id_${ext_id}`, first + place]))
  const named = ofForm ?? numbers
  const token = (name: string) => (named.has(name) ? `id_${named.get(name)}` : name)

  return own.map((control) => {
    const { ext_id, content } = control
    const childrenIn = (list: ApprovalControl[]) => numbered(list, ext_id)?.content[0]?.childs ?? []
    // In their own order, so that what the user hasn't touched doesn't count as changed.
    const settings = content.map((entry) => ({
      ...entry,
      ...(entry.formula && { formula: readFormula(entry.formula).map(token).join() }),
      ...(entry.childs && { childs: renumbered(entry.childs, childrenIn(start), childrenIn(theirs), named) }),
    }))
    return { ...control, ext_id: numbers.get(`id_${ext_id}`) ?? ext_id, content: settings }
  })
}
