import type { TitleRules } from './titles'
import type { SavedRecord } from './titles/titleRules'
import { back, openPages, replace } from '@/platform/pageStack'
import { returnTo } from '@/platform/returnTo'
import { sameId } from '@/service/reply'

/** Shows what was saved in the form's place, or goes back to where the form was opened. */
export function leaveForm({ next, back: pages }: TitleRules, saved: SavedRecord, isCopy: boolean) {
  // A copy is offered on the page of its original, which isn't the one to return to.
  if (isCopy) return back(2)
  const page = typeof next === 'string' ? { route: next, query: { id: saved.id } } : next?.(saved)
  if (pages || !page) return back(pages)
  const { route, query } = page
  // A list is open once at most.
  if (!('id' in query)) return returnTo(route, query)
  const opener = openPages.at(-2)
  const isOpenBelow = opener?.route === route && sameId(opener.query.id, query.id)
  if (isOpenBelow) back()
  else replace(route, query)
}
