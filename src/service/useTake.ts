import { succeeded, type Reply } from './reply'
import { useNewest } from './useNewest'

/**
 * For a page that shows many values, each from an operation of its own: every answer is taken as it comes, but none over a
 * newer one to the same operation. What is refused or lost leaves what is shown.
 *
 *     const take = useTake()
 *     take($api.getReportCount, [ids], ({ count }) => (day.reports = count))
 */
export function useTake() {
  const newest = useNewest()

  return async function take<Sent extends unknown[], Data>(
    operation: (...params: Sent) => Promise<Reply<Data>>,
    params: Sent,
    taken: (data: Data) => unknown,
  ) {
    const reply = await newest(() => operation(...params), operation)
    if (reply && succeeded(reply)) taken(reply.data)
  }
}
