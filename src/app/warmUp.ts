import { applications } from '@/service/applications'
import { loadPage } from './navigation/pageFiles'
import type { PageRoute } from './navigation/pageTable'

/** The pages that most people open next, the likeliest first. */
const nextPages: PageRoute[] = [
  'pages/project/index',
  'pages/bloc/index',
  'pages/project/workbench/construction/index',
  'pages/project/workbench/construction/details',
  'pages/form/index',
]

const MOMENT = 2000

/**
 * Fetches these pages, and what the workbench shows, once the first page is in use: they then open at once. The camera comes
 * with them, since photos are also taken where there is no line.
 */
export function warmUp() {
  const { connection } = navigator as Navigator & { connection?: { saveData?: boolean } }
  if (connection?.saveData || !navigator.onLine) return
  setTimeout(async () => {
    for (const route of nextPages) await loadPage(route)
    await import('@/components/files/WaterMarkCamera.vue').catch(() => undefined)
    // One after another, since the user needs the line as well.
    for (const { picture } of applications) await fetch(picture).catch(() => undefined)
  }, MOMENT)
}
