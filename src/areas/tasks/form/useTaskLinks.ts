import { computed, reactive, ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { sameId, succeeded, type Id, type PagedList, type Reply } from '@/service/reply'

/** How a task is linked to a record: 0 form record, 1 notice, 2 work log, 3 album. */
type LinkType = 0 | 1 | 2 | 3

export interface LinkedEntry {
  id: Id
  /** Of a form record: the form to which it belongs. */
  form_id?: Id
  name: string
  /** It is ticked. */
  select: boolean
}

export interface LinkGroup {
  type: LinkType
  title: string
  list: LinkedEntry[]
}

/** What is offered: everything, the records of one application, or one of the other kinds. */
export type LinkFilter = { menu_id: Id } | { title: string } | undefined

const place = () => ({ ...workspaceIds(), page: 1 })
const entriesOf = async <Row extends { id: Id }>(
  asked: Promise<Reply<PagedList<Row>>>,
  nameOf: (row: Row) => string,
) => {
  const reply = await asked
  return succeeded(reply) ? reply.data.data.map((row) => ({ id: row.id, name: nameOf(row) })) : []
}

/** All that isn't a form record comes at once. */
export const otherKinds: {
  type: LinkType
  title: string
  load: () => Promise<{ id: Id; name: string }[]>
}[] = [
  {
    type: 1,
    title: '通知公告',
    load: () => entriesOf($api.getProjectMessageList({ ...place(), pagesize: 1000 }), ({ title }) => title),
  },
  {
    type: 2,
    title: '日志',
    load: () =>
      entriesOf($api.getLogList({ ...place(), pagesize: 10000, is_form: 1 }), ({ content }) => content),
  },
  {
    type: 3,
    title: '随手拍',
    load: () => entriesOf($api.snapshotList({ ...place(), pagesize: 10000 }), ({ title }) => title),
  },
]

/** The ticked entries, each kind of records once. */
function tickedIn(groups: LinkGroup[]): LinkGroup[] {
  const ticked: LinkGroup[] = []
  for (const { type, title, list } of groups) {
    const chosen = list.filter(({ select }) => select)
    const known = ticked.find((group) => group.title === title)
    if (known) known.list.push(...chosen)
    else if (chosen.length) ticked.push({ type, title, list: chosen })
  }
  return ticked
}

/**
 * The records that a new task is about. Ticks belong to the entries on offer, so that another filter begins without any;
 * only `confirm` makes them links. The record from which the task starts is linked whenever it is loaded.
 */
export function useTaskLinks(links: { value: LinkGroup[] }, start: { id?: Id; type?: Id }) {
  const offered = ref<LinkGroup[]>([])
  const state = reactive({ isLoading: false, hasFailed: false })
  let filter: LinkFilter
  let page = 0
  let isFinished = false
  let turn = 0

  const startType = Number(start.type ?? 0)

  function offer(type: LinkType, title: string, entries: Omit<LinkedEntry, 'select'>[]) {
    if (!entries.length) return
    const list = entries.map((entry) => ({
      ...entry,
      select: type === startType && sameId(entry.id, start.id),
    }))
    offered.value.push({ type, title, list })
    const preset = tickedIn([{ type, title, list }])
    if (preset.length) links.value = preset
  }

  async function offerOthers(ours: number, title?: string) {
    await Promise.all(
      otherKinds
        .filter((kind) => !title || kind.title === title)
        .map(async ({ type, title, load }) => {
          const entries = await load()
          if (ours === turn) offer(type, title, entries)
        }),
    )
  }

  async function offerForms(ours: number, menu_id: Id) {
    const target_id = startType === 0 ? start.id : undefined
    const wanted = { ...workspaceIds(), menu_id, page: page + 1, pagesize: 10, target_id }
    const reply = await $api.get_select_list(wanted)
    if (ours !== turn) return
    state.hasFailed = !succeeded(reply)
    if (!succeeded(reply)) return
    page++
    isFinished = page >= Number(reply.data.last_page)
    for (const { name, arrays } of reply.data.data) {
      offer(
        0,
        name,
        arrays.map(({ id, form_id, form_data_title }) => ({ id, form_id, name: form_data_title })),
      )
    }
    if (!filter && page === 1) await offerOthers(ours)
  }

  async function loadMore() {
    if (state.isLoading || isFinished) return
    const ours = turn
    state.isLoading = true
    if (filter && 'title' in filter) {
      isFinished = true
      await offerOthers(ours, filter.title)
    } else {
      await offerForms(ours, filter?.menu_id ?? '')
    }
    if (ours === turn) state.isLoading = false
  }

  function narrow(to?: LinkFilter) {
    turn++
    filter = to
    page = 0
    isFinished = false
    state.isLoading = false
    offered.value = []
    return loadMore()
  }

  const confirm = () => (links.value = tickedIn(offered.value))

  function remove(title: string, { id }: LinkedEntry) {
    const without = (group: LinkGroup) => ({
      ...group,
      list: group.list.filter((entry) => !sameId(entry.id, id)),
    })
    links.value = links.value
      .map((group) => (group.title === title ? without(group) : group))
      .filter(({ list }) => list.length)
    for (const group of offered.value) {
      for (const entry of group.list) if (group.title === title && sameId(entry.id, id)) entry.select = false
    }
  }

  narrow()
  return {
    offered,
    ticked: computed(() => tickedIn(offered.value)),
    state,
    loadMore,
    narrow,
    confirm,
    remove,
  }
}

export type TaskLinks = ReturnType<typeof useTaskLinks>

/** The links as a task sends them. */
export function linkIds(groups: LinkGroup[]) {
  const idsOf = (wanted: LinkType, key: 'id' | 'form_id' = 'id') =>
    groups
      .filter(({ type }) => type === wanted)
      .flatMap(({ list }) => list.map((entry) => entry[key]))
      .join()
  return {
    form_ids: idsOf(0, 'form_id'),
    form_data_id: idsOf(0),
    notice_ids: idsOf(1),
    log_ids: idsOf(2),
    snapshot_ids: idsOf(3),
  }
}
