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

/** Fetches the code of these pages once the first page is in use, so that they open at once. */
export function warmUp() {
  const { connection } = navigator as Navigator & { connection?: { saveData?: boolean } }
  if (connection?.saveData || !navigator.onLine) return
  setTimeout(async () => {
    for (const route of nextPages) await loadPage(route)
  }, MOMENT)
}
