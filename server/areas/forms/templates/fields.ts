/**
 * The fields of which templates are made.
 *
 * The title of a field is its label, the name of its stored value, and what rules find it by. Another label hides the values
 * of all stored records, unless what reads them takes both: `field(['负责人', '经办人'])`.
 *
 * In `src/areas/forms`, the title also decides:
 * - what stands above the field: `sections.ts`
 * - on which page a `picked` one is chosen, and what that fills in: `openPicker.ts`, `handBack.ts`
 * - its keyboard, and some controls: `keyboards.ts`, `fieldControls.ts`
 * - what it writes beside its value, in forms of any title: `record/fieldColumns.ts`
 */
import type { ChoiceSource } from '../../../../src/service/choiceSources'
import type { FieldOf, FieldOption, FieldType, FormField } from '../../../../src/service/types/formField'

/** A field as templates write it; it gets its id from its place, unless the app finds it by a fixed one. */
export type Draft<Type extends FieldType = FieldType> = Omit<FieldOf<Type>, 'id'> & { id?: string }

type More<Type extends FieldType> = Partial<Omit<Draft<Type>, 'type' | 'title' | 'option' | 'arr'>> & {
  unit?: string
}

export const must = { required: '是' } as const
/** Not asked for when a record is added in passing. */
export const later = { screate: '否' } as const
/** Shown only while a radio of the same form has this value. */
export const when = (radio: string, value: string) => ({ showwhere: `${radio}|${value}` })

const labels = (...texts: string[]): FieldOption[] => texts.map((text) => ({ label: text, value: text }))

function typed<Type extends '输入框' | '数字' | '文本域' | '日期' | '数据源' | '可填写数据源'>(type: Type) {
  return (title: string, { unit, ...more }: More<Type> = {}) =>
    ({ type, title, value: '', option: unit ? labels(unit) : [], ...more }) as unknown as Draft
}

export const text = typed('输入框')
export const number = typed('数字')
export const area = typed('文本域')
export const date = typed('日期')
/** Chosen on a picker page, which the title of the field decides. */
export const picked = typed('数据源')
/** The name of a member, or whatever is typed. */
export const person = typed('可填写数据源')
export const money = (title: string, more: More<'数字'> = {}) => number(title, { unit: '元', ...more })

/** Starts with its first choice. */
export const radio = (title: string, choices: string[], more: More<'单选框'> = {}): Draft<'单选框'> => ({
  type: '单选框',
  title,
  value: choices[0],
  option: labels(...choices),
  ...more,
})

/** A choice with subcategories, which the service lists under the given path. */
export const cascade = (
  title: string,
  path: ChoiceSource,
  more: More<'动态下拉框'> = {},
): Draft<'动态下拉框'> => ({
  type: '动态下拉框',
  title,
  value: '',
  value1: '',
  option: labels(path),
  arr: [],
  arr1: [],
  ...more,
})

export const links = (title = '关联表单', more: More<'添加数据源'> = {}): Draft<'添加数据源'> => ({
  type: '添加数据源',
  title,
  value: '',
  cite_id: '',
  list: [],
  ...more,
})

export const driveFiles = (title: string): Draft<'网盘文件'> => ({
  type: '网盘文件',
  title,
  value: '',
  arr: [],
})

export const lines = (title: string, more: More<'备注'> = {}): Draft<'备注'> => ({
  type: '备注',
  title,
  value: '',
  option: [],
  ...more,
})

export const supplierGroups = (title: string, more: More<'组别'> = {}): Draft<'组别'> => ({
  type: '组别',
  title,
  value: '',
  option: [],
  ...more,
})

export const group = (title: string, arr: Draft[], more: More<'分组'> = {}): Draft<'分组'> => ({
  type: '分组',
  title,
  value: '',
  arr: arr as FormField[],
  ...more,
})

/** A group that repeats, with one empty row to start with. */
export const rows = (title: string, addText: string, arr: Draft[], more: More<'分组'> = {}): Draft<'分组'> =>
  group(title, arr, { copy: '是', addText, ...more })

/** Titles with contents, such as the terms of a contract. */
export const entries = (title: string): Draft<'分组'> => ({ ...group(title, []), option: [] })

export const attachments = (more: More<'分组'> = {}): Draft<'分组'> =>
  group('附件', [], { ...later, ...more })

/** Fields that are folded away until they are wanted: the fold takes over the group that follows it. */
export const folded = (title: string, arr: Draft[]): Draft[] => [
  { type: '折叠', title, value: '', ...later } as Draft<'折叠'>,
  group(title, arr, later),
]
