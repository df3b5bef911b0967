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

/** Numbers are never given anew, because formulas name controls by them. */
export const nextNumber = (list: ApprovalControl[]) =>
  Math.max(0, ...list.map(({ ext_id }) => Number(ext_id))) + 1

export function addControl(list: ApprovalControl[], { name, type, default: hint }: ControlKind) {
  list.push({ name, type, ext_id: nextNumber(list), content: [{ hint, is_required: 0, is_print: 0 }] })
}

export function removeControl(list: ApprovalControl[], { ext_id }: ApprovalControl) {
  const position = list.findIndex((control) => sameId(control.ext_id, ext_id))
  if (position >= 0) list.splice(position, 1)
}
