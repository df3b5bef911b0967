import {
  isControl,
  type ApprovalControl,
  type ControlSettings,
  type ControlType,
  type ControlValue,
} from '../../../src/service/types/approvalControl'
import { checkLength } from '../../core/lengths'
import { refuse } from '../../core/reply'
import { moneyInWords } from './moneyInWords'

type Row = Record<string, unknown>

const isRow = (value: unknown): value is Row =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
const textIn = (value: unknown) => (isPlain(value) ? String(value) : '')
const isPlain = (value: unknown) => typeof value === 'string' || typeof value === 'number'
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

const BROKEN = '表单内容有误，请重新编辑'

/** More than anybody designs or fills in; what shows them all grows with them. */
export const MOST_CONTROLS = 200
const MOST_ROWS = 500

/** The controls of a template as they were sent, in a form that every page can show. */
export function controlsIn(list: unknown): ApprovalControl[] {
  if (!Array.isArray(list)) refuse(BROKEN)
  if (list.length > MOST_CONTROLS) refuse(`一个表单最多${MOST_CONTROLS}个控件`)
  return list.map((sent: unknown) => {
    if (!isRow(sent) || !isKind(sent.type)) refuse(BROKEN)
    const { name, type, ext_id, content } = sent
    const [settings] = Array.isArray(content) ? content.filter(isRow) : []
    return { name: textIn(name), type, ext_id: Number(ext_id) || 0, content: [settingsIn(settings ?? {})] }
  })
}

function settingsIn({
  hint,
  is_required,
  is_print,
  select_type,
  option,
  is_summation,
  formula,
  childs,
}: Row) {
  const settings: ControlSettings = {
    hint: textIn(hint),
    is_required: Number(is_required) ? 1 : 0,
    is_print: Number(is_print) ? 1 : 0,
  }
  if (isPlain(select_type)) settings.select_type = select_type as ControlSettings['select_type']
  if (Array.isArray(option)) {
    settings.option = option.filter((entry) => isPlain(entry) || isRow(entry)) as ControlSettings['option']
  }
  if (isPlain(is_summation)) settings.is_summation = Number(is_summation) ? 1 : 0
  if (isPlain(formula)) settings.formula = String(formula)
  if (childs) settings.childs = controlsIn(childs)
  return settings
}

/**
 * The controls of a template with the values that were sent for them. What was sent for another control is refused: the
 * template has been changed since, and it would be lost without a word.
 */
export function filledControls(
  template: ApprovalControl[],
  list: unknown,
  count = startCounting(),
): ApprovalControl[] {
  if (!Array.isArray(list) || list.length > MOST_CONTROLS) refuse(BROKEN)
  const sent = list.filter(isRow)
  // Another control can have got the number of one that was deleted.
  const isSame = (control: ApprovalControl) => (row: Row) =>
    row.type === control.type &&
    Number(row.ext_id) === control.ext_id &&
    (!row.name || row.name === control.name)
  const isKnown = (row: Row) => template.some((control) => isSame(control)(row))
  if (sent.some((row) => hasValue(row) && !isKnown(row))) refuse(TEMPLATE_CHANGED)
  return template.map((control) => fill(control, sent.find(isSame(control)), count))
}

export const TEMPLATE_CHANGED = '模板已变化，请核对表单后重新提交'

/** Whether something was filled in, also in the rows of a detail. */
const hasValue = ({ value, content }: Row): boolean =>
  (Array.isArray(value) ? value.length > 0 : isPlain(value) && value !== '') ||
  rowsIn(content).some(({ childs }) => rowsIn(childs).some(hasValue))

const rowsIn = (list: unknown) => (Array.isArray(list) ? list.filter(isRow) : [])

/** Refuses an application that grows too long: each row of a detail holds the texts of its controls again. */
function startCounting() {
  let length = 0
  return (part: object) => checkLength((length += JSON.stringify(part).length))
}

function fill(
  control: ApprovalControl,
  { value, content }: Row = {},
  count: ReturnType<typeof startCounting>,
): ApprovalControl {
  if (isControl(control, 'detail')) {
    const rows = rowsIn(content)
    if (rows.length > MOST_ROWS) refuse(`${control.name}最多${MOST_ROWS}行`)
    const { childs = [], ...settings } = control.content[0]!
    const filled = (row: Row) => {
      count(settings)
      return { ...settings, childs: filledControls(childs, row.childs ?? [], count) }
    }
    return { ...control, content: rows.map(filled) }
  }
  const filled = kinds[control.type](value) ? { ...control, value: value as ControlValue } : control
  count(filled)
  const the_money = control.type === 'money' && moneyInWords(filled.value)
  return the_money ? { ...filled, the_money } : filled
}

/** All controls with those in the rows of details. */
export const allControls = (controls: ApprovalControl[]): ApprovalControl[] =>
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
