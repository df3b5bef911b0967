import { computed, reactive, shallowRef } from 'vue'
import { onPageShow } from '@/platform/pageHooks'
import { showToast } from '@/platform/toast'
import { isForbidden, messageOf, succeeded, type ApiReply, type PagedList, type Reply } from '@/service/reply'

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
 * failed asked for again. Rows that the user may no longer see go. Give `view` to a `ListVue`.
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
  const state = reactive({
    page: 0,
    loading: false,
    quiet: false,
    finished: false,
    failed: false,
    refusal: '',
  })
  let turn = 0

  /** Asks for pages and shows their rows behind the kept ones, unless a newer request has taken over. */
  async function load(pages: number[], kept: Row[], quiet = false) {
    const ours = ++turn
    Object.assign(state, { loading: true, quiet })
    try {
      const replies = await Promise.all(pages.map(fetchPage))
      if (ours !== turn) return
      const refused = replies.find((reply) => !succeeded(reply))
      if (refused === undefined) return show(replies.filter(succeeded), pages.at(-1)!, kept)
      state.refusal = messageOf(refused) ?? ''
      if (!quiet) state.failed = true
      if (isForbidden(refused)) {
        rows.value = []
        answer.value = undefined
        Object.assign(state, { page: 0, failed: true })
      }
      if (tellRefusal) showToast(messageOf(refused))
    } finally {
      if (ours === turn) state.loading = false
    }
  }

  function show(replies: ApiReply<Answer>[], page: number, kept: Row[]) {
    const last = replies.at(-1)!.data
    answer.value = last
    rows.value = [...kept, ...replies.flatMap(({ data }) => rowsOf(data))]
    Object.assign(state, { page, finished: isLast(last, page), failed: false })
  }

  async function loadNext() {
    if (!state.loading && !state.finished) await load([state.page + 1], rows.value)
  }

  /** Starts again from page 1, for another search or filter. */
  function reload() {
    Object.assign(state, { page: 0, finished: false, failed: false })
    rows.value = []
    return load([1], [])
  }

  /** Reads the loaded pages again; the rows stay in sight and the user keeps the place in the list. */
  function refresh() {
    const pages = Array.from({ length: state.page }, (_, index) => index + 1)
    return pages.length ? load(pages, [], true) : reload()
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
