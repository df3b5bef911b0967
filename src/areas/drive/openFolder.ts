import { goPage } from '@/app/navigation/goPage'
import type { PageRoute } from '@/app/navigation/pageTable'
import { back, openPages } from '@/platform/pageStack'
import { sameId, type Id } from '@/service/reply'
import type { DriveCrumb } from '@/service/types/drive'

const BROWSER = 'pages/qvbank/project_information/index'

/** How a tree is browsed: handed on from folder to folder. */
export interface Browsing {
  project_id?: Id
  from?: string
  readonly?: string
}

export const openFolder = ({ id, name }: DriveCrumb, browsing: Browsing, route: PageRoute = BROWSER) =>
  goPage(route, { id, name, ...browsing })

/** Goes back to the page of a folder further up. One that was opened past it has none, and opens it. */
export function returnToFolder(crumb: DriveCrumb, browsing: Browsing, route: PageRoute = BROWSER) {
  const place = openPages.findLastIndex((page) => page.route === route && sameId(page.query.id, crumb.id))
  if (place < 0) openFolder(crumb, browsing, route)
  else back(openPages.length - 1 - place)
}
