import type { SheetData } from 'write-excel-file/node'
import { isControl, type ApprovalControl } from '../../../../src/service/types/approvalControl'
import type { Database } from '../../../core/database'
import { showTime } from '../../../core/time'
import type { ListedApplication } from './list'

const states: Record<number, string> = { 0: '审批中', 1: '已通过', 2: '已驳回', 6: '已撤销' }
const heads = ['审批编号', '申请人', '提交时间', '来源', '审批状态']

/** One line for each application, with a column for each control that any of them has. */
export function sheetOf(db: Database, applications: ListedApplication[]): SheetData {
  const names = namesIn(db, applications[0]?.company_id ?? 0)
  const lines = applications.map((application) => {
    const controls = JSON.parse(application.label_list) as ApprovalControl[]
    return { application, cells: cellsOf(controls, names) }
  })
  const columns = [...new Set(lines.flatMap(({ cells }) => [...cells.keys()]))]
  return [
    [...heads, ...columns].map((value) => ({ value, fontWeight: 'bold' as const })),
    ...lines.map(({ application: { code, username, created_at, project_name, status }, cells }) => [
      code,
      username,
      showTime(created_at),
      project_name || '企业总部',
      states[status] ?? '',
      ...columns.map((column) => cells.get(column)),
    ]),
  ]
}

interface Names {
  member: Map<string, string>
  section: Map<string, string>
}

function namesIn(db: Database, companyId: number): Names {
  const named = (sql: string) =>
    new Map(db.all<{ id: number; name: string }>(sql, companyId).map(({ id, name }) => [String(id), name]))
  return {
    member: named(
      'select u.id, u.username as name from company_members m join users u on u.id = m.user_id where m.company_id = ?',
    ),
    section: named('select id, name from departments where company_id = ?'),
  }
}

type Cell = string | number | undefined

/** By the heads of their columns: controls of one name are numbered. */
function cellsOf(controls: ApprovalControl[], names: Names): Map<string, Cell> {
  const cells = new Map<string, Cell>()
  for (const control of controls) {
    let head = control.name
    for (let number = 2; cells.has(head); number++) head = `${control.name}(${number})`
    cells.set(head, cellOf(control, names))
  }
  return cells
}

function cellOf(control: ApprovalControl, names: Names): Cell {
  const { type, value } = control
  if (isControl(control, 'detail')) {
    return control.content
      .map(({ childs = [] }) =>
        childs.map((child) => `${child.name}：${cellOf(child, names) ?? ''}`).join('，'),
      )
      .join('\n')
  }
  if (Array.isArray(value)) {
    return value
      .map((entry) => {
        if (typeof entry === 'object') return entry.name
        return type === 'member' || type === 'section' ? names[type].get(String(entry)) : String(entry)
      })
      .join('、')
  }
  const isFigure = type === 'number' || type === 'money' || type === 'formula'
  return isFigure && value && Number.isFinite(Number(value)) ? Number(value) : (value ?? undefined)
}
