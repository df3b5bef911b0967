import type { FormField } from '../../../src/service/types/formField'
import { linkFields } from './links'

/** In characters; a record of usual size has a few thousand. Lists give those beyond it without their long texts. */
const LARGEST_ROW = 50_000
const LONGEST_TEXT = 200
const MOST_FIELDS = 100

/** The fields of a large record as lists give them, so that none keeps others from a list; null for all others. */
export function listedFields(fields: FormField[], whole: string): string | null {
  if (whole.length <= LARGEST_ROW) return null
  const shown = fields.slice(0, MOST_FIELDS).map(({ id, type, title, value }) => ({
    id,
    type,
    title: title.slice(0, LONGEST_TEXT),
    value: typeof value === 'string' ? value.slice(0, LONGEST_TEXT) : '',
  }))
  return JSON.stringify(shown)
}

/** A list shows nothing of the records that its own refer to, and not all of its readers may see those. */
export function withoutLinks(text: string): string {
  if (!text.includes('"selected"')) return text
  const fields = JSON.parse(text) as FormField[]
  for (const field of linkFields(fields)) field.list = []
  return JSON.stringify(fields)
}
