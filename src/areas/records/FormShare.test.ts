// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import { open } from '@/platform/pageStack'
import { storageSet } from '@/platform/storage'
import { permissionStore } from '@/service/permissionStore'
import FormShare from './FormShare.vue'

vi.mock('@/platform/pageHooks', () => ({ useLeave: () => () => {}, usePageContext: () => ({ page: {} }) }))
// Only `open` is replaced; the rest of the module stays real. The tests read from the mock which
// page and query would have been opened.
vi.mock('@/platform/pageStack', async (original) => ({ ...(await original<object>()), open: vi.fn() }))
vi.mock('@/service/api', () => ({ $api: {} }))

const record = { id: 7, url: '/pages/form/index', title: '施工合同', formId: 3 }
const events: unknown[] = []

// The event list and the mock's calls are shared by all tests here, and the last test counts both
// exactly.
beforeEach(() => {
  events.length = 0
  vi.mocked(open).mockClear()
  storageSet('project_id', 5)
})

type Props = InstanceType<typeof FormShare>['$props']

/**
 * Replaces the whole body, so the queries below find only the entries of the latest sheet.
 */
function openSheet(props: Props) {
  document.body.innerHTML = '<main></main>'
  // The render function spreads this reactive copy, so a later assignment such as `state.hideMenu`
  // draws the same sheet anew.
  const state = reactive({ ...record, ...props })
  const app = createApp(() =>
    h(FormShare, {
      ...state,
      show: true,
      onClose: () => events.push('close'),
      onChangeShow: (show: boolean) => events.push(show),
      onCustomNavTo: (url: string) => events.push(url),
    }),
  )
  app.mount('main')
  return state
}

const entries = () => [...document.querySelectorAll<HTMLElement>('.share-entry')]
/**
 * A disabled entry gives an empty array, which flatMap drops; the others give their text.
 */
const able = () =>
  entries().flatMap((entry) => (entry.getAttribute('aria-disabled') === 'true' ? [] : entry.textContent))
const tap = (text: string) =>
  entries()
    .find((entry) => entry.textContent === text)!
    .click()

test('编辑 needs the right as soon as rights are known, and never shows where the page hides it', async () => {
  const state = openSheet({})
  // Expects that no rights have been set yet. The store is shared, so a test that sets some must
  // not run before this one.
  expect(able()).toEqual(['编辑', '发布任务', '关注', '操作记录'])
  permissionStore.setPermissions({ c_auth: '0,1', p_auth: '2' })
  await nextTick()
  expect(able()).not.toContain('编辑')
  // Either side is enough: 3 among the company's rights, or 0 among the project's. The '0,1' and
  // '2' above hold neither in the right place.
  for (const permissions of [
    { c_auth: '3', p_auth: '' },
    { c_auth: '', p_auth: '2,0' },
  ]) {
    permissionStore.setPermissions(permissions)
    await nextTick()
    expect(able()).toContain('编辑')
  }
  state.hideMenu = ['edit']
  // Both sides grant the right here, so only `hideMenu` can keep the entry away.
  permissionStore.setPermissions({ c_auth: '3', p_auth: '0' })
  await nextTick()
  expect(able()).not.toContain('编辑')
})

// A hidden 编辑 is gone while a disabled one still counts as an entry: with `hidden` set, that makes
// 3 against 4.
test.each<[Props, number]>([
  [{ hideMenu: ['edit'] }, 5],
  [{ hideMenu: ['edit'], hidden: true }, 3],
  [{ disabled: ['edit'], hidden: true }, 4],
])('with %o there are %i entries', (props, count) => {
  openSheet(props)
  expect(entries()).toHaveLength(count)
  expect(able()).not.toContain('编辑')
})

// The kind of record decides the `type` in the query: 发布任务 sends 2 for kind 4 but 0 for 1 and '9',
// and 操作记录 sends 1 for kind 10 but 8 for 8.
test.each([
  [1, '发布任务', { id: 7, type: 0 }],
  [4, '发布任务', { id: 7, type: 2 }],
  ['9', '发布任务', { id: 7, type: 0 }],
  [10, '操作记录', { id: 7, type: 1 }],
  [8, '操作记录', { id: 7, type: 8 }],
])('for a record of kind %s %s tells the page %o', (type, entry, query) => {
  openSheet({ type })
  tap(entry)
  expect(vi.mocked(open).mock.lastCall?.[1]).toEqual(query)
})

test('编辑 reloads the record behind the form it opens, or leaves the form to the page', () => {
  openSheet({ noDel: true, pid: 9 })
  tap('编辑')
  expect(open).toHaveBeenCalledWith(record.url, { id: 7, title: '施工合同', formId: 3, isAddForm: 1, pid: 9 })
  expect(events).toEqual(['close', false])
  openSheet({ customEdit: true })
  tap('编辑')
  // The first two events belong to the sheet before. With `customEdit` the page gets the address,
  // and `open` still has its single call from the first sheet.
  expect(events.slice(2)).toEqual([record.url, false, 'close'])
  expect(open).toHaveBeenCalledOnce()
})
