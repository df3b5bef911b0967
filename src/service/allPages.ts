import { succeeded, type Reply, type WholeList } from './reply'

const LARGE_PAGE = 1000

/** A list that comes whole has one page. */
type InPages = WholeList<unknown> & { last_page?: number }

/**
 * All rows of a list that the service gives in pages, for those who choose among them or count on them. What is only read
 * from the top goes page by page: `usePagedList`.
 *
 *     const reply = await allPages((page) => $api.getCMember({ company_id, keyword, ...page }))
 */
export async function allPages<Answer extends InPages>(
  ask: (wanted: { page: number; pagesize: number }) => Promise<Reply<Answer>>,
): Promise<Reply<Answer>> {
  const askFor = (page: number) => ask({ page, pagesize: LARGE_PAGE })
  const first = await askFor(1)
  if (!succeeded(first)) return first
  const others = Array.from(
    { length: Math.max(0, Number(first.data.last_page ?? 1) - 1) },
    (_, index) => index + 2,
  )
  const replies = await Promise.all(others.map(askFor))
  const refused = replies.find((reply) => !succeeded(reply))
  if (refused !== undefined) return refused
  const data = [first, ...replies.filter(succeeded)].flatMap((reply) => reply.data.data)
  return { ...first, data: { ...first.data, data } }
}
