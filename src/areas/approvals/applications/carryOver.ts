import {
  isControl,
  type ApprovalControl,
  type ControlSettings,
  type ControlValue,
} from '@/service/types/approvalControl'

/**
 * The controls of a template with what has been filled into those of an earlier state of it. All others begin empty, as a
 * field is again whose text was deleted.
 */
export const carryOver = (template: ApprovalControl[], filled: ApprovalControl[]): ApprovalControl[] =>
  template.map((control) => {
    const { name, type, ext_id, content } = control
    const earlier = filled.find(
      (other) => other.type === type && other.ext_id === ext_id && other.name === name,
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
