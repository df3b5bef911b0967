import type { FormField } from '@/service/types/formField'

/** The values of a form, or of one row, by the titles of their fields. */
export type FormValues = Record<string, unknown>

export const asText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

/** What is typed or chosen in a field; empty when there is no such field or it holds a list. */
export const textOf = (field: FormField | undefined): string => asText(field?.value)

/** The Unix seconds at which a day begins in UTC, whatever the phone's time zone; empty without a date. */
export function secondsOf(day: string): number | '' {
  const seconds = Date.parse(`${day}T00:00Z`) / 1000
  return Number.isNaN(seconds) ? '' : seconds
}

/** All fields, those inside groups and folds included. */
export function* everyField(fields: FormField[]): Generator<FormField> {
  for (const field of fields) {
    yield field
    if (field.type === '分组' || field.type === '折叠') yield* everyField(field.arr ?? [])
  }
}

export const fieldsTitled = (fields: FormField[], title: string) =>
  [...everyField(fields)].filter((field) => field.title === title)

/** Changes the text after an input. */
export function setUnit(fields: FormField[], title: string, unit: string) {
  for (const field of fieldsTitled(fields, title)) {
    Object.assign(field, { option: unit ? [{ label: unit, value: unit }] : [] })
  }
}

/** The fields with something changed on the one that has this title or fixed id. */
export const changeField = (fields: FormField[], names: string[], change: Partial<FormField>) =>
  fields.map((field) =>
    names.includes(field.title) || names.includes(field.id) ? ({ ...field, ...change } as FormField) : field,
  )

/** The fields are the objects of the record itself: what is chosen in them is saved with it. */
export function setField<Field extends FormField>(field: Field, change: Partial<Field>) {
  Object.assign(field, change)
}
