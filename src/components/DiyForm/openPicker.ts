import { goPage } from '@/app/goPage'
import type { PageRoute } from '@/app/pageTable'
import { storageSet } from '@/platform/storage'
import type { FormField } from '@/service/types/formField'
import type { FieldListContext, FormContext } from './formContext'

/** The page on which a field is chosen, by its title. */
const pickers: Record<string, PageRoute | undefined> = {
  选择材料: 'pages/form/materialsList',
  选择物料: 'pages/form/materialsList',
  '名称/规格': 'pages/form/materialsList',
  抽量内容: 'pages/form/materialsList',
  供应商: 'pages/form/supplierList',
  劳务特征: 'pages/form/labourList',
  合同: 'pages/form/contractList',
  合同名称: 'pages/form/contractList',
}

/** Opens the picker page of a field, which then is the one that gets the choice. */
export function openPicker(form: FormContext, { values }: FieldListContext, field: FormField) {
  form.target = { field, values }
  // The page of invoice folders begins with the present choice.
  storageSet('invoice', form.given.invoice)
  const route = form.rules.picker ?? pickers[field.title]
  if (route) goPage(route, route === 'pages/form/materialsList' ? { title: form.title } : undefined)
}
