import type { FormField } from '@/service/types/formField'
import { secondsOf, textOf } from './fieldValues'

/** What a column takes from the fields of a record. A field that the record doesn't have leaves the column alone. */

const named = (fields: FormField[], title: string) => fields.find((field) => field.title === title)

export const text = (title: string) => (fields: FormField[]) => {
  const field = named(fields, title)
  return field && textOf(field)
}

/** Where the choice stands among these, from 0. */
export const choice =
  (title: string, ...choices: string[]) =>
  (fields: FormField[]) => {
    const place = choices.indexOf(text(title)(fields) ?? '')
    return place < 0 ? undefined : place
  }

/** The first of these dates that is filled in. */
export const day =
  (...titles: string[]) =>
  (fields: FormField[]) => {
    const dates = titles.flatMap((title) => named(fields, title) ?? []).map(textOf)
    return dates.length ? secondsOf(dates.find(Boolean) ?? '') : undefined
  }

export const always = (value: string | number) => () => value
