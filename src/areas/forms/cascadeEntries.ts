import { workspaceIds } from '@/app/session/workspace'
import { parseAddress } from '@/platform/pageQuery'
import { $api } from '@/service/api'
import { choiceSources } from '@/service/choiceSources'
import { succeeded } from '@/service/reply'
import type { CascadeEntry, FieldOf } from '@/service/types/formField'

export type CascadeField = FieldOf<'动态下拉框'>

/** The subcategories of the chosen category. */
export const subcategories = ({ arr = [], value }: CascadeField) =>
  (arr.findLast((entry) => entry.title === value) ?? arr[0])?.children ?? []

/** Asks for what the field offers now, at the path that its template names. The present choice stays in any case. */
export async function loadEntries(field: CascadeField) {
  const { route, query } = parseAddress(field.option[0]?.label ?? '')
  if (!choiceSources.some((known) => parseAddress(known).route === route)) return
  const { project_id } = workspaceIds()
  const reply = await $api.getDiyApi<CascadeEntry[]>({ ...query, project_id }, `/${route}`)
  if (!succeeded(reply)) return
  field.arr = withChoice(reply.data, field.arr, field.value)
  if (field.value) field.arr1 = withChoice(subcategories(field), field.arr1, field.value1)
}

/** A record keeps a category that has gone or has another name since. */
function withChoice(offered: CascadeEntry[], before: CascadeEntry[] = [], choice?: string) {
  const isOffered = offered.some(({ title }) => title === choice)
  return isOffered ? offered : [...offered, ...before.filter(({ title }) => title === choice)]
}
