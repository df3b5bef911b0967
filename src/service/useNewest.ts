import { onScopeDispose } from 'vue'
import { currentPlace, rememberUser } from '@/app/session/whoAsks'
import { rememberOrder } from '@/platform/dragging'

/**
 * Asks, and answers with what came only if it still counts: not once the same has been asked again, nor when whoever asked
 * is gone. What was asked in another company or project department, or before the user had moved a row, is asked anew, unless
 * he has signed out meanwhile.
 *
 *     const newest = useNewest()
 *     const reply = await newest(() => $api.getCompanyInfo({ id }))
 *     if (reply === undefined) return
 *
 * `useAnswer`, `usePagedList` and `useTake` stand on it; most pages need only those. Several questions on one page are
 * told apart by a `subject`.
 */
export function useNewest() {
  const turns = new Map<unknown, number>()
  let isGone = false
  onScopeDispose(() => (isGone = true), true)

  return async function newest<Reply>(
    ask: () => Promise<Reply>,
    subject?: unknown,
  ): Promise<Reply | undefined> {
    const ours = (turns.get(subject) ?? 0) + 1
    turns.set(subject, ours)
    for (;;) {
      const place = currentPlace()
      const isHisStill = rememberUser()
      const hasMoved = rememberOrder()
      const reply = await ask()
      const isOutdated = (await hasMoved()) || place !== currentPlace()
      if (isGone || turns.get(subject) !== ours) return undefined
      if (!isOutdated || !isHisStill()) return reply
    }
  }
}
