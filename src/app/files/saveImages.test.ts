/*
 * Runs the batch under fake timers, which also move `Date.now()`, so that the pauses between saves
 * cost no real time and can still be measured from the recorded moments.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { batchSaveImages } from './saveImages'

const saves: number[] = []

vi.mock('@/platform/permissionPrompt', () => ({ explainDuring: (_: string, act: () => unknown) => act() }))
vi.mock('@/platform/files', () => ({
  saveFile: () => saves.push(Date.now()),
  // Gives no file for a good address; the mocked save doesn't look at it.
  downloadFile: async (url: string) => {
    if (url === 'gone') throw Object.assign(new Error(), { status: 404 })
  },
}))

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('a picture that fails is counted and holds up no other', async () => {
  const [onProgress, onComplete, onError] = [vi.fn(), vi.fn(), vi.fn()]
  const saved = batchSaveImages(['a', 'gone', 'c'], { onProgress, onComplete, onError })
  await vi.runAllTimersAsync()
  expect(await saved).toMatchObject({ success: 2, failed: 1 })
  // Progress counts finished pictures, failed ones too, and isn't an index.
  expect(onProgress.mock.calls).toEqual([
    [1, 3],
    [2, 3],
    [3, 3],
  ])
  expect(onError.mock.calls).toEqual([[1, 'gone', '下载失败，状态码: 404']])
  expect(onComplete.mock.calls).toEqual([[2, 1]])
})

test('no second has more than ten saves, of which browsers drop the rest', async () => {
  saves.length = 0
  const saved = batchSaveImages(Array<string>(30).fill('a'), { maxConcurrent: 3 })
  await vi.runAllTimersAsync()
  expect(await saved).toMatchObject({ success: 30, failed: 0 })
  // Compares each save with the one ten places earlier: ten pauses of 120 ms make 1200, above the
  // 1000 that is asked for. Thirty saves give twenty such pairs.
  const tenthAfter = saves.slice(10).map((time, place) => time - saves[place]!)
  expect(tenthAfter).toHaveLength(20)
  expect(Math.min(...tenthAfter)).toBeGreaterThan(1000)
})
