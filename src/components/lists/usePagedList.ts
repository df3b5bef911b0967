import { computed, reactive, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { showToast } from '@/platform/toast'
import { isForbidden, messageOf, succeeded, type PagedList, type Reply } from '@/service/reply'
import { useNewest } from '@/service/useNewest'

interface PagedListOptions<Row, Answer> {
  /** What a return to the page does: read again what is loaded (the first show loads page 1), or nothing. */
  onShow?: 'refresh' | 'nothing'
  /** The rows of an answer, where they aren't plainly its `data`. */
  rows?: (answer: Answer) => Row[]
  /** By what a row is known: its `id`, where it has one. */
  idOf?: (row: Row) => unknown
  /** How many rows there are on all pages; by default the answer's `total` tells. */
  total?: (answer: Answer) => unknown
  /** Whether no page follows; by default the answer's `last_page` tells. */
  isLast?: (answer: Answer, page: number) => boolean
  /** Shows the service's message when a page is refused. */
  tellRefusal?: boolean
}

/**
 * Loads a long list page by page: one load at a time, overtaken answers dropped, and a page that failed asked for again.
 * Rows are known by their id, so that none comes twice or is left out when others add or delete some meanwhile, and those
 * that the user has moved stay where he put them. Rows that he may no longer see go. Give `view` to a `ListVue`.
 *
 *     const { view, reload } = usePagedList<ReportRow>((page) => $api.getReportList({ ...place, page }))
 *
 * Without the type of the rows they are `unknown`.
 */
export function usePagedList<Row, Answer = PagedList<Row>>(
  fetchPage: (page: number) => Promise<Reply<Answer>>,
  options: PagedListOptions<Row, Answer> = {},
) {
  const { onShow = 'refresh', tellRefusal = false } = options
  const rowsOf = options.rows ?? ((answer) => (answer as PagedList<Row>).data ?? [])
  const idOf = options.idOf ?? ((row) => (row as { id?: unknown }).id)
  const totalOf = options.total ?? ((answer) => (answer as PagedList<Row>).total)
  const isLast =
    options.isLast ?? ((answer, page) => page >= Number((answer as PagedList<Row>).last_page ?? 1))

  const rows = shallowRef<Row[]>([])
  const answer = shallowRef<Answer>()
  const state = reactive({
    page: 0,
    loading: false,
    quiet: false,
    finished: false,
    failed: false,
    refusal: '',
  })
  const newest = useNewest()

  /** Asks for pages up to this one. Their rows follow those on show, or take their place. */
  async function load(from: number, to: number, how: { follows?: boolean; quiet?: boolean } = {}) {
    const { follows = false, quiet = false } = how
    Object.assign(state, { loading: true, quiet })
    const pages = Array.from({ length: to - from + 1 }, (_, index) => from + index)
    const ask = () => newest(() => Promise.all(pages.map(fetchPage)))
    let replies = await ask()
    // What is on show would look as if the save before had failed.
    if (quiet && replies?.includes(false)) replies = await ask()
    if (!replies) return
    const refused = replies.find((reply) => !succeeded(reply))
    if (refused === undefined) {
      const answers = replies.filter(succeeded).map(({ data }) => data)
      const found = answers.map(rowsOf)
      if (follows && from > 1 && hasMissed(answers.at(-1)!, found.flat())) return load(1, to, how)
      show(answers.at(-1)!, to, found.reduce(added, follows ? rows.value : []))
    } else refuse(refused, quiet)
    state.loading = false
  }

  /** Whether rows have gone to pages read before: more of this one have come again than others have been added. */
  function hasMissed(latest: Answer, page: Row[]) {
    const again = rows.value.length + page.length - added(rows.value, page).length
    return again > Number(totalOf(latest)) - Number(answer.value && totalOf(answer.value))
  }

  function show(latest: Answer, page: number, all: Row[]) {
    answer.value = latest
    rows.value = all
    Object.assign(state, { page, finished: isLast(latest, page), failed: false })
  }

  /** The rows of a further page without those that are there already; rows without an id are all new. */
  function added(present: Row[], page: Row[]): Row[] {
    const known = new Set(present.map((row) => String(idOf(row) ?? '')))
    return [...present, ...page.filter((row) => !known.has(String(idOf(row) ?? '')) || !idOf(row))]
  }

  function refuse(refused: Reply, quiet: boolean) {
    state.refusal = messageOf(refused) ?? ''
    if (!quiet) state.failed = true
    if (isForbidden(refused)) {
      rows.value = []
      Object.assign(state, { page: 0, failed: true })
    }
    // What was said of other rows, such as their sum, isn't true of those that haven't come.
    if (state.failed && !rows.value.length) answer.value = undefined
    if (tellRefusal) showToast(messageOf(refused))
  }

  async function loadNext() {
    if (!state.loading && !state.finished) await load(state.page + 1, state.page + 1, { follows: true })
  }

  /** Starts again from page 1, for another search or filter. */
  function reload() {
    Object.assign(state, { page: 0, finished: false, failed: false })
    rows.value = []
    return load(1, 1)
  }

  /** Reads the loaded pages again; the rows stay in sight and the user keeps the place in the list. */
  function refresh() {
    return state.page ? load(1, state.page, { quiet: true }) : reload()
  }

  if (onShow === 'refresh') onPageShow(refresh)

  const view = computed(() => ({
    data: rows.value,
    model: state.loading && !state.quiet,
    finished: state.finished,
    failed: state.failed,
    refusal: state.refusal,
    onLoad: loadNext,
  }))

  return { rows, answer, view, reload, refresh }
}
