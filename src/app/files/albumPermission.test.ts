/*
 * Puts a stubbed `albumShell` on `window` and checks, for each right that it reports, both the
 * answer and what the user is told.
 */
import { expect, test, vi } from 'vitest'
import { checkAndRequestPermission } from './albumPermission'

/**
 * Hoisted, since `vi.mock` is lifted above the imports and its factory needs the spy.
 */
const showToast = vi.hoisted(() => vi.fn())
vi.mock('@/platform/toast', () => ({ showToast }))

// `ask` is given only with "prompt", the one right that leads to a question. An unknown right such
// as "restricted" is refused without a message.
test.each([
  { right: 'granted', may: true },
  { right: 'denied', may: false, told: '请在设置中开启相册权限' },
  { right: 'prompt', ask: async () => true, may: true },
  { right: 'prompt', ask: async () => false, may: false, told: '需要相册权限才能保存图片' },
  { right: 'prompt', ask: () => Promise.reject(new Error()), may: false, told: '请求相册权限失败' },
  { right: 'restricted', may: false },
])('with the right $right the app may write to the album: $may $told', async ({ right, ask, may, told }) => {
  vi.stubGlobal('window', { albumShell: { right: async () => right, ask } })
  showToast.mockClear()
  expect(await checkAndRequestPermission()).toBe(may)
  expect(showToast.mock.calls.flat()).toEqual(told ? [told] : [])
})

test('a browser, which has no album, saves without asking', async () => {
  vi.stubGlobal('window', {})
  expect(await checkAndRequestPermission()).toBe(true)
})
