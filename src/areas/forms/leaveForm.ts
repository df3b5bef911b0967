import type { SavedColumns, TitleRules } from './titles'
import { back, openPages, replace } from '@/platform/pageStack'
import { returnTo } from '@/platform/returnTo'
import { sameId, type Id } from '@/service/reply'

/** Shows what was saved in the form's place, or goes back to where the form was opened. */
export function leaveForm({ next, back: pages }: TitleRules, id: Id, columns: SavedColumns, isCopy: boolean) {
  // A copy is offered on the page of its original, which isn't the one to return to.
  if (isCopy) return back(2)
  if (pages || !next) return back(pages)
  const { route, query } = typeof next === 'string' ? { route: next, query: { id } } : next({ id, columns })
  // A list is open once at most.
  if (!('id' in query)) return returnTo(route, query)
  const opener = openPages.at(-2)
  const isOpenBelow = opener?.route === route && sameId(opener.query.id, query.id)
  if (isOpenBelow) back()
  else replace(route, query)
}
