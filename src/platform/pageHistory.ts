import { formatAddress, type PageAddress } from './pageQuery'

/** What an entry of the browser's history stands for, so that a reload or a jump finds everything there. */
export interface HistoryPlace {
  pages: PageAddress[]
  /** How many layers lie over the last page. */
  layers: number
}

interface Writing {
  write: 'pushState' | 'replaceState'
  place: HistoryPlace
  address: string
}
type Step = { position: number; isPastFrames: boolean } | Writing

/** A frame on a page, such as a preview, has entries of its own; over those the browser goes without a word. */
const FRAME_PATIENCE = 1000
/** Elsewhere it says when it is there. A busy phone takes its time, and asked again it would go too far. */
const PATIENCE = 10_000
const MOST_TRIES = 10

/**
 * Keeps the browser's history in step with the page stack, so that its back button, the phone's back gesture
 * and a reload do what the user expects. The stack changes at once; the history follows in turn, because
 * travelling in it takes the browser a moment.
 */
const steps: Step[] = []
let retry = 0
let tries = 0

/** The position of the oldest entry that there is: browsers keep some fifty, and forget those before. */
let oldest = 0

export const currentPlace = () => history.state as HistoryPlace | null

/** Calls back when the user moves in the history; without a place for an address that he typed. */
export function startHistory(userMovedTo: (place: HistoryPlace | null) => void) {
  window.addEventListener('popstate', (event) => {
    // The control kit would close its dialogs, whoever moved and wherever to.
    event.stopImmediatePropagation()
    if (steps.length) return takeSteps()
    userMovedTo(currentPlace())
    queueMicrotask(keepWayBack)
  })
}

/** Goes to the entry with so many entries of the page stack below it. */
export function travelHistory(position: number) {
  follow({ position, isPastFrames: window.length > 0 })
}

export function writeHistory(write: 'pushState' | 'replaceState', place: HistoryPlace, address: string) {
  follow({ write, place, address })
}

function follow(step: Step) {
  steps.push(step)
  if (steps.length === 1) takeSteps()
}

function takeSteps() {
  clearTimeout(retry)
  for (let step; (step = steps[0]); steps.shift(), tries = 0) {
    if ('write' in step) {
      write(step)
      continue
    }
    const distance = Math.max(step.position, oldest) - positionNow(step.position)
    if (!distance || ++tries > MOST_TRIES) continue
    history.go(distance)
    retry = window.setTimeout(takeSteps, step.isPastFrames ? FRAME_PATIENCE : PATIENCE)
    return
  }
  queueMicrotask(keepWayBack)
}

function write({ write, place, address }: Writing) {
  const isNewest = write === 'pushState' || !currentPlace()
  history[write](place, '', `#${address}`)
  const position = positionOf(place)
  oldest = isNewest ? position + 1 - history.length : Math.min(oldest, position)
}

/** Where the browser has nothing before an entry, puts one there, so that its back button still leads on. */
function keepWayBack() {
  const place = currentPlace()
  if (steps.length || !place || positionOf(place) > oldest || !positionOf(place)) return
  const { pages, layers } = place
  const below = layers ? { pages, layers: layers - 1 } : { pages: pages.slice(0, -1), layers: 0 }
  write({ write: 'replaceState', place: below, address: formatAddress(below.pages.at(-1)!) })
  write({ write: 'pushState', place, address: formatAddress(pages.at(-1)!) })
}

const positionOf = ({ pages, layers }: HistoryPlace) => pages.length - 1 + layers

function positionNow(wanted: number): number {
  const place = currentPlace()
  return place ? positionOf(place) : wanted
}
