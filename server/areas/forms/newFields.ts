import type { FormField } from '../../../src/service/types/formField'

const isSame = (one: FormField, other: FormField) =>
  one.id === other.id || (one.title === other.title && (one.showwhere ?? '') === (other.showwhere ?? ''))

/**
 * The fields of a record with those that its template has got since, empty and at their place. Where the choices of a
 * field come from is the template's to say, whatever the record has been sent with.
 */
export function withNewFields(stored: FormField[], template: FormField[]): FormField[] {
  const fields = stored.map((field): FormField => {
    const origin = template.find((other) => isSame(field, other))
    if (field.type === '动态下拉框') {
      return { ...field, option: origin?.type === '动态下拉框' ? origin.option : [] }
    }
    if (field.type !== '分组' || origin?.type !== '分组') return field
    return { ...field, arr: withNewFields(field.arr ?? [], origin.arr) }
  })
  let place = 0
  for (const origin of template) {
    const found = fields.findIndex((field) => isSame(field, origin))
    if (found < 0) fields.splice(place, 0, Object.assign(structuredClone(origin), { value: '' }))
    place = found < 0 ? place + 1 : found + 1
  }
  return fields
}
