import type { ApprovalControl } from './types/approvalControl'

/** A computed 0 is as good as nothing. */
const isMissing = (value: unknown) => !value || (Array.isArray(value) && !value.length)
const isRequired = ({ content }: ApprovalControl) => Boolean(Number(content[0]?.is_required))

const lacksValue = (control: ApprovalControl): boolean =>
  control.type === 'detail'
    ? control.content.some(({ childs = [] }) => childs.some(lacksValue))
    : isRequired(control) && isMissing(control.value)

/** The details that an applicant can't do without; once their rows are gone, nothing tells. */
export const requiredDetails = (controls: ApprovalControl[]) =>
  controls.filter((control) => control.type === 'detail' && isRequired(control)).map(({ ext_id }) => ext_id)

/** The first control that has to be filled in and isn't. */
export const missingControl = (controls: ApprovalControl[], details: number[] = []) =>
  controls.find(
    (control) => lacksValue(control) || (details.includes(control.ext_id) && !control.content.length),
  )
