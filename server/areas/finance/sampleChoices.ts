/*
 * Writes the sample entries of the drop-downs to form_choices and hands them to the sample forms
 * as trees of two levels. Forms get them through choicesOf and turn one into a field's value with
 * chosen.
 */
import type { CascadeEntry } from '../../../src/service/types/formField'
import { nextId } from '../../core/ids'
import { nth, whole, type RecordWriter } from '../../sample/writer'

/**
 * The outer keys are stored as the kind and also make up the type Kind. An empty list is an entry
 * with nothing below it.
 */
const choices = {
  income: { 工程款: ['进度款', '预付款', '结算款'], 其他收入: ['废料处理', '罚款收入'] },
  expense: {
    材料费: ['钢筋', '混凝土', '辅材'],
    人工费: ['班组工资', '零星用工'],
    机械费: ['租赁', '油料'],
    管理费: [],
  },
  account: { '工行基本户 0001': [], 农民工工资专户: [], 备用金: [] },
  issuer: { 青禾建设工程有限公司: [] },
  recipient: { 滨江城建开发有限公司: [], 滨江物业服务有限公司: [] },
}

type Kind = keyof typeof choices

/** What the drop-downs of the project department's money offer. */
function addChoices({ db, projectId }: RecordWriter): Record<Kind, CascadeEntry[]> {
  const add = (kind: string, title: string, p_id: number): CascadeEntry => {
    const id = nextId(db)
    db.run(
      'insert into form_choices (id, project_id, kind, p_id, title) values (?, ?, ?, ?, ?)',
      id,
      projectId,
      kind,
      p_id,
      title,
    )
    return { id, title, children: [] }
  }
  const entries = Object.entries(choices).map(([kind, titles]) => [
    kind,
    Object.entries<string[]>(titles).map(([title, below]) => {
      // The main entry is written first, with p_id 0, because those below it store its id as
      // theirs.
      const entry = add(kind, title, 0)
      return { ...entry, children: below.map((name) => add(kind, name, Number(entry.id))) }
    }),
  ])
  return Object.fromEntries(entries) as Record<Kind, CascadeEntry[]>
}

/** A chosen entry, stored by its ids. */
export const chosen = (arr: CascadeEntry[], number: number, sub = number) => {
  const entry = nth(arr, number)
  // An entry without children, such as 管理费, leaves the second value empty.
  const below = entry.children?.length ? String(nth(entry.children, sub).id) : ''
  return whole({ value: String(entry.id), value1: below, arr, arr1: entry.children })
}

/**
 * Remembered per writer, so that several forms of one project share the same rows and ids instead
 * of adding the entries again.
 */
const written = new WeakMap<RecordWriter, Record<Kind, CascadeEntry[]>>()

/** What the drop-downs offer, written when the first form needs it. */
export function choicesOf(writer: RecordWriter): Record<Kind, CascadeEntry[]> {
  const known = written.get(writer) ?? addChoices(writer)
  written.set(writer, known)
  return known
}
