import type { WantedPage } from '../../src/service/types/place'
import type { Database, Value } from './database'
import type { Call } from './family'
import { Params } from './params'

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

const LARGEST_PAGE = 10_000

/** The page that the caller asks for; when it names no page size, one of the usual size, or all rows up to the most. */
export function paged<Row>(
  db: Database,
  params: Params<keyof WantedPage>,
  query: Query,
  usualSize?: number,
): Paged<Row> {
  const { columns, from, order, values = [] } = query
  const total = db.get<{ total: number }>(`select count(*) as total from ${from}`, ...values)?.total ?? 0
  const { size, page, offset } = pageIn(params, usualSize)
  const rows = `select ${columns} from ${from} order by ${order} limit ? offset ?`
  return {
    data: offset < total ? db.all<Row>(rows, ...values, size, offset) : [],
    current_page: page,
    last_page: Math.max(1, Math.ceil(total / size)),
    total,
  }
}

/** The page of rows that are all at hand. */
export function pageOf<Row>(rows: Row[], params: Params<keyof WantedPage>): Paged<Row> {
  const { size, page, offset } = pageIn(params)
  return {
    data: rows.slice(offset, offset + size),
    current_page: page,
    last_page: Math.max(1, Math.ceil(rows.length / size)),
    total: rows.length,
  }
}

function pageIn(params: Params<keyof WantedPage>, usualSize = LARGEST_PAGE) {
  // What reads ids takes whole numbers from 1 alone.
  const size = Math.min(params.id('pagesize') || params.id('page_size') || usualSize, LARGEST_PAGE)
  const page = params.id('page') || 1
  return { size, page, offset: (page - 1) * size }
}

/** The call as if it had sent nothing: for a list that comes whole, whatever page is named beside it. */
export const withoutParams = (call: Call): Call<string> => ({ ...call, params: new Params() })
