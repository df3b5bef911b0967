import { computed, reactive, ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { $api } from '@/service/api'
import { sameId, succeeded, type Id } from '@/service/reply'
import { otherKinds, type LinkedEntry, type LinkGroup, type LinkType } from './taskLinks'

/** What is offered: everything, the records of one application, or one of the other kinds. */
export type LinkFilter = { menu_id: Id } | { title: string } | undefined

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
 * only `confirm` makes them links. The record from which the task starts is handed to `begin` once, when it has come, and
 * from then on the links are the user's. What got lost is asked again with `loadMore`.
 */
export function useTaskLinks(
  links: { value: LinkGroup[] },
  start: { id?: Id; type?: Id },
  begin: (links: LinkGroup[]) => void,
) {
  const offered = ref<LinkGroup[]>([])
  const state = reactive({ isLoading: false, hasFailed: false })
  let filter: LinkFilter
  let page = 0
  let areFormsThere = false
  /** Of the other kinds, those that are still to come. */
  let others = otherKinds
  let turn = 0
  let loading: Promise<void> | undefined

  const startType = Number(start.type ?? 0)
  let isStartSought = Boolean(start.id)

  function offer(type: LinkType, title: string, entries: Omit<LinkedEntry, 'select'>[]) {
    if (!entries.length) return
    const isStart = ({ id }: { id: Id }) => type === startType && sameId(id, start.id)
    const known = new Set(
      offered.value
        .filter((group) => group.type === type)
        .flatMap(({ list }) => list.map(({ id }) => String(id))),
    )
    // A group of which all are known is added, too: the list asks for more once there is another one.
    const list = entries
      .filter(({ id }) => !known.has(String(id)))
      .map((entry) => ({ ...entry, select: isStart(entry) }))
    offered.value.push({ type, title, list })
    const found = tickedIn([{ type, title, list }])
    if (!isStartSought || !found.length) return
    isStartSought = false
    begin(found)
  }

  async function offerForms(ours: number, menu_id: Id): Promise<boolean> {
    const target_id = startType === 0 ? start.id : undefined
    const reply = await $api.get_select_list({
      ...workspaceIds(),
      menu_id,
      page: page + 1,
      pagesize: 10,
      target_id,
    })
    if (ours !== turn || !reply) return false
    const { data: groups = [], last_page = 0 } = succeeded(reply) ? reply.data : {}
    page++
    areFormsThere = page >= Number(last_page)
    for (const { name, arrays } of groups) {
      offer(
        0,
        name,
        arrays.map(({ id, form_id, form_data_title }) => ({ id, form_id, name: form_data_title })),
      )
    }
    if (startType === 0 && !menu_id) isStartSought = false
    return true
  }

  async function offerOthers(ours: number): Promise<boolean> {
    const wanted = others
    await Promise.all(
      wanted.map(async (kind) => {
        const entries = await kind.load()
        if (ours !== turn || !entries) return
        others = others.filter((other) => other !== kind)
        offer(kind.type, kind.title, entries)
        if (startType === kind.type) isStartSought = false
      }),
    )
    return others.length === 0
  }

  async function load() {
    const ours = turn
    state.isLoading = true
    const menu_id = filter && 'menu_id' in filter ? filter.menu_id : ''
    const isThere = (areFormsThere || (await offerForms(ours, menu_id))) && (await offerOthers(ours))
    if (ours === turn) Object.assign(state, { isLoading: false, hasFailed: !isThere })
  }

  const isWhole = () => areFormsThere && !others.length

  async function loadMore() {
    if (!state.isLoading && !isWhole()) loading = load()
    await loading
  }

  function narrow(to?: LinkFilter) {
    turn++
    filter = to
    page = 0
    areFormsThere = Boolean(to && 'title' in to)
    others = otherKinds.filter(({ title }) => !to || ('title' in to && to.title === title))
    state.isLoading = false
    offered.value = []
    return loadMore()
  }

  /** Waits for the record from which the task starts; false when it can't be had at present. */
  async function started(): Promise<boolean> {
    if (isStartSought) await loading
    if (isStartSought) await narrow()
    return !isStartSought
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
    started,
    confirm,
    remove,
  }
}

export type TaskLinks = ReturnType<typeof useTaskLinks>
