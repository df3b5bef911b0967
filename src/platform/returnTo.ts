import { back, pagesAbove, replace, topPage, type OpenPage } from './pageStack'
import type { QueryValues } from './pageQuery'

/** Pages that come in from the left, the side where they lie. */
export const returnedPages = new WeakSet<OpenPage>()

/** Goes back to a page, which is made anew with this query. One that isn't open takes the place of the current page. */
export function returnTo(route: string, query?: QueryValues) {
  const pages = pagesAbove(route)
  if (pages > 0) back(pages)
  replace(route, query)
  returnedPages.add(topPage.value!)
}
