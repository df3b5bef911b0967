import type { Database, Value } from './database'
import type { Params } from './params'

export interface Paged<Row> {
  data: Row[]
  current_page: number
  last_page: number
  total: number
}

interface Query {
  /** The columns, without "select". */
  columns: string
  /** Tables and conditions, without "from". */
  from: string
  /** Never made of text from outside. */
  order: string
  values?: Value[]
}

/** The page that the caller asks for; when it names no page size, one of the usual size, or all rows. */
export function paged<Row>(db: Database, params: Params, query: Query, usualSize = 0): Paged<Row> {
  const { columns, from, order, values = [] } = query
  // What reads ids takes whole numbers from 1 alone.
  const size = params.id('pagesize') || params.id('page_size') || usualSize
  const rows = `select ${columns} from ${from} order by ${order}`
  if (size < 1) {
    const data = db.all<Row>(rows, ...values)
    return { data, current_page: 1, last_page: 1, total: data.length }
  }
  const page = params.id('page') || 1
  const total = db.get<{ total: number }>(`select count(*) as total from ${from}`, ...values)?.total ?? 0
  const offset = (page - 1) * size
  return {
    data: offset < total ? db.all<Row>(`${rows} limit ? offset ?`, ...values, size, offset) : [],
    current_page: page,
    last_page: Math.max(1, Math.ceil(total / size)),
    total,
  }
}

/** The page of rows that are all at hand. */
export function pageOf<Row>(rows: Row[], params: Params): Paged<Row> {
  const size = params.id('pagesize') || params.id('page_size') || rows.length || 1
  const page = params.id('page') || 1
  return {
    data: rows.slice((page - 1) * size, page * size),
    current_page: page,
    last_page: Math.max(1, Math.ceil(rows.length / size)),
    total: rows.length,
  }
}
