import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'
import type { FormContext } from './formContext'
import type { PickKind, Picks } from './picks'
import { takeWaiting, type Target } from './waitingField'

type Take<Kind extends PickKind> = (pick: Picks[Kind], target: Target, form: FormContext) => void

/** What each kind of pick fills in, in the field that opened the picker and around it. */
const takes: { [Kind in PickKind]: Take<Kind> } = {
  选择材料(pick, { field, values }, form) {
    if (field.title === '合同名称') {
      Object.assign(values, { [field.title]: pick.name, 收款方: pick.supplierName })
      form.given.contractId = pick.id
    } else {
      takeItem(pick, field, values)
      if (field.title === '合同') form.given.purchaseObj = purchaseContract(pick)
      else form.given.distinct_val = pick.id
    }
    Object.assign(values, form.rules.fromPick?.(pick))
  },

  供应商(pick, { field, values }) {
    values[field.title] = pick.name
    field.cite_id = String(pick.id)
  },

  网盘文件(files, { field }) {
    if (field.type === '网盘文件') field.arr = files
  },

  发票夹(folder, { field, values }, form) {
    values[field.title] = values.开票方 = folder.name
    form.given.invoice = folder
  },
}

/** The record's pages read some of it with the row, some with the field. */
function takeItem(pick: Picks['选择材料'], field: FormField, values: FormValues) {
  const { id, type, form_id, form_unit, form_size, form_model } = pick
  Object.assign(values, { [field.title]: pick.name, id, tag_type: type, form_unit })
  Object.assign(field, { type_value: type, cite_id: String(id), form_id, form_unit, form_size, form_model })
}

export const purchaseContract = ({
  id,
  name,
  num = '',
  form_id = '',
  supplierName = '',
  supplierId,
}: Picks['选择材料']) => ({
  contractId: id,
  contractName: name,
  contractNum: num,
  contractTemplateId: form_id,
  supplierName,
  supplierId,
})

/** Gives a pick to the field that waits for one. */
export function handBack<Kind extends PickKind>(form: FormContext, kind: Kind, pick: Picks[Kind]) {
  const target = takeWaiting(form)
  if (target) takes[kind](pick, target, form)
}
