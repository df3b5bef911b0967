import { expect, test, vi } from 'vitest'
import { batchSaveImages } from './saveImages'

vi.mock('@/platform/permissionPrompt', () => ({ explainDuring: (_: string, act: () => unknown) => act() }))
vi.mock('@/platform/files', () => ({
  saveFile: () => {},
  downloadFile: async (url: string) => {
    if (url === 'gone') throw Object.assign(new Error(), { status: 404 })
  },
}))

test('a picture that fails is counted and holds up no other', async () => {
  const [onProgress, onComplete, onError] = [vi.fn(), vi.fn(), vi.fn()]
  const result = await batchSaveImages(['a', 'gone', 'c'], { onProgress, onComplete, onError })
  expect(result).toMatchObject({ success: 2, failed: 1 })
  expect(onProgress.mock.calls).toEqual([
    [1, 3],
    [2, 3],
    [3, 3],
  ])
  expect(onError.mock.calls).toEqual([[1, 'gone', '下载失败，状态码: 404']])
  expect(onComplete.mock.calls).toEqual([[2, 1]])
})
