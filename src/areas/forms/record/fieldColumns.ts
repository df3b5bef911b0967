import type { FormField } from '@/service/types/formField'
import { textOf } from '../fieldValues'
import type { SavedColumns } from '../titleRules'

const place = (field: FormField, ...choices: string[]) => {
  const position = choices.indexOf(textOf(field))
  return position < 0 ? undefined : position
}
const links = (field: FormField) => ({ cite_id: textOf(field) === '设计变更单' ? '' : textOf(field) })

/** What a field keeps of its own beside its value, by its title: some pages read it there and not in a column. */
export const fieldMarks: Record<string, (field: FormField) => object> = {
  类别: (field) => ({
    check_status:
      field.type === '单选框' || field.type === '下拉框'
        ? place(field, ...field.option.map(({ value = '' }) => value))
        : undefined,
  }),
  合同类型: (field) => ({ check_status2: place(field, '固定单价', '固定总价', '其他') }),
  物料标准: (field) => ({ check_status: textOf(field) === '非标/定制品' ? '1' : '0' }),
  关联表单: links,
  关联供应合同: links,
  申报金额: (field) => ({ declare_price: textOf(field) }),
}

/** The columns that a field writes in a form of any title; all others stand with their titles. */
export const fieldColumns: Record<string, (field: FormField) => SavedColumns> = {
  类别: fieldMarks.类别!,
  关联表单: links,
  关联供应合同: links,
}
