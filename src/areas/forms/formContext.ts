import { computed, inject, onUnmounted, useId, type InjectionKey } from 'vue'
import type { Id } from '@/service/reply'
import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'
import type { Given } from './given'
import type { TitleRules } from './titleRules'

/** What the fields of one form share, however deep they lie. */
export interface FormContext {
  title: string
  rules: TitleRules
  given: Given
  /** The project department of the record. */
  projectId: Id
  isAddForm: boolean
  /** Texts that were entered as 标签 before. */
  labels: string[]
  /** All fields of the form. */
  fields: FormField[]
  values: FormValues
  /** Each looks at one part of the form; false when the form can't be saved yet. */
  checks: Set<() => boolean>
}

/** The list that a field stands in: the whole form, a group, a fold, or one row of a group that repeats. */
export interface FieldListContext {
  fields: FormField[]
  values: FormValues
  rowIndex: number
  /** In how many groups and folds it lies. */
  depth: number
  isFolded: boolean
}

export const formKey: InjectionKey<FormContext> = Symbol('form')
export const fieldListKey: InjectionKey<FieldListContext> = Symbol('fields')
/** Opens the folds around a field, so that its message can be seen. */
export const revealKey: InjectionKey<() => void> = Symbol('reveal')

/** The id of the label that stands beside a control. */
export const labelKey: InjectionKey<string> = Symbol('label')

export const useFormContext = () => inject(formKey)!
export const useFieldList = () => inject(fieldListKey)!

/** The value of a field among those of its list. Only what shows it follows its changes. */
export function useFieldValue(field: () => FormField) {
  const list = useFieldList()
  return computed({
    get: () => list.values[field().title] as string | undefined,
    set: (value) => (list.values[field().title] = value),
  })
}

/** The ids by which a button is named after its label and what was chosen. */
export function useChoiceName() {
  const labelId = inject(labelKey)!
  const choiceId = useId()
  return { labelId, choiceId, name: `${labelId} ${choiceId}` }
}

/** Takes part in what the form checks before it is saved, for as long as the component is drawn. */
export function useCheck(check: () => boolean) {
  const { checks } = useFormContext()
  checks.add(check)
  onUnmounted(() => checks.delete(check))
}

/** Fields that name what the record belongs to can't be exchanged in some forms. */
export const isFixed = ({ isAddForm, rules, given }: FormContext, { title, id }: FormField) =>
  Boolean(rules.decided?.(given).includes(title)) ||
  (isAddForm && Boolean(rules.fixed?.some((fixed) => fixed === title || fixed === id)))
