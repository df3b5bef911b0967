// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, ref } from 'vue'
import { $u, forgetSession } from '@/app/session/store'
import { pageContextKey, type PageContext } from '@/platform/pageHooks'
import { beginDrag, endDrag } from '@/platform/dragging'
import { openPages, relaunch } from '@/platform/pageStack'
import type { Reply } from './reply'
import { needed, useAnswer, type Answer } from './useAnswer'

/**
 * Resolves in a timer task, after the promise callbacks queued up to then, so a chain of awaits on
 * answers already there is through.
 */
const settled = () => new Promise((done) => setTimeout(done))

/** A page with a part that is drawn when the test says so, and asks. */
function openPage(ask: () => Promise<Reply<string>>, options?: Parameters<typeof useAnswer>[1]) {
  relaunch('pages/bloc/index')
  const hooks = { show: new Set<() => unknown>(), scroll: new Set(), bottom: new Set(), pull: new Set() }
  const context = { page: openPages[0]!, hooks, scrollTo: () => {}, isShown: false }
  const isDrawn = ref(false)
  let asked: Answer<string>
  const Part = defineComponent(() => {
    asked = useAnswer(ask, options as object)
    return () => h('p', asked.answer.value)
  })
  // Mounts empty: `Part` is set up, and with it its hooks, only when `draw` turns `isDrawn` true.
  const app = createApp(() => isDrawn.value && h(Part))
  app.provide(pageContextKey, context as unknown as PageContext)
  const root = document.createElement('main')
  app.mount(root)
  return {
    draw: async (draws = true) => {
      isDrawn.value = draws
      // `nextTick` lets Vue draw the part, which may ask; `settled` then lets the answer arrive.
      await nextTick()
      await settled()
    },
    show: async () => {
      context.isShown = true
      hooks.show.forEach((hook) => hook())
      await settled()
    },
    text: () => root.textContent,
    need: () => needed(asked),
  }
}

const says = (data: string) => ({ code: 1, data })

test('a part that is drawn after its page was shown asks, too', async () => {
  const page = openPage(async () => says('there'))
  // No hook is registered yet, so this reaches nobody; the request has to come from drawing the
  // part.
  await page.show()
  await page.draw()
  expect(page.text()).toBe('there')
})

test('what is asked only once is asked again while it is missing', async () => {
  const ask = vi
    .fn<() => Promise<Reply<string>>>()
    .mockResolvedValueOnce(false)
    .mockResolvedValue(says('there'))
  // `once` asks at setup: that is call 1, lost. With nothing on show `read` doesn't try again by
  // itself, so the first `show` makes call 2, and the second finds the answer and asks nothing.
  const page = openPage(ask, { once: true })
  await page.draw()
  expect(page.text()).toBe('')
  await page.show()
  await page.show()
  expect(page.text()).toBe('there')
  expect(ask).toHaveBeenCalledTimes(2)
})

test('a lost answer leaves nothing old on show while the next one comes', async () => {
  const ask = vi.fn<() => Promise<Reply<string>>>().mockResolvedValue(false)
  const page = openPage(ask.mockResolvedValueOnce(says('old')))
  await page.draw()
  await page.show()
  ask.mockResolvedValueOnce(false).mockResolvedValueOnce(says('new'))
  await page.show()
  expect(page.text()).toBe('new')
  await page.show()
  expect(page.text()).toBe('new')
  // 1 for 'old', 2 for the lost answer and its second try, 2 more for the last `show`, where both
  // get lost and 'new' stays.
  expect(ask).toHaveBeenCalledTimes(5)
})

test('who needs an answer gets the newer one that has overtaken it', async () => {
  const answers: ((reply: Reply<string>) => void)[] = []
  const page = openPage(() => new Promise((resolve) => answers.push(resolve)))
  await page.draw()
  const choices = page.need()
  await page.show()
  // Turn 1 comes to nothing since `show` has begun turn 2; `read` hands its waiter on to `latest`,
  // so `choices` stays open until 'newer' is there.
  answers[0]!(says('old'))
  await settled()
  answers[1]!(says('newer'))
  await settled()
  expect(await choices).toBe('newer')
})

test('an answer for the former company is asked anew in the next one', async () => {
  $u.vuex('company_id', 1)
  const answers: ((reply: Reply<string>) => void)[] = []
  const page = openPage(() => new Promise((resolve) => answers.push(resolve)), { once: true })
  await page.draw()
  $u.vuex('company_id', 2)
  // `newest` sees another place, drops this answer and calls `ask` again; only then does
  // `answers[1]` exist.
  answers[0]!(says('of the first'))
  await settled()
  expect(page.text()).toBe('')
  answers[1]!(says('of the second'))
  await settled()
  expect(page.text()).toBe('of the second')
})

test('nothing is asked anew once the session has ended', async () => {
  $u.vuex('vuex_token', 'a')
  let answer: (reply: Reply<string>) => void
  const ask = vi.fn(() => new Promise<Reply<string>>((resolve) => (answer = resolve)))
  const page = openPage(ask, { once: true })
  await page.draw()
  forgetSession()
  // Signed out, `isHisStill()` is false, which ends the loop in `newest` whatever the place; and
  // an empty page gives `read` no reason for a second try.
  answer!(false)
  await settled()
  expect(ask).toHaveBeenCalledTimes(1)
})

test('nothing replaces the rows of which one is dragged; afterwards they are read with their new order', async () => {
  const ask = vi.fn<() => Promise<Reply<string>>>().mockResolvedValueOnce(says('1 2'))
  const page = openPage(ask)
  await page.show()
  await page.draw()
  ask.mockResolvedValueOnce(says('old order')).mockResolvedValue(says('2 1'))
  beginDrag()
  // 'old order' arrives during the drag and is held back; after `endDrag` `newest` throws it away
  // and asks again, which brings '2 1'.
  await page.show()
  expect(page.text()).toBe('1 2')
  endDrag()
  await settled()
  expect(page.text()).toBe('2 1')
})
