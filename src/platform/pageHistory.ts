import type { PageAddress } from './pageQuery'

/** What an entry of the browser's history stands for, so that a reload or a jump finds everything there. */
export interface HistoryPlace {
  pages: PageAddress[]
  /** How many layers lie over the last page. */
  layers: number
}

/**
 * Keeps the browser's history in step with the page stack, so that its back button, the phone's back gesture
 * and a reload do what the user expects. The stack changes at once; the history follows in turn, because
 * travelling in it takes the browser a moment.
 */
type Step = { travel: number } | { write: 'pushState' | 'replaceState'; place: HistoryPlace; address: string }

const steps: Step[] = []
let travelling = false

export const currentPlace = () => history.state as HistoryPlace | null

/** Calls back when the user moves in the history; without a place for an address that he typed. */
export function startHistory(userMovedTo: (place: HistoryPlace | null) => void) {
  window.addEventListener('popstate', (event) => {
    // The control kit would close its dialogs, whoever moved and wherever to.
    event.stopImmediatePropagation()
    if (!travelling) return userMovedTo(currentPlace())
    travelling = false
    takeSteps()
  })
}

export function travelHistory(distance: number) {
  if (distance) follow({ travel: distance })
}

export function writeHistory(write: 'pushState' | 'replaceState', place: HistoryPlace, address: string) {
  follow({ write, place, address })
}

function follow(step: Step) {
  steps.push(step)
  takeSteps()
}

function takeSteps() {
  while (!travelling && steps.length) {
    const step = steps.shift()!
    if ('travel' in step) {
      travelling = true
      history.go(step.travel)
    } else {
      history[step.write](step.place, '', `#${step.address}`)
    }
  }
}
