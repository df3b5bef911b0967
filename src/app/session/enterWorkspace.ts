import { back, drawAhead, isFirstOfAll, open, openPages, relaunch, topPage } from '@/platform/pageStack'
import { pagesAboveUnsaved } from '@/platform/unsavedPages'
import { sameId, succeeded } from '@/service/reply'
import type { PageRoute } from '../navigation/pageTable'
import { recordedPosition } from './recordedPlace'
import { $u, store } from './store'
import { currentCompanyId, currentProjectId, enterFirstCompany, takePosition } from './workspace'

/** The user belongs to a company; only a clear no counts as none. */
export const hasCompany = () => !sameId(store.vuex_info.exist_company, 0)

export const homeRoute = (): PageRoute => (currentProjectId() ? 'pages/project/index' : 'pages/bloc/index')

/** The first page after a start of the app; whether the session still holds shows at the home's first call. */
export function launchRoute(): PageRoute {
  const hasPlace = currentProjectId() || currentCompanyId()
  return store.vuex_token && hasPlace ? homeRoute() : 'pages/login/login'
}

/** Closes every page and opens this one, late enough for a message to be read that has shown since this moment. */
export async function relaunchLater(delay: number, route: PageRoute, since = Date.now()) {
  await new Promise((resolve) => setTimeout(resolve, since + delay - Date.now()))
  relaunch(route)
}

const ownStarts = /^pages\/(login\/.*|index\/.*|(bloc|project)\/index)$/

/** The page of a link with which the app was started while nobody was signed in. */
function linkedPage() {
  const first = openPages[0]!
  return isFirstOfAll(first) && !ownStarts.test(first.route) ? first : undefined
}

/**
 * Goes on after a sign-in. Where the session has ended over a form that isn't saved yet, the same user comes back to it;
 * everybody else to his home, and from there to the page whose link has led him here.
 */
export async function resumeWork(isSameUser: boolean, since = Date.now()) {
  const above = isSameUser ? pagesAboveUnsaved() : 0
  if (!above) {
    const linked = linkedPage()
    await enterRecordedWorkspace(since)
    if (linked && topPage.value?.route === homeRoute()) open(linked.route, linked.query)
    return
  }
  $u.vuex('company_id', currentCompanyId())
  $u.vuex('project_id', currentProjectId() || '')
  back(above)
}

/** Opens the home where the user worked last; whoever belongs to no company lands where one can be made or joined. */
export async function enterRecordedWorkspace(since = Date.now()) {
  if (!hasCompany()) return relaunchLater(800, 'pages/index/origin', since)
  const position = await recordedPosition()
  if (!succeeded(position)) return
  takePosition(position.data, store.vuex_info)
  // Whoever was added before he registered has worked nowhere yet.
  if (!Number(position.data.record_cid)) enterFirstCompany(position.data)
  drawAhead(homeRoute())
  await relaunchLater(1500, homeRoute(), since)
}
