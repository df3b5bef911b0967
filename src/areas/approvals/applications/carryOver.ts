import {
  isControl,
  type ApprovalControl,
  type ControlSettings,
  type ControlValue,
} from '@/service/types/approvalControl'

const hasName = (controls: ApprovalControl[], name: string) =>
  controls.some((control) => control.name === name)

/**
 * The controls of a template with what has been filled into those of an earlier state of it. All others begin empty, as a
 * field is again whose text was deleted. What was typed stays when a label is corrected, but for a sum: another control can
 * have got the number of one that was deleted.
 */
export const carryOver = (template: ApprovalControl[], filled: ApprovalControl[]): ApprovalControl[] =>
  template.map((control) => {
    const { name, type, ext_id, content } = control
    const isSum = type === 'money' || type === 'number'
    const isRenamed = (other: ApprovalControl) =>
      !isSum && !hasName(template, other.name) && !hasName(filled, name)
    const earlier = filled.find(
      (other) => other.type === type && other.ext_id === ext_id && (other.name === name || isRenamed(other)),
    )
    if (type !== 'detail') return { ...control, value: earlier ? offeredStill(earlier, content) : '' }
    const [settings] = content
    const row = ({ childs = [] }: ControlSettings): ControlSettings => ({
      ...settings!,
      childs: carryOver(settings?.childs ?? [], childs),
    })
    return { ...control, content: (earlier?.content ?? content).filter((each) => each.type !== 1).map(row) }
  })

/** What was filled in, without choices that are gone by now: nobody could untick them. */
function offeredStill(earlier: ApprovalControl, [settings]: ControlSettings[]): ControlValue {
  const isOffered = (choice: unknown) => settings?.option?.some((option) => option === choice)
  if (isControl(earlier, 'select')) {
    const present = (earlier.value || []).filter(isOffered)
    return present.length ? present : ''
  }
  const { value = '' } = earlier
  return earlier.type === 'radio' && !isOffered(value) ? '' : value
}
