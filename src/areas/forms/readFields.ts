import type { FieldOf, FieldType, FormField, FormRow } from '@/service/types/formField'
import type { UploadItem } from '@/service/types/uploadItem'

/** The title of a field or its fixed id; a list matches with any of its entries. */
type FieldName = string | string[]

/** Gives the text of a field. `ifEmpty` stands for an empty field, not for one that the record lacks. */
export interface FieldReader {
  (name: FieldName, ifEmpty?: string): string
  /** The field itself, for what it holds beside its text. */
  find: <Type extends FieldType>(name: FieldName) => FieldOf<Type> | undefined
  /** All of them, where several share a title. */
  fields: FormField[]
}

/** Reads the fields of a record, given as JSON text by lists. Of several that match the last one counts. */
export function readFields(source: FormField[] | string = []): FieldReader {
  const fields = typeof source === 'string' ? parseFields(source) : source

  function find(name: FieldName) {
    const names = [name].flat()
    return fields.findLast(({ title, id }) => names.includes(title) || names.includes(id))
  }

  function read(name: FieldName, ifEmpty = '') {
    const field = find(name)
    return field ? textOf(field.value) || ifEmpty : ''
  }

  return Object.assign(read, { find, fields }) as FieldReader
}

/** The attachments of a record. In some books their field is known by a fixed id as well. */
export function filesIn(field: FieldReader): UploadItem[] {
  const files = field.find<'分组'>(['附件', '1710815999370'])?.value
  return Array.isArray(files) ? (files as UploadItem[]) : []
}

/** The rows of a group that repeats. */
export function rowsIn(field: FieldReader, title: string): FormRow[] {
  const rows = field.find<'分组'>(title)?.value
  return Array.isArray(rows) ? (rows as FormRow[]) : []
}

/** The field that holds the links to other records. */
export const linksIn = (field: FieldReader) => field.find<'添加数据源'>(['关联表单', '1710832863441'])

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

function parseFields(text: string): FormField[] {
  try {
    const fields: unknown = JSON.parse(text)
    return Array.isArray(fields) ? (fields as FormField[]) : []
  } catch {
    return []
  }
}
