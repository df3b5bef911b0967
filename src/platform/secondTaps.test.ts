// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { coverUntil } from './saveUnderWay'
import { stopSecondTaps } from './secondTaps'

/** Of each tap that came through, what it has met. */
let taken: string[]
/** What lies under the finger. */
let below: HTMLElement
/**
 * The tests' own clock, stamped on each press, so that intervals don't depend on how fast they
 * run.
 */
let now = 0

beforeAll(() => {
  stopSecondTaps()
  // Stands in for layout: hasChanged asks here what now lies where the earlier tap was.
  document.elementFromPoint = () => below
  // The held click is stopped in the capture phase on window, so it never reaches this listener.
  document.addEventListener('click', ({ target }) => taken.push((target as Element).id))
})

beforeEach(() => {
  // The listeners are added once and remember the last tap across tests; a second puts it beyond
  // the 350 ms.
  now += 1000
  taken = []
  document.body.innerHTML = `
    <section class="card">
      <p>周志强</p><button id="remove">移除</button><button id="next">移除</button>
      <b id="tick" role="checkbox" tabindex="0" aria-checked="false"></b><input id="name">
    </section>
    <ul class="van-picker-column"><li id="may" tabindex="0">5月</li><li id="june" tabindex="0">6月</li></ul>`
})

const find = (id: string) => document.getElementById(id)!

/**
 * By default a tap follows 200 ms later at the same place, which makes it a second one. With x 140
 * it lies 40 px away, beyond the limit of 30.
 */
function tap(id: string, { after = 200, x = 100, detail = 1 } = {}) {
  now += after
  const start = { clientX: x, clientY: 100, detail, bubbles: true, cancelable: true }
  const press = new MouseEvent('mousedown', start)
  // An event's timeStamp can't be set through its constructor, so the instance gets its own.
  Object.defineProperty(press, 'timeStamp', { value: now })
  find(id).dispatchEvent(press)
  find(id).dispatchEvent(new MouseEvent('click', start))
  return press
}

const changes: Record<string, () => unknown> = {
  nothing: () => {},
  'another control lies there': () => (below = find('next')),
  'its label': () => (find('remove').textContent = '恢复'),
  'the card, whose next row has moved up': () => (document.querySelector('p')!.textContent = '孙丽'),
  'what is ticked beside it': () => find('tick').setAttribute('aria-checked', 'true'),
  'a save was sent': () => coverUntil(Promise.resolve()),
}

// Each row: what changes between the taps, where the second lands, how it differs from the
// default, and whether it counts.
test.each([
  ['nothing', 'remove', {}, true],
  ['another control lies there', 'next', {}, false],
  ['another control lies there', 'next', { after: 400 }, true],
  ['another control lies there', 'next', { x: 140 }, true],
  ['another control lies there', 'next', { detail: 0 }, true],
  // The neighbour was there before.
  ['nothing', 'next', {}, true],
  ['its label', 'remove', {}, false],
  ['the card, whose next row has moved up', 'remove', {}, false],
  ['what is ticked beside it', 'remove', {}, false],
  ['a save was sent', 'remove', {}, false],
])('after a tap has changed %s, the next one on "%s" with %o counts: %s', (change, id, how, counts) => {
  below = find('remove')
  tap('remove')
  changes[change]!()
  const press = tap(id, how)
  expect(taken).toEqual(counts ? ['remove', id] : ['remove'])
  // A field would get the focus.
  if (!counts) expect(press.defaultPrevented).toBe(true)
})

test('after a save, all taps are held until the hand has paused', () => {
  below = find('remove')
  tap('remove')
  coverUntil(Promise.resolve())
  // Each held tap moves the remembered time on: those at 200, 400 and 600 ms are all held, and the
  // one at 1000 counts, 400 after the last.
  for (const after of [200, 200, 200, 400]) tap('remove', { after })
  expect(taken).toEqual(['remove', 'remove'])
})

test('a tap where nothing is yet takes none from what comes there', () => {
  document.body.insertAdjacentHTML('beforeend', '<main id="page"></main>')
  below = find('remove')
  tap('page')
  tap('remove')
  expect(taken).toEqual(['page', 'remove'])
})

test('what is ticked stays so, and the tap after the second one counts again', () => {
  below = find('tick')
  tap('tick')
  below.setAttribute('aria-checked', 'true')
  tap('tick')
  // The held tap didn't replace the first one, which is 400 ms back by now.
  tap('tick')
  expect(taken).toEqual(['tick', 'tick'])
})

test('a wheel takes all taps while it turns, and so does a text', () => {
  below = find('may')
  // Both months resolve to the same column, whose looks are always empty, so new text in them is
  // no change.
  for (const id of ['may', 'june', 'may']) {
    find(id).textContent += '日'
    tap(id)
  }
  below = find('name')
  for (const text of ['', '3', '30']) {
    document.querySelector('p')!.textContent = text
    tap('name', { after: text ? 100 : 1000 })
  }
  expect(taken).toEqual(['may', 'june', 'may', 'name', 'name', 'name'])
})
