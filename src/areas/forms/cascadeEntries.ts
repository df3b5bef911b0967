import { toRaw } from 'vue'
import { parseAddress } from '@/platform/pageQuery'
import { underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { choiceSources } from '@/service/choiceSources'
import { succeeded, type Id } from '@/service/reply'
import type { CascadeEntry, FieldOf } from '@/service/types/formField'

export type CascadeField = FieldOf<'动态下拉框'>

/** The subcategories of the chosen category. */
export const subcategories = ({ arr = [], value }: CascadeField) =>
  (arr.findLast((entry) => entry.title === value) ?? arr[0])?.children ?? []

/** Those whose choices got lost on their way. */
const lost = new WeakSet<object>()

/**
 * Asks for what the field offers now in the project department of its record, at the path that its template names. The
 * present choice stays in any case.
 */
export async function loadEntries(field: CascadeField, project_id: Id) {
  const { route, query } = parseAddress(field.option[0]?.label ?? '')
  if (!choiceSources.some((known) => parseAddress(known).route === route)) return
  const reply = await $api.getDiyApi<CascadeEntry[]>({ ...query, project_id }, `/${route}`)
  if (!reply) lost.add(toRaw(field))
  if (!succeeded(reply)) return
  lost.delete(toRaw(field))
  field.arr = withChoice(reply.data, field.arr, field.value)
  if (field.value) field.arr1 = withChoice(subcategories(field), field.arr1, field.value1)
}

/** What is there to choose from, asked for again where it got lost; false while it can't be had. */
export async function hasEntries(field: CascadeField, project_id: Id): Promise<boolean> {
  if (lost.has(toRaw(field))) await underVeil(loadEntries(field, project_id))
  return !lost.has(toRaw(field))
}

/** A record keeps a category that has gone or has another name since. */
function withChoice(offered: CascadeEntry[], before: CascadeEntry[] = [], choice?: string) {
  const isOffered = offered.some(({ title }) => title === choice)
  return isOffered ? offered : [...offered, ...before.filter(({ title }) => title === choice)]
}
