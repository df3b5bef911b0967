import type { Id } from '../reply'
import type { TemplateEntry } from './approvalTemplate'
import type { AttachmentRef } from './attachmentRef'
import type { UserId } from './personIds'

/** What an applicant fills in, by the kind of control. */
interface ControlValues {
  text: string
  mtext: string
  /** As typed. */
  number: string
  money: string
  /** Null once stored, when it was divided by zero. */
  formula: number | null
  /** YYYY/MM/DD */
  date: string
  /** YYYY/MM/DD HH:MM */
  datetime: string
  radio: string
  /** Choices stand in the order in which they were ticked. */
  select: string[]
  member: UserId[]
  section: Id[]
  attachment: AttachmentRef[]
  apply: LinkedApplication[]
  /** A detail has rows in `content` instead. */
  detail: never
  explain: string
  phone: string
}

export type ControlType = keyof ControlValues

/** Empty text stands for no value. */
export type ControlValue<Type extends ControlType = ControlType> = ControlValues[Type] | ''

/** A control of a template, or, with values, of an application. */
export interface ApprovalControl<Type extends ControlType = ControlType> {
  name: string
  type: Type
  /** Its number in its list: the template's controls, or the children of one detail. */
  ext_id: number
  /** One entry of settings; in a filled detail one for each row. */
  content: ControlSettings<Type>[]
  value?: ControlValue<Type>
  /** A sum of money in words, which the service adds to what was sent. */
  the_money?: string
  /** Of the members or departments in an application, as the service knows them, also of those who have left. */
  names?: string[]
}

export interface ControlSettings<Type extends ControlType = ControlType> {
  /** The placeholder; the text itself of an "explain". */
  hint: string
  is_required: 0 | 1
  is_print: 0 | 1
  /** Members and departments: "1" several, "2" one. Linked applications: 1 all templates, 2 those in `option`. */
  select_type?: '1' | '2' | 1 | 2
  /** The texts to choose from, or the templates whose applications may be linked. */
  option?: (Type extends 'apply' ? TemplateEntry : string)[]
  /** How a detail is printed: 0 in one line, 1 in lines of its own. */
  is_summation?: 0 | 1
  /** Tokens joined by commas. */
  formula?: string
  /** The controls of a detail's row. */
  childs?: ApprovalControl[]
  /** 1 for a row that sums up the others. */
  type?: 1
}

/** An earlier application that this one refers to. */
export interface LinkedApplication {
  /** The applicant's name, "的" and the template's. */
  name: string
  /** The application's `id`, not its `examine_id`. */
  id: Id
  createtime: string
}

export const isControl = <Type extends ControlType>(
  control: ApprovalControl,
  type: Type,
): control is ApprovalControl<Type> => control.type === type
