import type { PageAddress } from './pageQuery'

/** What an entry of the browser's history stands for, so that a reload or a jump finds everything there. */
export interface HistoryPlace {
  pages: PageAddress[]
  /** How many layers lie over the last page. */
  layers: number
}

type Step =
  { position: number } | { write: 'pushState' | 'replaceState'; place: HistoryPlace; address: string }

const PATIENCE = 1000

/**
 * Keeps the browser's history in step with the page stack, so that its back button, the phone's back gesture
 * and a reload do what the user expects. The stack changes at once; the history follows in turn, because
 * travelling in it takes the browser a moment.
 */
const steps: Step[] = []
let retry = 0

export const currentPlace = () => history.state as HistoryPlace | null

/** Calls back when the user moves in the history; without a place for an address that he typed. */
export function startHistory(userMovedTo: (place: HistoryPlace | null) => void) {
  window.addEventListener('popstate', (event) => {
    // The control kit would close its dialogs, whoever moved and wherever to.
    event.stopImmediatePropagation()
    if (steps.length) takeSteps()
    else userMovedTo(currentPlace())
  })
}

/** Goes to the entry with so many entries of the page stack below it. */
export function travelHistory(position: number) {
  follow({ position })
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
  for (let step; (step = steps[0]); steps.shift()) {
    if ('write' in step) {
      history[step.write](step.place, '', `#${step.address}`)
      continue
    }
    const distance = step.position - positionNow(step.position)
    if (!distance) continue
    history.go(distance)
    // A frame on a page, such as a preview, has entries of its own; over those the browser goes without a word.
    retry = window.setTimeout(takeSteps, PATIENCE)
    return
  }
}

function positionNow(wanted: number): number {
  const place = currentPlace()
  return place ? place.pages.length - 1 + place.layers : wanted
}
