/*
 * Finds where a field's content lives by its type, on the field itself or in the form's values
 * under its title, and then puts whatever comes back to one test of emptiness.
 */
import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'

/** Whether a field holds anything. Groups ask their own fields. */
export function isFilledIn(field: FormField, values: FormValues): boolean {
  const content = contentOf(field, values)
  // Zero counts as filled, because it becomes the text "0"; null, undefined and blanks don't.
  return Array.isArray(content) ? content.length > 0 : String(content ?? '').trim() !== ''
}

function contentOf(field: FormField, values: FormValues): unknown {
  switch (field.type) {
    case '动态下拉框':
    case '添加数据源':
    case '图片':
    case '附件':
      return field.value
    case '网盘文件':
      return field.arr
    case '备注':
    case '组别':
      return field.option
    case '折叠':
      return 'open or not'
    case '分组':
      return field.copy || field.title === '附件' ? values[field.title] : 'its fields'
    default:
      return values[field.title]
  }
}
