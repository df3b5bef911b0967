import type { Component } from 'vue'
import ComingSoon from './ComingSoon.vue'
import PageFailed from './PageFailed.vue'
import { pageTable } from './pageTable'
import type { PageWindow } from './pageWindow'

/** They come with the app itself, so that nobody waits for them at its start. */
const firstPages = import.meta.glob<Component>('../../pages/login/{res_login,login}.vue', {
  import: 'default',
  eager: true,
})
const files = import.meta.glob<Component>(
  [
    '../../pages/**/*.vue',
    '!../../pages/login/{res_login,login}.vue',
    '../../components/{AssociationForm,FormAccessory,DiyForm/SelectForm}/index.vue',
  ],
  { import: 'default' },
)
const table: Record<string, PageWindow | undefined> = pageTable

/** The component behind a route; most come from a file of their own. */
export async function loadPage(route: string): Promise<Component> {
  const first = firstPages[`../../${route}.vue`]
  if (first) return first
  const load = table[route] && files[`../../${route}.vue`]
  if (!load) return ComingSoon
  return load().catch(() => PageFailed)
}

export function pageWindow(route: string): PageWindow {
  return table[route] ?? {}
}
