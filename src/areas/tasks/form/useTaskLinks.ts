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
