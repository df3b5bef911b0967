import type {
  ApprovalControl,
  ControlSettings,
  ControlType,
  ControlValue,
} from '../../../src/service/types/approvalControl'
import { refuse } from '../../core/reply'
import { moneyInWords } from './moneyInWords'

type Row = Record<string, unknown>

const isRow = (value: unknown): value is Row =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
const isPlain = (value: unknown) => value === null || typeof value === 'string' || typeof value === 'number'
const isListOf = (isEntry: (entry: unknown) => boolean) => (value: unknown) =>
  Array.isArray(value) && value.every(isEntry)

/** Each kind of control, and the values that it can hold beside none. */
const kinds: Record<ControlType, (value: unknown) => boolean> = {
  text: isPlain,
  mtext: isPlain,
  number: isPlain,
  money: isPlain,
  formula: isPlain,
  date: isPlain,
  datetime: isPlain,
  radio: isPlain,
  select: isListOf(isPlain),
  member: isListOf(isPlain),
  section: isListOf(isPlain),
  attachment: isListOf(isRow),
  apply: isListOf(isRow),
  detail: () => false,
  explain: isPlain,
  phone: isPlain,
}

const isKind = (type: unknown): type is ControlType => typeof type === 'string' && Object.hasOwn(kinds, type)

/** The controls of a template or an application as they were sent, in a form that every page can show. */
export function controlsIn(list: unknown): ApprovalControl[] {
  if (!Array.isArray(list)) refuse('表单内容有误，请重新编辑')
  return list.map((sent: unknown) => {
    if (!isRow(sent) || !isKind(sent.type)) refuse('表单内容有误，请重新编辑')
    const { name, type, ext_id, content, value } = sent
    const rows = Array.isArray(content) ? content.filter(isRow) : []
    const control: ApprovalControl = {
      name: String(name ?? ''),
      type,
      ext_id: Number(ext_id) || 0,
      content: rows.length || type === 'detail' ? rows.map(settingsIn) : [settingsIn({})],
    }
    if (kinds[type](value)) control.value = value as ControlValue
    const the_money = type === 'money' && moneyInWords(value)
    return the_money ? { ...control, the_money } : control
  })
}

function settingsIn({ childs, ...row }: Row): ControlSettings {
  return {
    ...row,
    hint: String(row.hint ?? ''),
    is_required: Number(row.is_required) ? 1 : 0,
    is_print: Number(row.is_print) ? 1 : 0,
    ...(childs ? { childs: controlsIn(childs) } : {}),
  }
}

/** All controls with those in the rows of details. */
const allControls = (controls: ApprovalControl[]): ApprovalControl[] =>
  controls.flatMap((control) => [
    control,
    ...control.content.flatMap(({ childs }) => allControls(childs ?? [])),
  ])

/** What people have written, for the search. */
export const wordsIn = (controls: ApprovalControl[]): string =>
  allControls(controls)
    .map(({ value }) => value)
    .filter((value) => typeof value === 'string' && value)
    .join('\n')
