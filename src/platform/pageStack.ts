import { computed, shallowReactive } from 'vue'
import { historyDepth, startHistory, travelHistory, writeHistory } from './pageHistory'
import { formatAddress, parseAddress, toQuery, type PageAddress, type QueryValues } from './pageQuery'

/** One open page. The pages below the top one stay alive with all that was typed into them. */
export interface OpenPage extends PageAddress {
  key: number
}

const TRAIL = 'openPages'
let lastKey = 0
let launchRoute = ''
const layers: (() => void)[] = []

export const openPages = shallowReactive<OpenPage[]>([])
export const topPage = computed(() => openPages.at(-1))

/** Opens a page on top of the current one. The address may carry a query of its own. */
export function open(address: string, query?: QueryValues) {
  const target = readAddress(address, query)
  if (!target.route) return
  dropLayers()
  openPages.push(newPage(target))
  record('pushState')
}

/** Puts a page in the place of the current one. */
export function replace(address: string, query?: QueryValues) {
  dropLayers()
  openPages.splice(-1, 1, newPage(readAddress(address, query)))
  record('replaceState')
}

/** Goes back; from a page that was opened by a link alone, to the start of the app. */
export function back(pages = 1) {
  const distance = Math.min(pages, openPages.length - 1)
  if (distance < 1) return relaunch(launchRoute)
  dropLayers()
  openPages.splice(-distance)
  travelHistory(-distance)
  saveTrail()
}

/** Closes every page and opens this one as the only one. */
export function relaunch(address: string, query?: QueryValues) {
  dropLayers()
  travelHistory(1 - openPages.length)
  openPages.splice(0, Infinity, newPage(readAddress(address, query)))
  record('replaceState')
}

/**
 * Tells that something now covers the page, such as a sheet or a picture. The phone's back gesture then closes
 * that and not the page. Call the function that it returns when the cover is gone.
 */
export function openLayer(close: () => void): () => void {
  layers.push(close)
  record('pushState')
  return () => dropLayers(close)
}

/** Takes a layer and those above it out of the history. */
function dropLayers(lowest = layers[0]) {
  const position = layers.indexOf(lowest!)
  if (position >= 0) travelHistory(-layers.splice(position).length)
}

/** How many pages lie above the first open copy of this route; -1 when it isn't open. */
export function pagesAbove(route: string): number {
  const position = openPages.findIndex((page) => page.route === route)
  return position < 0 ? -1 : openPages.length - 1 - position
}

/** Opens the app where a reload or a link asks for, else on the launch page. */
export function startPages(launchPage: string) {
  launchRoute = launchPage
  startHistory(followUser)
  const address = addressInBrowser() ?? { route: launchRoute, query: {} }
  const trail = savedTrail().slice(0, historyDepth() ?? 0)
  openPages.splice(0, Infinity, ...[...trail, address].map(newPage))
  record('replaceState')
}

/** The browser's own back, forward, or an address that the user typed. */
function followUser(depth: number | undefined) {
  const closeLayer = layers.pop()
  if (closeLayer) return closeLayer()
  if (depth !== undefined && depth < openPages.length) {
    openPages.splice(depth + 1)
    return saveTrail()
  }
  const address = addressInBrowser()
  if (!address) return
  openPages.push(newPage(address))
  record('replaceState')
}

function readAddress(address: string, query?: QueryValues): PageAddress {
  const { route, query: own } = parseAddress(address)
  return { route, query: { ...own, ...toQuery(query) } }
}

function newPage(address: PageAddress): OpenPage {
  return { route: address.route, query: address.query, key: ++lastKey }
}

function record(write: 'pushState' | 'replaceState') {
  writeHistory(write, openPages.length - 1, formatAddress(openPages.at(-1)!))
  saveTrail()
}

function addressInBrowser(): PageAddress | undefined {
  const address = parseAddress(location.hash.slice(1))
  return address.route ? address : undefined
}

/** The pages below the top one, so that a reload can go back to them. */
function saveTrail() {
  sessionStorage.setItem(TRAIL, JSON.stringify(openPages.map(({ route, query }) => ({ route, query }))))
}

function savedTrail(): PageAddress[] {
  return JSON.parse(sessionStorage.getItem(TRAIL) ?? '[]') as PageAddress[]
}
