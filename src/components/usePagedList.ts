import { computed, reactive, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { showToast } from '@/platform/toast'
import { succeeded, type PagedList, type Reply } from '@/service/reply'

interface PagedListOptions<Row, Answer> {
  /** What a return to the page does: read again what is loaded (the first show loads page 1), or nothing. */
  onShow?: 'refresh' | 'nothing'
  /** The rows of an answer, where they aren't plainly its `data`. */
  rows?: (answer: Answer) => Row[]
  /** Whether no page follows; by default the answer's `last_page` tells. */
  isLast?: (answer: Answer, page: number) => boolean
  /** Shows the service's message when a page is refused. */
  tellRefusal?: boolean
}

/**
 * Loads a long list page by page: one load at a time, answers of an older search dropped, and a page that
 * failed asked for again. Give `view` to a `ListVue`.
 */
export function usePagedList<Row, Answer = PagedList<Row>>(
  fetchPage: (page: number) => Promise<Reply<Answer>>,
  options: PagedListOptions<Row, Answer> = {},
) {
  const { onShow = 'refresh', tellRefusal = false } = options
  const rowsOf = options.rows ?? ((answer) => (answer as PagedList<Row>).data ?? [])
  const isLast =
    options.isLast ?? ((answer, page) => page >= Number((answer as PagedList<Row>).last_page ?? 1))

  const rows = shallowRef<Row[]>([])
  const answer = shallowRef<Answer>()
  const state = reactive({ page: 0, loading: false, finished: false, failed: false, refreshing: false })
  let turn = 0

  /** Asks for some pages; undefined when a newer request took over or one of them failed. */
  async function ask(pages: number[]): Promise<Answer[] | undefined> {
    const ours = ++turn
    state.loading = true
    const replies = await Promise.all(pages.map(fetchPage))
    if (ours !== turn) return undefined
    state.loading = false
    const refused = replies.find((reply) => !succeeded(reply))
    state.failed = refused !== undefined
    if (refused === undefined) return replies.map((reply) => (reply as { data: Answer }).data)
    if (refused && tellRefusal) showToast(refused.msg)
    return undefined
  }

  function take(answers: Answer[], lastPage: number, kept: Row[]) {
    answer.value = answers.at(-1)
    rows.value = [...kept, ...answers.flatMap(rowsOf)]
    state.page = lastPage
    state.finished = isLast(answers.at(-1)!, lastPage)
  }

  async function loadNext() {
    if (state.loading || state.finished) return
    const page = state.page + 1
    const answers = await ask([page])
    if (answers) take(answers, page, rows.value)
  }

  /** Starts again from page 1, for another search or filter. */
  function reload() {
    turn++
    Object.assign(state, { page: 0, loading: false, finished: false, failed: false })
    rows.value = []
    return loadNext()
  }

  /** Reads the loaded pages again; the rows stay in sight and the user keeps the place in the list. */
  async function refresh() {
    if (!state.page) return reload()
    const pages = Array.from({ length: state.page }, (_, index) => index + 1)
    state.refreshing = true
    const answers = await ask(pages)
    state.refreshing = false
    if (answers) take(answers, pages.length, [])
  }

  if (onShow === 'refresh') onPageShow(refresh)

  const view = computed(() => ({
    data: rows.value,
    model: state.loading && !state.refreshing,
    finished: state.finished,
    failed: state.failed,
    onLoad: loadNext,
  }))

  return { rows, answer, state, view, reload, refresh, loadNext }
}
