import type { Component } from 'vue'
import ComingSoon from './ComingSoon.vue'
import PageFailed from './PageFailed.vue'
import { pageTable } from './pageTable'
import type { PageWindow } from './pageWindow'

const files = import.meta.glob<Component>(
  ['../../pages/**/*.vue', '../../components/{AssociationForm,FormAccessory,DiyForm/SelectForm}/index.vue'],
  { import: 'default' },
)
const table: Record<string, PageWindow | undefined> = pageTable

/** The component behind a route, from a chunk of its own. */
export async function loadPage(route: string): Promise<Component> {
  const load = table[route] && files[`../../${route}.vue`]
  if (!load) return ComingSoon
  return load().catch(() => PageFailed)
}

export function pageWindow(route: string): PageWindow {
  return table[route] ?? {}
}
