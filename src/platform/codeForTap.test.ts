/*
 * Checks that a failed load is tried again by the next tap and a loaded one is kept.
 */
import { expect, test, vi } from 'vitest'
import { codeForTap } from './codeForTap'

/**
 * Vitest moves vi.mock above the imports, so the list its factory uses must be hoisted, too.
 */
const told = vi.hoisted(() => [] as string[])
vi.mock('./toast', () => ({
  showToast: (text: string) => told.push(text),
  underVeil: (work: Promise<unknown>) => (told.push('veil'), work),
}))

test('the first tap fetches the code; what did not come is fetched by the next', async () => {
  const load = vi
    .fn<() => Promise<string>>()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue('viewer')
  const viewer = codeForTap(load)
  expect([await viewer(), await viewer(), await viewer()]).toEqual([undefined, 'viewer', 'viewer'])
  // The third tap adds no veil, as it loads nothing.
  expect(told).toEqual(['veil', '没有打开，请检查网络后重试', 'veil'])
})
