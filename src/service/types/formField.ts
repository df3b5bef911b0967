import type { Id } from '../reply'
import type { LinkedFormGroup } from './linkedForms'
import type { UploadItem } from './uploadItem'

/** Templates and stored records write "是" or "否"; a form that has read them, true or false. */
type Flag = '是' | '否' | boolean

export interface FieldOption {
  label: string
  /** The label, when it is missing. */
  value?: string
  id?: Id
  disabled?: boolean
}

/** An account, or a category with its subcategories. */
export interface CascadeEntry {
  id: Id
  title: string
  children?: CascadeEntry[]
}

/** A title with its content, such as "保修期" and "两年". */
export interface EntryPair {
  value1: string
  value2: string
}

export interface SupplierGroup {
  id: Id
  group_name: string
  /** The number of suppliers in the group. */
  count: number
  value?: string
  badge?: { value: number }
}

/** A file of the drive, as the drive lists it. */
export interface DriveFile {
  id: Id
  name: string
  [property: string]: unknown
}

/** A tag with the files under it. */
export interface TaggedFiles {
  name: string
  fileList: { url: string; name: string; type: string }[]
}

/** One row of a group that repeats: values by the titles of its fields, and what a pick left with the row. */
export type FormRow = Record<string, unknown>

interface FieldBase {
  /** 13 digits; the same for good, because pages find fields by it. */
  id: string
  /** The label, and the name of the stored value: where it changes, read both, `field(['负责人', '经办人'])`. */
  title: string
  required?: Flag
  /** "否" keeps the field out of the quick-add popup. */
  screate?: Flag
  /** Shown only while this radio of the same form has this value: "收支类型|收入". */
  showwhere?: string
  /** The column of the record that takes the value on quick add. */
  search_find?: `search_find${1 | 2 | 3 | 4 | 5}`
  placeholder?: string
  label?: string
  prop?: string
  disabled?: boolean
  readingOnly?: boolean
  /** The records that this field refers to, joined by commas. */
  cite_id?: string
  check_status?: number | string
  check_status2?: number | string
}

interface TextField extends FieldBase {
  value?: string
  /** The label of the first one is the unit after the input. */
  option?: FieldOption[]
  maxLength?: number
  minLength?: number
  inputWay?: string
  clearable?: boolean
  /** On 联系电话: further numbers, one list for each row of contacts. */
  arr1?: { value: string }[][]
  /** On 编号 of 设计变更单: the change of cost. */
  addPrice?: string
  /** On 编号 of 签证单: what was said about the status. */
  explain?: string
  declare_price?: string
}

interface ChoiceField extends FieldBase {
  value?: string
  option: FieldOption[]
}

interface DateField extends FieldBase {
  /** "YYYY-MM-DD" */
  value?: string
  /** On 结束日期: the days since 开始日期, both counted. */
  visaDateNum?: number
}

interface PickedField extends FieldBase {
  value?: string
  /** What the picked material, labour feature or contract left here. */
  type_value?: number | string
  form_id?: Id
  form_unit?: string
  form_size?: string
  form_model?: string
  purchaseObj?: unknown
  option?: FieldOption[]
}

interface CascadeField extends FieldBase {
  /** While the form is open the titles of the chosen entries; stored as their ids. */
  value?: string
  value1?: string
  /** The label of the first one is the path that lists the entries. */
  option: FieldOption[]
  arr?: CascadeEntry[]
  arr1?: CascadeEntry[]
}

interface LinksField extends FieldBase {
  /** The ids of the linked records, joined by commas. */
  value?: string
  list?: LinkedFormGroup[]
}

interface DriveField extends FieldBase {
  value?: string
  arr?: DriveFile[]
}

interface PicturesField extends FieldBase {
  value?: { url: string }[]
}

interface TaggedFilesField extends FieldBase {
  value?: TaggedFiles[]
}

interface GroupField extends FieldBase {
  arr: FormField[]
  /** The rows of a group that repeats; the files of the one titled 附件. */
  value?: FormRow[] | UploadItem[] | ''
  /** The group repeats. */
  copy?: Flag
  /** The text of the button that adds a row. */
  addText?: string
  /** The entries of 其他信息 and 保障内容及保额. */
  option?: EntryPair[]
}

interface FoldField extends FieldBase {
  arr?: FormField[]
  /** "1" while it is open. */
  value?: '' | '1'
}

interface LinesField extends FieldBase {
  value?: string
  option?: { value: string }[]
}

interface SupplierGroupsField extends FieldBase {
  value?: string
  option?: SupplierGroup[]
}

interface FieldShapes {
  输入框: TextField
  数字: TextField
  文本域: TextField
  单选框: ChoiceField
  下拉框: ChoiceField
  日期: DateField
  数据源: PickedField
  可填写数据源: TextField
  动态下拉框: CascadeField
  添加数据源: LinksField
  网盘文件: DriveField
  图片: PicturesField
  附件: TaggedFilesField
  分组: GroupField
  折叠: FoldField
  备注: LinesField
  组别: SupplierGroupsField
}

export type FieldType = keyof FieldShapes

/** A field of one type: FieldOf<'日期'>. */
export type FieldOf<Type extends FieldType> = FieldShapes[Type] & { type: Type }

/** One field of a template, or of a record with its value. */
export type FormField = { [Type in FieldType]: FieldOf<Type> }[FieldType]

/** The fields of a form title; records are saved under its id. */
export interface FormTemplate {
  id: Id
  title?: string
  object: FormField[]
}
