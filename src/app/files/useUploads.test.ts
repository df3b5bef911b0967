// @vitest-environment happy-dom
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { uploadInto } from './ossFileUpload'
import { useUploads } from './useUploads'

// Without a kept value `useUploads` never reaches `onMounted`, which would need a component.
vi.mock('@/platform/toast', () => ({ showToast: () => {} }))
vi.mock('@/platform/useKept', () => ({ useKept: () => undefined }))
vi.mock('@/platform/shrinkImage', () => ({}))
vi.mock('./storageFolders', () => ({ getFileNamePre: (area: string) => `${area}/` }))
vi.mock('./ossFileUpload', () => ({
  uploadInto: vi.fn(async (folder: string) => ({ success: true, data: { path: `${folder}a.pdf` } })),
}))

const settled = () => new Promise((resolve) => setTimeout(resolve))

test('a file that its folder refuses has failed; tried again, it is registered but not sent twice', async () => {
  // One answer of `register` for each attempt: the first refuses, the retry accepts.
  const answers = [false, true]
  const onStored = vi.fn()
  const register = vi.fn(async () => answers.shift()!)
  // The scope stands in for a component, as `onScopeDispose` needs an active one.
  const uploads = effectScope().run(() => useUploads(onStored, { area: 'p_qvbank', register }))!
  const item = uploads.addFile(new File([], 'a.pdf'))
  await settled()
  // Failed, still pending and not reported to the host.
  expect([item.status, uploads.pending.length, onStored.mock.calls.length]).toEqual([3, 1, 0])
  // Saved now, what it belongs to would be without it.
  expect(uploads.isReady()).toBe(false)

  uploads.retryUpload(item)
  await settled()
  expect([item.status, item.catalog, uploads.isReady()]).toEqual([1, 'p_qvbank/a.pdf', true])
  expect(onStored).toHaveBeenCalledOnce()
  // The first attempt has set `catalog`, so the retry skips the sending and goes straight to
  // `register`.
  expect(uploadInto).toHaveBeenCalledOnce()
})

test('what has failed without a line goes on when it is back, and what was refused waits for the user', async () => {
  // Taken in order by the first file, the second file and the second file's retry. The fourth
  // would let a wrongly repeated first file succeed, and the last check would show it.
  const answers = [false, false, true, true]
  const uploads = effectScope().run(() => useUploads(() => {}, { register: async () => answers.shift()! }))!
  const add = async (name: string) => {
    const item = uploads.addFile(new File([], name))
    await settled()
    return item
  }
  const refused = await add('a.pdf')
  // `onLine` is read at the moment of failure, so only the file added under this spy is marked to
  // go on by itself.
  const line = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const lost = await add('b.pdf')
  line.mockReturnValue(true)
  window.dispatchEvent(new Event('online'))
  await settled()
  expect([refused.status, lost.status]).toEqual([3, 1])
})
