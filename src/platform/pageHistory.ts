/**
 * Keeps the browser's history in step with the page stack, so that its back button, the phone's back gesture
 * and a reload do what the user expects. The stack changes at once; the history follows in turn, because
 * travelling in it takes the browser a moment.
 */
type Step = { travel: number } | { write: 'pushState' | 'replaceState'; depth: number; address: string }

const steps: Step[] = []
let travelling = false

export function startHistory(userMovedTo: (depth: number | undefined) => void) {
  window.addEventListener('popstate', (event) => {
    if (!travelling) return userMovedTo((event.state as { depth?: number } | null)?.depth)
    travelling = false
    takeSteps()
  })
}

export function historyDepth(): number | undefined {
  return (history.state as { depth?: number } | null)?.depth
}

export function travelHistory(distance: number) {
  if (distance) follow({ travel: distance })
}

export function writeHistory(write: 'pushState' | 'replaceState', depth: number, address: string) {
  follow({ write, depth, address })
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
      history[step.write]({ depth: step.depth }, '', `#${step.address}`)
    }
  }
}
