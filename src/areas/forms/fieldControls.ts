/*
 * Chooses the component that draws a field and tells whether a label stands beside it. The two
 * tables divide the field types between them: the second is typed by what the first leaves over,
 * so a type missing from both fails to compile. The lookup goes by type, with one exception made
 * by title.
 */
import type { Component } from 'vue'
import type { FieldType, FormField } from '@/service/types/formField'
import CascadeChoice from './controls/CascadeChoice.vue'
import DateChoice from './controls/DateChoice.vue'
import FieldGroup from './controls/FieldGroup.vue'
import FoldedFields from './controls/FoldedFields.vue'
import LinkedRecords from './controls/LinkedRecords.vue'
import OptionChoice from './controls/OptionChoice.vue'
import PersonInput from './controls/PersonInput.vue'
import PhoneNumbers from './controls/PhoneNumbers.vue'
import PickedRecord from './controls/PickedRecord.vue'
import PictureList from './controls/PictureList.vue'
import RadioChoice from './controls/RadioChoice.vue'
import TaggedFiles from './controls/TaggedFiles.vue'
import TextArea from './controls/TextArea.vue'
import TextInput from './controls/TextInput.vue'
import GroupInfo from './GroupInfo.vue'
import OtherInfo from './OtherInfo.vue'
import QvbankSelect from './QvbankSelect.vue'
import type { TitleRules } from './titleRules'

/** Controls that stand beside the label of their field. */
const labelledControls = {
  输入框: TextInput,
  数字: TextInput,
  文本域: TextArea,
  单选框: RadioChoice,
  下拉框: OptionChoice,
  日期: DateChoice,
  数据源: PickedRecord,
  可填写数据源: PersonInput,
} satisfies Partial<Record<FieldType, Component>>

/** Controls that take the whole width and name themselves. */
const wideControls: Record<Exclude<FieldType, keyof typeof labelledControls>, Component> = {
  动态下拉框: CascadeChoice,
  添加数据源: LinkedRecords,
  网盘文件: QvbankSelect,
  图片: PictureList,
  附件: TaggedFiles,
  分组: FieldGroup,
  折叠: FoldedFields,
  备注: OtherInfo,
  组别: GroupInfo,
}

/**
 * Typed with every field type, so the lookup below needs no fallback.
 */
const controls: Record<FieldType, Component> = { ...labelledControls, ...wideControls }

/**
 * Where the rules allow more numbers, 联系电话 gets the control for phone numbers whatever its type.
 * The label still follows the type: as 输入框 it keeps the label beside it, as 分组 it would have none.
 */
export function controlOf({ type, title }: FormField, { moreNumbers }: TitleRules) {
  const takesNumbers = moreNumbers && title === '联系电话'
  return { control: takesNumbers ? PhoneNumbers : controls[type], isLabelled: type in labelledControls }
}
