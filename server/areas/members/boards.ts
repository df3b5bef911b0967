import type { BoardGroup, BoardItem } from '../../../src/service/types/board'
import type { MemberRecord } from '../../../src/service/types/member'
import type { Database } from '../../core/database'
import { readJson } from '../../core/params'

/** The boards and their parts, in the order by which the app finds them. */
const boards = [
  { name: '收入', parts: ['收入构成图', '收入分类汇总'] },
  { name: '支出', parts: ['支出构成图', '支出分类汇总'] },
  { name: '签证', parts: ['签证份数', '签证金额'] },
  { name: '发票', parts: ['收票数量', '收票金额', '收票明细', '开票数量', '开票金额', '开票明细'] },
]

/** What a member sees, as it was stored; all of it until somebody has changed it. */
export const boardsOf = (stored: string): BoardGroup[] => boardsIn(stored) ?? arranged(() => true)

/** What was sent or stored: only the choices count, by their places. Undefined when it can't be read. */
export function boardsIn(text: string): BoardGroup[] | undefined {
  const sent = readJson(text)
  if (!Array.isArray(sent) || sent.length !== boards.length) return undefined
  const groups = sent as ({ select?: unknown; list?: Partial<BoardItem>[] } | null)[]
  return arranged((group, part) => {
    const chosen = part === undefined ? groups[group] : [groups[group]?.list].flat()[part]
    return chosen?.select === true
  })
}

const arranged = (isShown: (group: number, part?: number) => boolean): BoardGroup[] =>
  boards.map(({ name, parts }, group) => ({
    name,
    select: isShown(group),
    list: parts.map((part, place) => ({ name: part, select: isShown(group, place) })),
  }))

export function withBoards(db: Database, companyId: number, members: MemberRecord[]): MemberRecord[] {
  const stored = new Map(
    db
      .all<{ id: number; boards: string }>(
        'select id, visit_content as boards from company_members where company_id = ?',
        companyId,
      )
      .map(({ id, boards }) => [id, boards]),
  )
  return members.map((member) => ({
    ...member,
    visit_content: boardsOf(stored.get(Number(member.member_id)) ?? ''),
  }))
}
