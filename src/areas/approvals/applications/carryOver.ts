import type { ApprovalControl, ControlSettings } from '@/service/types/approvalControl'

/**
 * The controls of a template with what has been filled into those of an earlier state of it. All others begin empty, as a
 * field is again whose text was deleted.
 */
export const carryOver = (template: ApprovalControl[], filled: ApprovalControl[]): ApprovalControl[] =>
  template.map((control) => {
    const { type, ext_id, content } = control
    const earlier = filled.find((other) => other.type === type && other.ext_id === ext_id)
    if (type !== 'detail') return { ...control, value: earlier?.value ?? '' }
    const [settings] = content
    const row = ({ childs = [] }: ControlSettings): ControlSettings => ({
      ...settings!,
      childs: carryOver(settings?.childs ?? [], childs),
    })
    return { ...control, content: (earlier?.content ?? content).filter((each) => each.type !== 1).map(row) }
  })
