import type { FieldOf, FieldType, FormField } from '@/service/types/formField'
import { everyField, type FormValues } from './fieldValues'

/** Where some fields keep their content themselves; that of all others is among the values of the form. */
const places: { [Type in FieldType]?: (field: FieldOf<Type>) => unknown } = {
  动态下拉框: ({ value, value1 }) => value && [value, value1],
  添加数据源: ({ value }) => value,
  网盘文件: ({ arr }) => arr,
  图片: ({ value }) => value,
  附件: ({ value }) => value,
  备注: ({ option }) => option,
  组别: ({ option }) => option,
  折叠: () => undefined,
}

export const keepsContent = ({ type }: FormField) => type in places

const ownContent = (field: FormField) =>
  (places[field.type] as ((field: FormField) => unknown) | undefined)?.(field)

/** Whether a field holds anything. Groups and folds leave that to their fields. */
export function isFilledIn(field: FormField, values: FormValues): boolean {
  const isPlainGroup = field.type === '分组' && !field.copy && field.title !== '附件'
  if (isPlainGroup || field.type === '折叠') return true
  const content = keepsContent(field) ? ownContent(field) : values[field.title]
  return Array.isArray(content) ? content.length > 0 : String(content ?? '').trim() !== ''
}

/** All that the user has put into the fields themselves, for seeing whether it has changed. */
export const ownContents = (fields: FormField[]): unknown[] =>
  [...everyField(fields)].map((field) => {
    if (field.type === '输入框') return field.arr1
    return field.type === '分组' ? field.option : ownContent(field)
  })
