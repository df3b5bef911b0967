import { computed } from 'vue'
import type { ApprovalControl, ControlType, ControlValue } from '@/service/types/approvalControl'

/** What every filling control is given. */
export interface ControlProps<Type extends ControlType = ControlType> {
  form: ApprovalControl<Type>
  /** Sets the row apart from a white ground. */
  bgColor?: string
}

/** How a filling control reports a choice; what is typed goes straight into the control. */
export interface ControlEvents {
  change: [control: ApprovalControl, value: ControlValue | undefined]
  /** Earlier applications are to be chosen for this control. */
  setapply: [control: ApprovalControl]
}

/** The settings of a control, and the look that the rows of a form share. */
export function useControl<Type extends ControlType>(props: ControlProps<Type>) {
  const settings = computed(() => props.form.content[0])
  const row = computed(() => ({
    label: props.form.name,
    required: Boolean(settings.value?.is_required),
    labelWidth: '2.4rem',
    inputAlign: 'right' as const,
    style: props.bgColor && { background: props.bgColor, borderRadius: 'var(--corner-small)' },
  }))
  return { settings, row }
}

/** What is typed into a control, which belongs to the form around it. */
export const typedText = (
  control: () => ApprovalControl<'text' | 'mtext' | 'number' | 'money' | 'phone' | 'explain'>,
) =>
  computed({
    get: () => control().value ?? '',
    set: (text) => (control().value = text),
  })
