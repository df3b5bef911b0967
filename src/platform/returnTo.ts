import { reactive } from 'vue'
import { back, pagesAbove, replace, topPage, type OpenPage } from './pageStack'
import { toQuery, type QueryValues } from './pageQuery'

/** Pages that come in from the left, the side where they lie. */
export const returnedPages = new WeakSet<OpenPage>()

/**
 * Goes back to an open page: all is there as the user left it, with this in its query. One that isn't open takes the
 * place of the current page.
 */
export function returnTo(route: string, query?: QueryValues) {
  const pages = pagesAbove(route)
  if (pages > 0) {
    back(pages)
    Object.assign(reactive(topPage.value!.query), toQuery(query))
  } else {
    replace(route, query)
    returnedPages.add(topPage.value!)
  }
}
