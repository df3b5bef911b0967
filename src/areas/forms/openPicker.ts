import { goPage } from '@/app/navigation/goPage'
import type { PageRoute } from '@/app/navigation/pageTable'
import type { QueryValues } from '@/platform/pageQuery'
import type { FormField } from '@/service/types/formField'
import type { FieldListContext, FormContext } from './formContext'
import { leaveForForm } from './given'
import type { TitleRules } from './titleRules'
import { waitForPick } from './waitingField'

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
const driveFiles = 'pages/project/settlement/built_drawings_result/list'

export const pickerOf = ({ type, title }: FormField, { picker }: TitleRules) =>
  type === '网盘文件' ? driveFiles : (picker ?? pickers[title])

/** Opens the picker page of a field, which then is the one that gets the choice. */
export function openPicker(form: FormContext, list: FieldListContext, field: FormField) {
  waitForPick(list, field)
  // The page of invoice folders begins with the present choice.
  leaveForForm({ invoice: form.given.invoice })
  // And that of drawings, whose choice takes the place of the present one.
  if (field.type === '网盘文件') leaveForForm({ selectQvbanks: field.arr })
  const route = pickerOf(field, form.rules)
  const { title, projectId: project_id } = form
  const queries: Partial<Record<PageRoute, QueryValues>> = {
    'pages/form/materialsList': { title, project_id },
    'pages/form/contractList': { title, project_id },
    'pages/form/invoice': { project_id },
    // Several files may be ticked.
    [driveFiles]: { type: 2 },
  }
  if (route) goPage(route, queries[route])
}
