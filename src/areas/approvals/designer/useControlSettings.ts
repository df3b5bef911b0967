/*
 * Turns the control in the page's query into form fields and, on confirming, writes them into the
 * whole list of controls, which then goes back to the designer. Choices made on the formula and
 * linking pages arrive through a changed query and are watched for. `missing` only reports;
 * `confirm` doesn't call it, so the page has to ask first.
 */
import { reactive, watch } from 'vue'
import { useForm } from '@/components/page/useForm'
import { usePageQuery } from '@/platform/pageHooks'
import { readObject } from '@/platform/pageQuery'
import { isControl, type ApprovalControl } from '@/service/types/approvalControl'
import type { TemplateEntry } from '@/service/types/approvalTemplate'
import { controlAt } from './controlList'
import { returnToDesigner, type SettingsQuery } from './designPages'

/** A text that applicants choose from; its id names it while it is moved about. */
export interface EditedOption {
  id: number
  name: string
}

const controlIn = (text?: string) => readObject<ApprovalControl>(text)

/**
 * `option` holds texts for choices but templates for an apply control; the latter are left out
 * here.
 */
const textsOf = ({ content }: ApprovalControl) =>
  (content[0]?.option ?? []).filter((text) => typeof text === 'string')
const linkedBy = (control: ApprovalControl) =>
  (isControl(control, 'apply') && control.content[0]?.option) || []

/** The settings of one control of a template, until they are confirmed and the designer takes them over. */
export function useControlSettings() {
  // Reactive, so that the watch below notices a control that comes back from another page.
  const query: SettingsQuery = reactive(usePageQuery<keyof SettingsQuery>())
  // Stands in when the query has no control. Numbers start at 1, so confirm finds no control 0 and
  // does nothing.
  const control = controlIn(query.it) ?? { name: '', type: 'text', ext_id: 0, content: [] }
  const {
    hint = '',
    is_required = 0,
    is_print = 0,
    select_type,
    is_summation = 0,
    formula = '',
  } = control.content[0] ?? {}

  const { fields, settle, goBack } = useForm({
    blank: {
      name: control.name,
      hint,
      is_required,
      is_print,
      select_type,
      is_summation,
      formula,
      options: textsOf(control).map((name, position): EditedOption => ({ id: position + 1, name })),
      linked: linkedBy(control) as TemplateEntry[],
    },
  })

  // The formula and the templates to link are chosen on pages of their own.
  watch(
    () => controlIn(query.it),
    (changed) => {
      if (!changed) return
      // Only what the other pages set is taken over. The control that comes back still has the
      // name and hint it was opened with, which would undo what has been typed here since.
      fields.formula = changed.content[0]?.formula ?? ''
      if (changed.type !== 'apply') return
      fields.select_type = changed.content[0]?.select_type
      fields.linked = linkedBy(changed)
    },
  )

  /** What is missing, in the words for the user. */
  function missing(): string | undefined {
    // The first gap found is the one reported, in this order; undefined means that nothing is
    // missing.
    const { type } = control
    if (!fields.name) return '请输入控件名称'
    if (!fields.hint) return '请输入填写提示'
    if ((type === 'member' || type === 'section') && !fields.select_type) return '选择方式不能为空'
    if ((type === 'radio' || type === 'select') && !fields.options.length) return '选项不能为空'
  }

  function confirm() {
    const controls = readObject<ApprovalControl[]>(query.data) ?? []
    const changed = controlAt(controls, { ext_id: control.ext_id, detail: query.id })
    if (!changed) return
    const { name, options, linked, ...settings } = fields
    // The ids of the options are dropped, as only their texts are kept. With no options this is
    // undefined rather than an empty list.
    const texts = options.length ? options.map((entry) => entry.name) : undefined
    changed.name = name
    // The old settings come first, so that those without a field here survive, such as the
    // `childs` of a detail.
    changed.content[0] = {
      ...changed.content[0],
      ...settings,
      option: control.type === 'apply' ? linked : texts,
    }
    settle()
    returnToDesigner(query, controls)
  }

  return { query, control, fields, missing, confirm, goBack }
}
