import type { Component } from 'vue'
import ComingSoon from './ComingSoon.vue'
import PageFailed from './PageFailed.vue'
import { pageTable, type PageRoute } from './pageTable'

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

/** Sheets that have a route as well. They need to know whose rights they set, so the page opens that asks with them. */
const pagesOfSheets: Record<string, PageRoute | undefined> = {
  'pages/bloc/addressBook/auth/auth': 'pages/bloc/addressBook/memberPermissions/index',
  'pages/bloc/addressBook/copyAuth/copyAuth': 'pages/bloc/addressBook/memberPermissions/index',
  'pages/manage/application/components/auth/auth': 'pages/manage/application/index',
  'pages/manage/enterprise/components/auth/auth': 'pages/manage/enterprise/member_permissions_detail/index',
  'pages/manage/enterprise/components/copyAuth/copyAuth':
    'pages/manage/enterprise/member_permissions_detail/index',
}

/** Record books draw their pages themselves, unless these have a file. */
const drawnPage = async (route: string) => (await import('@/areas/records/bookPage')).bookPage(route)

const fileOf = (route: string) => `../../${pagesOfSheets[route] ?? route}.vue`
const loaded = new Map(Object.entries(firstPages))

/** The component behind a route when it has come before: such a page is drawn at once. */
export const loadedPage = (route: string) => loaded.get(fileOf(route))

/** The component behind a route; most come from a file of their own. */
export async function loadPage(route: string): Promise<Component> {
  const file = fileOf(route)
  const load = route in pageTable ? (pages[file] ?? blocks[route]) : () => drawnPage(route)
  try {
    const page = loaded.get(file) ?? (await load?.())
    if (page) loaded.set(file, page)
    return page ?? ComingSoon
  } catch {
    return PageFailed
  }
}
