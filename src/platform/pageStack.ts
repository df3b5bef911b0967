import { computed, shallowReactive, shallowRef } from 'vue'
import { currentPlace, startHistory, travelHistory, writeHistory, type HistoryPlace } from './pageHistory'
import { formatAddress, parseAddress, toQuery, type PageAddress, type QueryValues } from './pageQuery'

/** What lies over a page, such as a sheet, a question or a picture. */
export interface Layer {
  close: () => void
  /** A sheet or a dialog: what is written there is an entry of its own, from its opening to its closing. */
  isDraft?: boolean
  /** Belongs to the page itself, below all that lies over it already. */
  isLowest?: boolean
  /** Nothing is typed or chosen there, so that the page below may change meanwhile. */
  isIdle?: () => boolean
}

/** One open page. The pages below the top one stay alive with all that was typed into them. */
export interface OpenPage extends PageAddress {
  key: number
  layers: Layer[]
}

let lastKey = 0
/** Of the pages with which the app has started. */
let lastFromBefore = 0
/** Of the first page for the user: the launch page only leads to it. */
let firstKey = 0
let launchRoute = ''
/** Hears of the phone's back in place of the page. */
let keeper: (() => void) | undefined

export const openPages = shallowReactive<OpenPage[]>([])
export const topPage = computed(() => openPages.at(-1))
/** Is drawn out of sight already, and opened by the next `relaunch`. */
export const pageAhead = shallowRef<OpenPage>()

/** Opens a page on top of the current one. The address may carry a query of its own. */
export function open(address: string, query?: QueryValues) {
  const target = readAddress(address, query)
  // The second of two quick taps can ask for the page that the first one has opened.
  if (!target.route || (topPage.value && isAt(topPage.value, target))) return
  travelHistory(openPages.length - 1)
  openPages.push(newPage(target))
  record('pushState')
}

/** Puts a page in the place of the current one. */
export function replace(address: string, query?: QueryValues) {
  travelHistory(openPages.length - 1)
  openPages.splice(-1, 1, newPage(readAddress(address, query)))
  record('replaceState')
}

/** Goes back; from a page that was opened by a link alone, to the start of the app. */
export function back(pages = 1) {
  const distance = Math.min(pages, openPages.length - 1)
  if (distance < 1) return relaunch(launchRoute)
  openPages.splice(-distance)
  travelHistory(openPages.length - 1)
  record('replaceState', 0)
  recordLayers()
}

/** Notes the page on top with its present query, so that a reload finds it as it is. */
export const recordQuery = () => record('replaceState')

/** Closes every page and opens this one as the only one. */
export function relaunch(address: string, query?: QueryValues) {
  const target = readAddress(address, query)
  const ahead = pageAhead.value
  pageAhead.value = undefined
  travelHistory(0)
  openPages.splice(0, Infinity, ahead && isAt(ahead, target) ? ahead : newPage(target))
  record('replaceState')
}

/** Closes all pages below the one on top. */
export function closeBelow() {
  openPages.splice(0, openPages.length - 1)
  travelHistory(0)
  record('replaceState', 0)
  recordLayers()
}

/** For a `relaunch` that follows after a moment: the page is then there at once. */
export function drawAhead(address: string) {
  pageAhead.value = newPage(readAddress(address))
}

/**
 * Tells that something now covers the page. The phone's back gesture then closes that and not the page.
 * Call the function that it returns when the cover is gone.
 */
export function openLayer(close: () => void, kind: Omit<Layer, 'close'> = {}): () => void {
  const page = openPages.at(-1)!
  const layer = { close, ...kind }
  page.layers.splice(kind.isLowest ? 0 : page.layers.length, 0, layer)
  record('pushState')
  return () => {
    const position = page.layers.indexOf(layer)
    if (position < 0) return
    page.layers.splice(position, 1)
    if (page !== openPages.at(-1)) return
    travelHistory(openPages.length - 1 + page.layers.length)
    // Its query may have changed under the layer.
    recordQuery()
  }
}

/** To what a save belongs that is sent now: to the sheet or dialog on top, else to the page itself. */
export const draftOn = (page: OpenPage): Layer | OpenPage =>
  page.layers.findLast(({ isDraft }) => isDraft) ?? page

/** Whoever goes back is led here first; call the function that it returns to let him go again. */
export function catchBack(asked: () => void): () => void {
  keeper = asked
  return () => {
    if (keeper === asked) keeper = undefined
  }
}

/** The phone's back, for what has no history: closes what lies on top; false where nothing does. */
export function closeTopLayer(): boolean {
  const close = keeper ?? topPage.value?.layers.at(-1)?.close
  close?.()
  return Boolean(close)
}

/**
 * For a tap that opens a page once something has come: whoever has gone on meanwhile isn't taken away from where he is, and
 * the answer is undefined.
 *
 *     const reply = await ifStillHere(underVeil($api.getCompanyInfo({ id })))
 *     if (reply) goPage(…)
 */
export async function ifStillHere<Result>(work: Promise<Result>): Promise<Result | undefined> {
  const page = topPage.value
  const result = await work
  return topPage.value === page ? result : undefined
}

/** How many pages lie above the first open copy of this route; -1 when it isn't open. */
export function pagesAbove(route: string): number {
  const position = openPages.findIndex((page) => page.route === route)
  return position < 0 ? -1 : openPages.length - 1 - position
}

/** The page was open already when the app was reloaded. */
export const isFromBefore = (page: OpenPage) => page.key <= lastFromBefore

/** The app has been started with this page, and not reloaded. */
export const isFirstOfAll = (page: OpenPage) => page.key === firstKey

/** Opens the app where a reload or a link asks for, else on the launch page. */
export function startPages(launchPage: string) {
  launchRoute = launchPage
  startHistory(followUser)
  const place = currentPlace()
  const pages = place?.pages ?? [addressInBrowser() ?? { route: launchRoute, query: {} }]
  openPages.splice(0, Infinity, ...pages.map(newPage))
  if (place) lastFromBefore = lastKey
  else firstKey = topPage.value!.route === launchRoute ? lastKey + 1 : lastKey
  travelHistory(openPages.length - 1)
  record('replaceState')
}

/** The browser's own back and forward, or an address that the user typed. */
function followUser(place: HistoryPlace | null) {
  if (!place) {
    const address = addressInBrowser()
    if (!address) return
    openPages.push(newPage(address))
    return record('replaceState')
  }
  if (keeper) {
    travelHistory(openPages.length - 1 + layersOnTop())
    return keeper()
  }
  const { pages, layers } = place
  const above = openPages.length - pages.length
  if (above > 0 || (!above && layers < layersOnTop())) {
    const cover = topPage.value!.layers.pop()
    if (cover) {
      // Safari's back passes over what was put into the history long after the last touch, such as the question of a form.
      travelHistory(openPages.length - 1 + layersOnTop())
      return cover.close()
    }
    openPages.splice(pages.length)
    return recordLayers()
  }
  openPages.push(...pages.slice(openPages.length).map(newPage))
  // Forward. What lay over a page can't come back that way.
  travelHistory(openPages.length - 1 + layersOnTop())
  record('replaceState')
}

const isAt = (page: OpenPage, address: PageAddress) => formatAddress(page) === formatAddress(address)

function readAddress(address: string, query?: QueryValues): PageAddress {
  const { route, query: own } = parseAddress(address)
  return { route, query: { ...own, ...toQuery(query) } }
}

function newPage({ route, query }: PageAddress): OpenPage {
  return { route, query, key: ++lastKey, layers: shallowReactive([]) }
}

function addressInBrowser(): PageAddress | undefined {
  const address = parseAddress(location.hash.slice(1))
  return address.route ? address : undefined
}

const layersOnTop = () => openPages.at(-1)?.layers.length ?? 0

/** Only the layers of the page on top are in the history: those of a page that comes back return to it. */
function recordLayers() {
  for (let layers = 1; layers <= layersOnTop(); layers++) record('pushState', layers)
}

function record(write: 'pushState' | 'replaceState', layers = layersOnTop()) {
  const pages = openPages.map(({ route, query }) => ({ route, query }))
  writeHistory(write, { pages, layers }, formatAddress(openPages.at(-1)!))
}
