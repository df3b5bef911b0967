import type { FormField } from '../../../src/service/types/formField'
import type { Place } from '../../core/access'
import type { Database } from '../../core/database'
import { idsIn } from '../../core/params'
import { refuse } from '../../core/reply'
import { now } from '../../core/time'
import { columns, unset, type Column, type Columns } from './columns'
import { allFields, fieldOf, valueOf } from './fields'

/** What the service does on its own when the record form saves a record of a title. */
interface TitleRule {
  /** Columns that detail pages and the service keep: what the record form sends for them doesn't count. */
  own?: Column[]
  /** Fills the columns that the record form leaves to the service. */
  complete?: (columns: Columns, fields: FormField[]) => void
  /** Refuses what can't stand beside the other records of the book; the id is 0 for a new record. */
  check?: (columns: Columns, book: { db: Database; formId: number; place: Place; id: number }) => void
}

/** Lists offer to sort by number and subject. */
const sortable: TitleRule = {
  complete: (columns, fields) => {
    columns.ext4 = valueOf(fields, '编号')
    columns.ext5 = valueOf(fields, '主题')
  },
}

/** Stands in its list by its latest use; a new one comes first. */
const register: TitleRule = {
  own: ['ext5', 'ext6'],
  complete: (columns) => (columns.ext5 ||= String(now())),
}

export const titleRules: Partial<Record<string, TitleRule>> = {
  // 1 in ext4 is the main contract; all others add to it.
  施工合同: {
    complete: (columns, fields) => {
      columns.ext4 = valueOf(fields, '合同性质') === '主合同' ? '1' : '0'
    },
    check: ({ ext4 }, { db, formId, place, id }) => {
      const other = db.get(
        `select 1 from form_records where company_id = ? and form_id = ? and project_id = ? and ext4 = '1'
           and id <> ? and deleted_at is null`,
        place.company_id,
        formId,
        place.project_id,
        id,
      )
      if (ext4 === '1' && other) refuse('项目已有主合同，请选择补充合同')
    },
  },

  联系单: sortable,
  指令单: sortable,
  验收单: sortable,

  // The cost changes on the detail page alone; the field 编号 carries it along for the list.
  设计变更单: {
    own: ['cost_num'],
    complete: (columns, fields) => {
      sortable.complete?.(columns, fields)
      Object.assign(fieldOf(fields, '编号') ?? {}, { addPrice: columns.cost_num })
    },
  },

  // A sheet that was changed is declared anew: 1 with an amount, else 5, a draft.
  签证单: {
    complete: (columns) => {
      columns.check_status2 = columns.price1 ? '1' : '5'
      columns.price2 = ''
    },
  },

  工程款报审: { own: ['check_status', 'price2', 'ext1', 'ext3'] },

  供应合同: {
    own: ['check_status3', 'ext3', 'ext4'],
    complete: (columns, fields) => {
      columns.ext3 ||= String(now())
      columns.search_find3 = valueOf(fields, '标签')
    },
  },

  供应商库: {
    own: ['check_status'],
    complete: (columns) => {
      columns.ext1 ||= '-1'
      // 2 is the blacklist of the detail page, 1 that of the rating.
      if (columns.check_status !== '2') columns.check_status = columns.check_status2 === '3' ? '1' : '0'
    },
  },

  收支明细: {
    own: ['cite_id'],
    complete: (columns, fields) => {
      const kind = valueOf(fields, '收支类型')
      const category = fields.find(
        (field) => field.title === '所属分类' && field.showwhere === `收支类型|${kind}`,
      )
      if (category?.type === '动态下拉框') {
        const main = category.arr?.find((entry) => String(entry.id) === String(category.value))
        const sub = main?.children?.find((entry) => String(entry.id) === String(category.value1))
        columns.ext1 = String(main?.id ?? '')
        columns.ext2 = String(sub?.id ?? '')
      }
      columns[kind === '收入' ? 'price2' : 'price1'] = ''
    },
  },

  收发票: {
    complete: (columns, fields) => {
      columns.ext6 = valueOf(fields, '发票类型') === '专用发票' ? '2' : '1'
    },
  },
  开发票: { own: ['check_status', 'ext1', 'ext2'] },

  库存: { own: ['ext4'], complete: (columns) => (columns.ext4 ||= '0') },
  '借用/归还': { own: ['check_status'] },
  领用: { own: ['check_status', 'ext6'] },
  余料信息: {
    own: ['check_status', 'check_status2', 'ext4'],
    complete: (columns) => (columns.ext4 ||= '0'),
  },
  修订竣工图: { own: ['check_status', 'check_status2', 'reamrk'] },
  零星机械: register,
  零星人工: register,
}

/** An emptied form never empties these. */
const lasting: Column[] = [
  'check_status',
  'check_status2',
  'check_status3',
  'distinct_val',
  'reamrk',
  'search_find1',
  'search_find2',
  'search_find3',
  'search_find4',
  'search_find5',
]

/** States that a choice decides. Its first one is 0, which the record form sends as nothing. */
const chosen: [state: Column, field: string][] = [
  ['check_status', '类别'],
  ['check_status2', '合同类型'],
]

/** The columns after the record form saved: what was sent, upon what was there. */
export function savedColumns(
  title: string,
  before: Columns,
  sent: Partial<Columns>,
  fields: FormField[],
): Columns {
  const { own = [], complete } = titleRules[title] ?? {}
  const after = Object.fromEntries(columns.map((column) => [column, before[column]])) as Columns
  for (const [state, field] of chosen) if (fieldOf(fields, field) && sent[state] === '') after[state] = '0'
  for (const [column, value] of Object.entries(sent) as [Column, string][]) {
    if (!own.includes(column) && (value !== '' || !lasting.includes(column))) {
      after[column] = value || unset(column)
    }
  }
  complete?.(after, fields)
  return after
}

/** The records that a record refers to, by its column and by its fields. */
export function citedIds(columns: Columns, fields: FormField[]): number[] {
  const lists = [columns.cite_id, ...allFields(fields).map((field) => field.cite_id ?? '')]
  return idsIn(lists.join())
}
