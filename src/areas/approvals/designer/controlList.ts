import { controlOf, isReference, namedBy, readFormula } from '@/service/approvalFormula'
import { sameId, type Id } from '@/service/reply'
import type { ApprovalControl } from '@/service/types/approvalControl'
import type { ControlKind } from './controlKinds'

/**
 * Where a control stands: its number in its list, and that of the detail around it, if any. A detail counts its own
 * controls from 1, so that both are needed.
 */
interface ControlPlace {
  ext_id: Id
  detail?: Id
}

export const numbered = (list: ApprovalControl[], number: Id) =>
  list.find(({ ext_id }) => sameId(ext_id, number))

/** The list in which the controls of a place stand; a detail gets one as soon as it is asked for. */
export function listAt(controls: ApprovalControl[], detail?: Id): ApprovalControl[] | undefined {
  if (!detail) return controls
  const settings = numbered(controls, detail)?.content[0]
  return settings && (settings.childs ??= [])
}

export const controlAt = (controls: ApprovalControl[], { ext_id, detail }: ControlPlace) =>
  numbered(listAt(controls, detail) ?? [], ext_id)

const withChildren = (controls: ApprovalControl[]) =>
  controls.flatMap((control) => [control, ...(control.content[0]?.childs ?? [])])

const tokensOf = ({ content }: ApprovalControl) => readFormula(content[0]?.formula)

/** By which formulas name the controls of the form, also those that have been deleted. */
const numbersNamed = (controls: ApprovalControl[]) =>
  withChildren(controls)
    .flatMap(tokensOf)
    .map((token) => Number(namedBy(token)) || 0)

/** Numbers are never given anew, because formulas name controls by them; not those within a detail. */
export const nextNumber = (list: ApprovalControl[], detail?: Id) =>
  Math.max(0, ...(detail ? [] : numbersNamed(list)), ...list.map(({ ext_id }) => Number(ext_id))) + 1

export function addControl(list: ApprovalControl[], kind: ControlKind, detail?: Id) {
  const { name, type, default: hint } = kind
  const ext_id = nextNumber(list, detail)
  list.push({ name, type, ext_id, content: [{ hint, is_required: 0, is_print: 0 }] })
}

/** A formula that must have a result and never has one, since it names a control that was deleted. */
export const brokenFormula = (controls: ApprovalControl[]) =>
  withChildren(controls).find(
    (control) =>
      Number(control.content[0]?.is_required) &&
      tokensOf(control).some((token) => isReference(token) && !controlOf(token, controls)),
  )

export function removeControl(list: ApprovalControl[], { ext_id }: ApprovalControl) {
  const position = list.findIndex((control) => sameId(control.ext_id, ext_id))
  if (position >= 0) list.splice(position, 1)
}
