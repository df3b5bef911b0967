import { checkTypeUrl } from '@/app/navigation/recordTypes'
import type { SavedRecord } from './formTitle'
import { titleRules } from './titleRules'
import { back, openPages, replace } from '@/platform/pageStack'
import { returnTo } from '@/platform/returnTo'
import { sameId } from '@/service/reply'

/** The page that shows a saved record; none where the app goes back. */
export function pageAfter(title: string, saved: SavedRecord) {
  const { next, back: pages } = titleRules(title)
  if (pages) return undefined
  if (typeof next === 'function') return next(saved)
  const type = checkTypeUrl(`${title}详情`)
  const route = next ?? type?.appUrl
  return route ? { route, query: { id: saved.id, type: next ? undefined : type?.type } } : undefined
}

/** Shows what was saved in the form's place, or goes back to where the form was opened. */
export function leaveForm(title: string, saved: SavedRecord, isCopy: boolean) {
  // A copy is offered on the page of its original, which isn't the one to return to.
  if (isCopy) return back(2)
  const page = pageAfter(title, saved)
  if (!page) return back(titleRules(title).back)
  const { route, query } = page
  // A list is open once at most.
  if (!('id' in query)) return returnTo(route, query)
  const opener = openPages.at(-2)
  const isOpenBelow = opener?.route === route && sameId(opener.query.id, query.id)
  if (isOpenBelow) back()
  else replace(route, query)
}
