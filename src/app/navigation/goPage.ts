import type { QueryValues } from '@/platform/pageQuery'
import { open } from '@/platform/pageStack'
import type { PageRoute } from './pageTable'

/** Opens a page on top of the current one. Its query arrives exactly as given, whatever it holds. */
export function goPage(route: PageRoute, query?: QueryValues) {
  open(route, query)
}
