import { approvalStates } from '../../../../src/service/approvalStates'
import { isControl, type ApprovalControl } from '../../../../src/service/types/approvalControl'
import { shownNumber } from '../../../../src/service/arithmetic'
import type { Database } from '../../../core/database'
import { showTime } from '../../../core/time'
import type { ListedApplication } from './list'
import { namesFor, type NamesIn } from './names'
import type { Cell } from './spreadsheet'

const heads = ['审批编号', '申请人', '提交时间', '来源', '审批状态']

/** A heading, then a row for each application, with a column for each control that any of them has. */
export async function sheetOf(
  db: Database,
  parts: AsyncIterable<ListedApplication[]> | ListedApplication[][],
): Promise<Iterable<Cell[]>> {
  const lines: { head: Cell[]; cells: Map<string, Cell> }[] = []
  const columns = new Set<string>()
  for await (const part of parts) {
    const filled = part.map(({ label_list }) => JSON.parse(label_list) as ApprovalControl[])
    const names = namesFor(db, part[0]?.company_id ?? 0, filled.flat())
    part.forEach((row, place) => {
      const cells = cellsOf(filled[place]!, names)
      for (const column of cells.keys()) columns.add(column)
      lines.push({ head: headOf(row), cells })
    })
  }
  return (function* () {
    yield [...heads, ...columns]
    for (const { head, cells } of lines) yield [...head, ...[...columns].map((column) => cells.get(column))]
  })()
}

const headOf = ({ code, username, created_at, project_name, status }: ListedApplication): Cell[] => [
  code,
  username,
  showTime(created_at),
  project_name || '企业总部',
  approvalStates[status],
]

const MOST_DIGITS = 15
/** No spreadsheet takes more in one cell. */
const LONGEST_CELL = 32_767

/** By the heads of their columns: controls of one name are numbered. */
function cellsOf(controls: ApprovalControl[], names: NamesIn): Map<string, Cell> {
  const cells = new Map<string, Cell>()
  const counts = new Map<string, number>()
  for (const control of controls) {
    let count = counts.get(control.name) ?? 0
    const head = () => (count > 1 ? `${control.name}(${count})` : control.name)
    do count++
    while (cells.has(head()))
    counts.set(control.name, count)
    const cell = cellOf(control, names)
    cells.set(head(), typeof cell === 'string' ? cell.slice(0, LONGEST_CELL) : cell)
  }
  return cells
}

function cellOf(control: ApprovalControl, names: NamesIn): Cell {
  const { type, value } = control
  if (isControl(control, 'detail')) {
    // Spreadsheets show one line of a cell.
    return control.content
      .map(({ childs = [] }) =>
        childs.map((child) => `${child.name}：${cellOf(child, names) ?? ''}`).join('，'),
      )
      .join('；')
  }
  if (Array.isArray(value)) {
    // What was stored before may hold anything.
    const texts = names(control) ?? value.map((entry) => String(Object(entry).name ?? entry ?? ''))
    return texts.filter(Boolean).join('、')
  }
  const isFigure = type === 'money' || type === 'formula' || (type === 'number' && !isCode(value))
  return (isFigure ? figureIn(value) : undefined) ?? value ?? undefined
}

/** The number of an invoice or an account: a spreadsheet would drop its first zeros, or show only its first digits. */
const isCode = (value: unknown) => /^(0\d{4,}|\d{12,})$/.test(String(value).trim())

/** What was typed as a number, unless a spreadsheet would round it. */
function figureIn(value: unknown): number | undefined {
  const text = String(value).trim()
  const isExact = /^[+-]?(\d+\.?\d*|\.\d+)$/.test(text) && text.replace(/\D/g, '').length <= MOST_DIGITS
  return typeof value === 'number' || isExact ? shownNumber(Number(text)) : undefined
}
