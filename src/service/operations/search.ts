import type { Id } from '../reply'
import type { InWorkspace, SizedPage } from '../types/place'
import type { SearchResult } from '../types/search'
import { get } from './operation'

/** The search over everything. */
export const search = {
  searchAllDate: get<InWorkspace & SizedPage & { type: Id; keywords: string; check_status: string }, SearchResult>('/api/form/search_all'),
}
