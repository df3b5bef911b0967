import type { PageRoute } from '@/app/navigation/pageTable'
import type { FormTitle } from '../forms/formTitle'
import type { FieldReader } from '../forms/readFields'
import type { QueryValues } from '@/platform/pageQuery'
import type { Params } from '@/service/httpClient'
import type { ExtSelectEntry, FormRecord, FormRecordDetails } from '@/service/types/formRecord'
import type { IconName } from '@/components/icons/iconNames'
import type { SortOrder } from '@/components/lists/formSearch.vue'

/** All that a book of records says about itself; `RecordList` and `RecordDetail` do the rest. 联系单 is a plain one. */
export interface RecordBook extends FormTitle {
  /** What the settings of the application show first, where that isn't its own picture. */
  picture?: string
  /** The detail page, where the table of record types has none for the title. */
  page?: PageRoute
  /** "text" searches only; orders are offered beside the search box. */
  search?: 'text' | SortOrder<ExtSelectEntry>[]
  /** Searches with each letter. */
  asTyped?: boolean
  /** Parameters that every request of the list carries. */
  query?: Params
  /** The icons show from the start, until the rights say otherwise. */
  showsIcons?: boolean
  /** How a record looks in the list. */
  card: (field: FieldReader, record: FormRecord) => RecordCardContent
  /** What its own page says at the top; the record is empty until it has come. A page may say all of it by itself. */
  detail?: (field: FieldReader, record: Partial<FormRecordDetails>) => RecordSheetContent
  /** The links on that page: those that the record made, or those of others to it as well. */
  links?: 'made' | 'all'
}

export interface RecordCardContent {
  title?: string
  /** A state or kind, before the title. */
  badge?: RecordBadge
  /** Kinds, counts, and how it stands: at the right of the title. */
  marks?: RecordBadge[]
  /** A description without a label. */
  text?: string
  /** What it belongs to, or what goes with a price. */
  tags?: string[]
  rows: RecordRow[]
  /** What stands out at the right under its caption, or a note in its place. */
  amount?: { caption?: string; text?: string; color?: string; note?: string }
  /** The colour of the card's upper edge. */
  edge?: string
  /** A state that takes the whole upper edge. */
  band?: RecordBadge
  /** What the detail page is told besides the id. */
  query?: QueryValues
}

export interface RecordSheetContent {
  title: string
  badge?: RecordBadge
  /** Stands beside the badge. */
  note?: string
  rows?: RecordRow[]
  blocks?: RecordBlock[]
}

/** A long text or further values; left out while the text is empty and there are no rows to come. */
interface RecordBlock {
  title?: string
  text?: string
  rows?: RecordRow[]
}

export interface RecordBadge {
  text: string
  color: string
}

/** A label with its value. */
export type RecordRow = [label: string, value: string, look?: RowLook]

export interface RowLook {
  color?: string
  /** For sums, and whatever people look for first. */
  large?: boolean
  /** In a list, no more than the first three lines. */
  short?: boolean
  /** Behind the value. */
  icon?: IconName
  badge?: RecordBadge
  /** A number to call, on a detail page. */
  phone?: string
  /** Two such rows stand side by side in a list. */
  half?: boolean
}

export const sum: RowLook = { color: 'var(--danger)', large: true }
const quiet: RowLook = { color: 'var(--text-quiet)' }

/** Keeps the rows that have a value. */
export const filled = (...rows: RecordRow[]) => rows.filter(([, value]) => value)

export const lastChange = (name: string, { updatetime_str }: FormRecord, joint = ', '): RecordRow => [
  '最近更新',
  `${name}${joint}${updatetime_str}`,
  quiet,
]

/** The entries of a field such as 其他信息. */
export const entriesIn = (field: FieldReader, title: string): RecordRow[] =>
  (field.find<'分组'>(title)?.option ?? []).map(({ value1, value2 }) => [value1, value2])

/** One entry of a book's menu of orders. */
export const order = (title: string, field: string, val: 'asc' | 'desc'): SortOrder<ExtSelectEntry> => ({
  id: title,
  title,
  params: { field, type: 'sort', val },
})
