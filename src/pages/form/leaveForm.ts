import type { SavedColumns, TitleRules } from '@/components/DiyForm/titles'
import { back, replace } from '@/platform/pageStack'
import type { Id } from '@/service/reply'

/** Shows what was saved in the form's place, or goes back to where the form was opened. */
export function leaveForm({ next, back: pages }: TitleRules, id: Id, columns: SavedColumns, isCopy: boolean) {
  // A copy is offered on the page of its original, which isn't the one to return to.
  if (isCopy) return back(2)
  if (pages || !next) return back(pages)
  if (typeof next === 'string') return replace(next, { id })
  const { route, query } = next({ id, columns })
  replace(route, query)
}
