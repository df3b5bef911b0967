import { back, pagesAbove, replace } from './pageStack'
import type { QueryValues } from './pageQuery'

/** Leaves for a page that lies below, if it is open at all, and shows it anew; so the open pages don't pile up. */
export function returnTo(route: string, query?: QueryValues) {
  const pages = pagesAbove(route)
  if (pages > 0) back(pages)
  replace(route, query)
}
