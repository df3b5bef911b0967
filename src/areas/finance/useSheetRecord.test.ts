// @vitest-environment happy-dom
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import type { Reply } from '@/service/reply'
import type { FormRecord, FormRecordDetails } from '@/service/types/formRecord'
import { useSheetRecord } from './useSheetRecord'

/**
 * Vitest lifts the mock factories above the imports, so the state they share has to be hoisted
 * with them.
 */
const page = vi.hoisted(() => ({
  hooks: [] as (() => unknown)[],
  told: [] as string[],
  answer: undefined as unknown,
}))
// Stands in for the page: a hook runs once when it registers, and reading again runs whatever is
// in the list at that moment.
vi.mock('@/platform/pageHooks', () => ({
  onPageShow: (hook: () => unknown) => (page.hooks.push(hook), hook()),
  useReadAgain: () => () => Promise.all(page.hooks.map((hook) => hook())),
}))
vi.mock('@/platform/toast', () => ({ showToast: (text: string) => page.told.push(text) }))
vi.mock('@/service/api', () => ({ $api: { getFormDetails: () => Promise.resolve(page.answer) } }))

/**
 * The list has the record at 5, so a stored 5 leaves the list alone, while a stored 6 differs and
 * has it read once.
 */
const record = { id: 1, updatetime: 5 } as FormRecord
const stored = (updatetime: number) => ({ code: 1, data: { id: 1, updatetime } as FormRecordDetails })

test.each<[string, Reply<FormRecordDetails>, object]>([
  ['is as the list has it', stored(5), { lists: 0, closed: false, told: [] }],
  ['was changed by a colleague', stored(6), { lists: 1, closed: false, told: [] }],
  [
    'was deleted by him',
    { code: 0, msg: '已删除' } as Reply<FormRecordDetails>,
    { lists: 1, closed: true, told: ['已删除'] },
  ],
])('the list below the sheet is read again where the record %s', async (_, answer, outcome) => {
  const readList = vi.fn()
  const close = vi.fn()
  // Filled in place, because the mocks hold on to this very object. The list's hook is put in
  // directly, without being run, so its count starts at 0.
  Object.assign(page, { hooks: [readList], told: [], answer })
  const scope = effectScope()
  scope.run(() => useSheetRecord({ id: 1, record }, close))
  // The answer comes through promises; the scope must live until they have settled, or the watcher
  // would be stopped before it sees them.
  await new Promise((done) => setTimeout(done, 10))
  scope.stop()
  expect({ lists: readList.mock.calls.length, closed: close.mock.calls.length > 0, told: page.told }).toEqual(
    outcome,
  )
})
