// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { handover, useGiven, useHandover } from './handover'

/**
 * Mock factories run before the imports, so what they use has to be hoisted. The show hooks are
 * gathered here for the tests to fire.
 */
const pages = vi.hoisted(() => ({ query: {} as Record<string, string>, show: [] as (() => void)[] }))
vi.mock('./goPage', () => ({ goPage: () => {} }))
vi.mock('@/platform/pageHooks', () => ({
  usePageContext: () => ({ page: { route: 'pages/form/index', query: { ...pages.query } } }),
  onPageShow: (hook: () => void) => pages.show.push(hook),
}))

/**
 * Holds the reader that useKept was given, and what it answers: undefined stands for a first
 * start.
 */
const reload = vi.hoisted(() => ({ read: (): unknown => undefined, kept: undefined as unknown }))
vi.mock('@/platform/useKept', () => ({
  useKept(_: string, read: () => unknown) {
    reload.read = read
    return reload.kept
  },
}))

const chosen = handover<string[]>('chosen')

/**
 * The newest hook is this form's own, so it is picked before another form opens.
 */
function openForm(id: string) {
  pages.query = { id }
  const got: string[][] = []
  const ask = useHandover(chosen, (value) => got.push(value))
  return { got, ask: () => ask('pages/form/supplierList'), show: pages.show.at(-1)! }
}

// Both forms have the same address, so only the symbol in the waiting map tells them apart. The
// second show finds nobody waiting.
test('what was chosen goes to the one who asked, once, and never to a later one', () => {
  const [first, second] = [openForm('1'), openForm('1')]
  second.ask()
  chosen.give(['a'])
  for (const { show } of [first, second, second]) show()
  expect([first.got, second.got]).toEqual([[], [['a']]])

  // Asking removes what lay under the key before the page opens.
  chosen.give(['nobody asked'])
  first.ask()
  first.show()
  expect(first.got).toEqual([])
})

test('after a reload the page that asked still gets it', async () => {
  openForm('7').ask()
  chosen.give(['a'])
  // The fresh module has an empty waiting map, so the stored address decides: id 8 differs and
  // leaves the value for 7.
  vi.resetModules()
  const reloaded = await import('./handover')
  const got: string[] = []
  for (const id of ['8', '7']) {
    pages.query = { id }
    reloaded.useHandover(reloaded.handover('chosen'), () => got.push(id))
    pages.show.at(-1)!()
  }
  expect(got).toEqual(['7'])
})

test('a page that was given nothing begins so again after a reload, and leaves what has been chosen for it meanwhile', () => {
  expect(useGiven(chosen.take)).toBeUndefined()
  // JSON drops the undefined value and leaves {}, which still counts as kept, so take is not asked
  // again.
  reload.kept = JSON.parse(JSON.stringify(reload.read()))
  chosen.give(['a'])
  expect(useGiven(chosen.take)).toBeUndefined()
  expect(chosen.take()).toEqual(['a'])
})
