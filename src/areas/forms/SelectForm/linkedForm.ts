/*
 * Fetches the records of one form title and reduces each to the few values that a link shows and
 * stores. Comparisons of prices come from a call of their own, but both replies pass through the
 * same conversion. A refusal stays distinct from an empty list, so that a search can leave out a
 * title that failed.
 */
import { $api } from '@/service/api'
import { succeeded, type Id, type PagedList, type Reply } from '@/service/reply'
import type { FormField } from '@/service/types/formField'
import type { LinkedForm } from '@/service/types/linkedForms'
import type { InProject } from '@/service/types/place'
import { textOf } from '../fieldValues'

/**
 * The order here doesn't matter: the last field of the record with one of these titles gives the
 * name.
 */
const naming = ['主题', '选择材料', '选择物料', '材料信息', '名称', '合同名称']

interface Row {
  id: Id
  form_id: Id
  new_data_object?: FormField[]
  /** What a comparison of prices is about. */
  content?: string
}

/** The records of a form title that can be linked to; undefined when the service refused them. */
export async function loadLinkable(
  title: string,
  keyword: string,
  place: InProject,
): Promise<LinkedForm[] | undefined> {
  const wanted = { title, ...place, pagesize: 1000, check_status: '', count_value: 'check_status2', keyword }
  const reply: Reply<PagedList<Row>> = await (title === '询价比价'
    ? $api.getCompareList(wanted)
    : $api.getFormList(wanted))
  return succeeded(reply) ? reply.data.data?.map((row) => toLinkedForm(title, row)) : undefined
}

function toLinkedForm(
  title: string,
  { id, form_id, content, new_data_object: fields = [] }: Row,
): LinkedForm {
  // A title that the record lacks gives an empty text, not an error.
  const text = (name: string) => textOf(fields.find((field) => field.title === name))
  // With 编号 "A-1" and 名称 "水泥", the link is named "A-1  水泥"; a comparison's content replaces both
  // name and title.
  const name = textOf(fields.findLast((field) => naming.includes(field.title)))
  return {
    id,
    name: content ?? `${text('编号')}  ${name}`,
    title: content ?? title,
    module_id: form_id,
    selected: false,
    htPrice: text('合同价'),
    gys: text('供应商'),
    ht_no: text('合同编号'),
  }
}
