import { computed, reactive, ref } from 'vue'
import { currentCompanyId, currentProjectId } from '@/app/session/workspace'
import { sameId, type Id } from '@/service/reply'
import type { LinkedForm, LinkedFormGroup } from '@/service/types/linkedForms'
import { loadLinkable } from './linkedForm'

/** The linked records by their form title. */
export type Links = Record<string, LinkedForm[]>

/** The links that a record was stored with. */
export function storedLinks(groups: LinkedFormGroup[] = []): Links {
  const shown = groups.filter((group) => group.show)
  return Object.fromEntries(
    shown.map(({ title, list }) => [title, list.filter((form) => Number(form.selected) === 1)]),
  )
}

/** The links as records keep them: the linked records alone, not all that could have been. */
export function toGroups(links: Links): LinkedFormGroup[] {
  return Object.entries(links).map(([title, forms]) => ({
    title,
    type: 1,
    list: forms.map((form) => ({ ...form, selected: true })),
    checked: forms.map((form) => form.id),
    show: forms.length > 0,
  }))
}

export const withoutLink = (links: Links, title: string, id: Id): Links => ({
  ...links,
  [title]: (links[title] ?? []).filter((form) => !sameId(form.id, id)),
})

export const filledGroups = (links: Links) =>
  Object.entries(links).flatMap(([title, list]) => (list.length ? { title, list } : []))

/** A choice of links under way. A tick stays, whatever a search shows or hides and whichever title fails to load. */
export function useLinks(titles: string[], present: Links, project_id = currentProjectId()) {
  const place = { company_id: currentCompanyId(), project_id }
  const links = ref<Links>({ ...present })
  const offered = reactive<{ title: string; list: LinkedForm[] }[]>([])
  const isLoading = ref(false)
  let turn = 0

  async function search(keyword = '') {
    const ours = ++turn
    offered.length = 0
    isLoading.value = true
    await Promise.all(
      titles.map(async (title) => {
        const list = await loadLinkable(title, keyword, place)
        if (list && ours === turn) offered.push({ title, list })
      }),
    )
    if (ours === turn) isLoading.value = false
  }

  const isLinked = (title: string, id: Id) => Boolean(links.value[title]?.some((form) => sameId(form.id, id)))

  function toggle(title: string, form: LinkedForm) {
    links.value = isLinked(title, form.id)
      ? withoutLink(links.value, title, form.id)
      : { ...links.value, [title]: [...(links.value[title] ?? []), form] }
  }

  const linked = computed(() => filledGroups(links.value))

  search()
  return { links, linked, offered, isLoading, isLinked, toggle, search }
}
