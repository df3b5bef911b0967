import type { FieldType, FormField } from '../../../src/service/types/formField'
import type { LinkedFormGroup } from '../../../src/service/types/linkedForms'
import { checkEntries } from '../../core/lengths'

type Check = (value: unknown) => boolean
export type Row = Record<string, unknown>

export const isRow = (value: unknown): value is Row => typeof value === 'object' && value !== null

const isText: Check = (value) => !isRow(value)

/** A missing list is an empty one; so is the text that stands there until something is chosen. */
const listOf =
  (isEntry: Check): Check =>
  (list) =>
    list === undefined || list === null || list === '' || isList(list, isEntry)

const isList = (list: unknown, isEntry: Check) =>
  Array.isArray(list) && checkEntries(list).every((entry) => isEntry(entry))

const rows = listOf(isRow)

export const isLinkGroup = (group: unknown): group is LinkedFormGroup =>
  isRow(group) && isText(group.title) && isList(group.list, isRow) && listOf(isText)(group.checked)

const isCategory: Check = (entry) => isRow(entry) && rows(entry.children)

/** What a field of any type may hold, unless its own says otherwise. */
const usual: Record<string, Check> = { value: isText, cite_id: isText, showwhere: isText, option: rows }
const fields = listOf((field) => isField(field))

const shapes: Partial<Record<FieldType, Record<string, Check>>> = {
  输入框: { arr1: listOf(rows) },
  图片: { value: rows },
  附件: { value: rows },
  分组: { value: rows, arr: fields },
  折叠: { arr: fields },
  动态下拉框: { arr: listOf(isCategory), arr1: rows },
  添加数据源: { list: listOf(isLinkGroup) },
  网盘文件: { arr: rows },
}

/**
 * Whether everything that is read again later has its form. A record with another could never be changed or deleted, and
 * would keep whole lists from everybody.
 */
export function isField(field: unknown): field is FormField {
  if (!isRow(field) || typeof field.title !== 'string') return false
  const type = String(field.type ?? '')
  const own = Object.hasOwn(shapes, type) ? shapes[type as FieldType] : {}
  return Object.entries({ ...usual, ...own }).every(([name, fits]) => fits(field[name]))
}
