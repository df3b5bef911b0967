import type { Params } from '../httpClient'
import type { SearchResult } from '../types/search'
import { get } from './operation'

/** The search over everything. */
export const search = {
  searchAllDate: get<Params, SearchResult>('/api/form/search_all'),
}
