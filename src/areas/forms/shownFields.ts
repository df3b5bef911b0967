import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'

/**
 * The fields whose condition holds: the answer of a radio of the same list, such as "收支类型|收入". A radio may depend
 * on one before it. A fold at the end of a list has lost the fields that it would show.
 */
export function shownFields(fields: FormField[], values: FormValues): FormField[] {
  const answers = new Set<string>()
  const holds = ({ showwhere }: FormField) => !showwhere || answers.has(showwhere)
  const answered = new Set<FormField>()
  for (const field of fields) {
    if (field.type !== '单选框' || !holds(field)) continue
    answered.add(field)
    answers.add(`${field.title}|${field.title in values ? values[field.title] : field.value}`)
  }
  return fields.filter(
    (field, position) =>
      (field.type === '单选框' ? answered.has(field) : holds(field)) &&
      (field.type !== '折叠' || position < fields.length - 1),
  )
}
