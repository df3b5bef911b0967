/*
 * Reads the fields of a listed record by their titles and shapes them, together with its id and
 * state columns, into the object that a picker hands over. Each converter parses `data_object`
 * once through `readFields` and takes its texts from that reader. Fields that a record lacks come
 * out as empty text, so labels are still built for incomplete records.
 */
import { countedFrom1 } from '@/service/contractState'
import { isBlacklisted } from '@/service/supplierStanding'
import { readFields } from '../readFields'
import type {
  InvoiceFolderRef,
  PickedContract,
  PickedLabourFeature,
  PickedMaterial,
  PickedSupplier,
} from '../picks'
import type { FormField } from '@/service/types/formField'
import type { FormRecord } from '@/service/types/formRecord'

/** Turns the records that are listed into what is handed back when they are picked. */

type Listed<Column extends keyof FormRecord = 'id'> = Pick<FormRecord, 'id' | 'form_id' | Column> & {
  data_object: string | FormField[]
}

/**
 * A kind that isn't listed here gives undefined, which differs from a record without such a field:
 * that one counts as 2.
 */
const kinds: Record<string, number | undefined> = { '非标/定制品': 1, 标准工业品: 2 }

export function toMaterial({ id, form_id, data_object }: Listed): PickedMaterial {
  const field = readFields(data_object)
  const kindField = ['材料标准', '物料标准']
  const title = field(['材料名称', '物料名称', '1710417711626'])
  // Either title may hold the model. If a record has both, the later field counts, even when it is
  // empty.
  const form_model = field(['型号', '型号及规格', '1710417729756'])
  const form_size = field('规格')
  const form_unit = field('计量单位')
  return {
    name: [title, [form_model, form_size].filter(Boolean).join(' '), form_unit].join(' '),
    fullName: `${title} ${form_model} 【 ${form_unit}】`,
    type: field.find(kindField) ? kinds[field(kindField)] : 2,
    form_model,
    form_size,
    form_unit,
    id,
    form_id,
  }
}

/** No record may refer to a supplier on the blacklist, be it by its rating or by its detail page. */
export function toSupplier({
  id,
  form_id,
  data_object,
  check_status,
  check_status2,
}: Listed<'check_status' | 'check_status2'>): PickedSupplier & { isBlacklisted: boolean } {
  // `name1` is empty without a 联系人 field, but shows (0) where the field exists and holds no list.
  const field = readFields(data_object)
  const name = field('供应商名称')
  const contacts = field.find<'分组'>('联系人')
  const count = Array.isArray(contacts?.value) ? contacts.value.length : 0
  return {
    name,
    name1: contacts ? `${name} (${count}) ` : '',
    type: check_status2,
    num: '',
    id,
    formId: form_id,
    isBlacklisted: isBlacklisted({ check_status }),
  }
}

export function toLabourFeature({ id, form_id, data_object }: Listed): PickedLabourFeature {
  const field = readFields(data_object)
  const name = field('劳务名称')
  // An empty description is filtered out, so that no separator trails the name.
  return { name, name1: [name, field('特征描述')].filter(Boolean).join(' | '), id, formId: form_id }
}

export function toContract({
  id,
  form_id,
  data_object,
  check_status3,
}: Listed<'check_status3'>): PickedContract {
  // The supplier's name is the field's text and its id the same field's `cite_id`, which stays
  // undefined if the field has none.
  const field = readFields(data_object)
  return {
    name: field('合同名称'),
    type: countedFrom1(check_status3),
    num: field('合同编号'),
    supplierName: field('供应商'),
    id,
    form_id,
    supplierId: field.find('供应商')?.cite_id,
  }
}

export const toInvoiceFolder = ({ id, data_object }: Listed): InvoiceFolderRef => ({
  name: readFields(data_object)('发票夹名称'),
  id,
})
