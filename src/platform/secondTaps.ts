import { savesSent } from './saveUnderWay'

/** In milliseconds and pixels: what follows a tap sooner and closer was meant for the same thing. */
const SOON = 350
const NEAR = 30

/** Here every tap counts, however quickly it follows another one. */
const eager = '.van-picker-column, .van-calendar__body, input, textarea'
const controls = 'button, a, label, summary, [tabindex]'
/** Who taps here is ahead of a page that is still coming: his next tap is the first one to hit anything. */
const ground = 'body, main, .page, .page-scroll, .van-loading, .van-loading *'
const cards = '.card, .field-card, .van-cell-group'
const states = ['aria-label', 'aria-checked', 'aria-pressed', 'aria-expanded']

interface Tap {
  time: number
  x: number
  y: number
  control: Element
  looks: string
  saves: number
}

const controlOf = (target: Element | null) => target?.closest(eager) ?? target?.closest(controls) ?? target

/** What a control says, and what stands around it: a row that moves up may take over the controls of the one before. */
function looksOf(control: Element): string {
  if (control.matches(eager)) return ''
  const card = control.closest(cards)
  // What a tap on a row or on one of several options ticks may stand beside it.
  const ticked = document.querySelectorAll('[aria-checked="true"]').length
  const around = [card?.textContent, card?.getElementsByTagName('*').length, ticked]
  return [control.textContent, ...states.map((state) => control.getAttribute(state)), ...around].join()
}

/** By now something else lies where the tap before was, or the same has changed. */
function hasChanged({ x, y, control, looks, saves }: Tap, next: Tap): boolean {
  if (next.saves !== saves) return true
  if (next.control === control) return next.looks !== looks
  return controlOf(document.elementFromPoint(x, y)) !== control
}

/** Of two quick taps, the second one doesn't hit what has come into the place of what they were meant for. */
export function stopSecondTaps() {
  let last: Tap | undefined
  let isStopped = false

  /** Comes right before the click, also that of a finger, and gives a field the focus. */
  function press(event: MouseEvent) {
    if (event.button) return
    const { timeStamp: time, clientX: x, clientY: y } = event
    const control = controlOf(event.target as Element)!
    const tap = { time, x, y, control, looks: looksOf(control), saves: savesSent }
    const isSecond = last && time - last.time < SOON && Math.hypot(x - last.x, y - last.y) < NEAR
    isStopped = Boolean(isSecond && hasChanged(last!, tap))
    if (isStopped) {
      event.preventDefault()
      // What a save has answered is to be read before it is tapped away: the hand has to pause once.
      if (tap.saves !== last!.saves) last!.time = time
    } else if (!control.matches(ground)) last = tap
  }

  function click(event: MouseEvent) {
    // One without a finger, as by key, has no number.
    if (!isStopped || !event.detail) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }

  window.addEventListener('mousedown', press, { capture: true })
  window.addEventListener('click', click, { capture: true })
}
