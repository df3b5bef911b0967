import type { Component } from 'vue'
import ComingSoon from './ComingSoon.vue'
import PageFailed from './PageFailed.vue'
import { pageTable } from './pageTable'

type Load = () => Promise<Component>

/** They come with the app itself, so that nobody waits for them at its start. */
const firstPages = import.meta.glob<Component>('../../pages/login/{res_login,login}.vue', {
  import: 'default',
  eager: true,
})
const pages: Record<string, Load | undefined> = import.meta.glob<Component>(
  ['../../pages/**/*.vue', '!../../pages/login/{res_login,login}.vue'],
  { import: 'default' },
)

/** Blocks of a page that have a route as well. */
const blocks: Record<string, Load | undefined> = {
  'components/AssociationForm/index': async () =>
    (await import('@/areas/records/AssociationForm.vue')).default,
  'components/DiyForm/SelectForm/index': async () =>
    (await import('@/areas/forms/SelectForm/index.vue')).default,
  'components/FormAccessory/index': async () => (await import('@/areas/records/FormAccessory.vue')).default,
}

const fileOf = (route: string) => `../../${route}.vue`
const loaded = new Map(Object.entries(firstPages))

/** The component behind a route when it has come before: such a page is drawn at once. */
export const loadedPage = (route: string) => loaded.get(fileOf(route))

/** The component behind a route; most come from a file of their own. */
export async function loadPage(route: string): Promise<Component> {
  const file = fileOf(route)
  const load = route in pageTable ? (pages[file] ?? blocks[route]) : undefined
  try {
    const page = loaded.get(file) ?? (await load?.())
    if (page) loaded.set(file, page)
    return page ?? ComingSoon
  } catch {
    return PageFailed
  }
}
