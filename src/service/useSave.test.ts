/*
 * Runs `useSave` against a made-up service and page, and tells from the `request_id` of the calls
 * whether one counts as a repeat or as a new entry. The mocks let a test decide when an answer
 * comes and when the page is left. `context` and `toasts` outlive a test, as does the map
 * `onTheirWay`, so a test that swaps the page puts the former one back.
 */
import { expect, test, vi } from 'vitest'
import { saveUnderWay } from '@/platform/saveUnderWay'
import type { Params } from './httpClient'
import type { Reply } from './reply'
import { useSave } from './useSave'

/**
 * `vi.mock` is lifted above the imports, and `vi.hoisted` lifts this list with it. `context` can
 * stay where it is, being read only once `usePageContext` is called.
 */
const toasts = vi.hoisted(() => [] as (string | undefined)[])
/** What leaves the page, once its moment has come. */
let leaveNow = () => {}
const sheet = { close: () => {}, isDraft: true }
const context = { page: { layers: [] as object[] }, lostSaves: new Map<string, string>() }
vi.mock('@/app/session/workspace', () => ({ workspaceIds: () => ({}) }))
vi.mock('@/platform/pageHooks', () => ({
  usePageContext: () => context,
  useLeave: () => (_: number, go: () => void) => (leaveNow = go),
}))
vi.mock('@/platform/useKept', () => ({ useKept: () => undefined }))
vi.mock('@/platform/toast', () => ({
  hideMessage: () => {},
  showToast: (text?: string) => toasts.push(text),
}))

/** A service that answers in this order, and notes the id of each call. */
function serviceAnswering(...replies: Reply<string>[]) {
  const ids: unknown[] = []
  const send = ({ request_id }: Params) => {
    ids.push(request_id)
    return Promise.resolve(replies.shift() ?? false)
  }
  return { ids, send }
}

test('all tries are the same call until one is accepted', async () => {
  const accepted = { code: 1, msg: '添加成功', data: 'new' }
  const { ids, send } = serviceAnswering(false, { code: 0, msg: '名称重复', data: '' }, accepted, accepted)
  const { save } = useSave()
  const outcomes = []
  for (let tap = 0; tap < 4; tap++) outcomes.push(await save(send, {}))
  expect(outcomes).toEqual([false, false, true, true])
  expect(ids[0]).toBe(ids[1])
  expect(ids[1]).toBe(ids[2])
  // Three tries share one id; acceptance drops it, and the fourth tap draws another.
  expect(new Set(ids).size).toBe(2)
  expect(toasts.filter(Boolean)).toEqual(['名称重复', '添加成功', '添加成功'])
})

test('another sheet is another entry, unless it sends the same before the page has shown what is stored', async () => {
  const { ids, send } = serviceAnswering(false, false, false, false)
  const { save } = useSave()
  const inNewSheet = async (params: Params) => {
    // A copy, as ids are kept by the object itself: the same `sheet` again would be the same
    // draft.
    context.page.layers = [{ ...sheet }]
    await save(send, params)
    context.page.layers = []
  }
  await inNewSheet({ money: 100 })
  await inNewSheet({ money: 250 })
  await inNewSheet({ money: 100 })
  context.lostSaves.clear()
  await inNewSheet({ money: 100 })
  // The third sheet finds the id of 100 in `lostSaves`; after `clear` the fourth gets a new one,
  // which with that of 250 makes 3.
  expect(ids[2]).toBe(ids[0])
  expect(new Set(ids).size).toBe(3)
})

test('a second tap does nothing while what follows is under way, nor before the page has left', async () => {
  const { ids, send } = serviceAnswering({ code: 1, data: '' }, { code: 1, data: '' })
  const { save, leave, isSaving } = useSave()
  let finish: (() => void) | undefined
  const first = save(send, {}, () => new Promise<void>((done) => (finish = done)))
  // `accepted` runs only after the reply has been awaited, so `finish` isn't there right after the
  // call.
  await vi.waitFor(() => expect(finish).toBeDefined())
  await save(send, {})
  finish!()
  await first
  expect(isSaving.value).toBe(false)

  await save(send, {}, () => leave(800, () => {}))
  await save(send, {})
  expect(isSaving.value).toBe(true)
  expect(ids).toHaveLength(2)
  // It may still be open below the next page, and be used again.
  leaveNow()
  expect(isSaving.value).toBe(false)
})

test('what nobody waits for is the same entry on a new page, until its answer is there', async () => {
  const ids: unknown[] = []
  const answers: ((reply: Reply<string>) => void)[] = []
  const send = ({ request_id }: Params) => {
    ids.push(request_id)
    return new Promise<Reply<string>>((resolve) => answers.push(resolve))
  }
  async function saveAndLeave(save: ReturnType<typeof useSave>['save'], num: number) {
    const saved = save(send, { num })
    // `save` has run up to `coverUntil` without a pause, so the cover is there already; awaiting
    // `saved` first would wait for an answer that hasn't come.
    saveUnderWay.value!.goWithout(() => {})
    expect(await saved).toBe(false)
  }
  const { save } = useSave()
  await saveAndLeave(save, 1)
  const former = { ...context }
  Object.assign(context, { page: { layers: [] }, lostSaves: new Map() })
  // `useSave` takes the page and `lostSaves` from `context` when it is called, hence a new call;
  // with both new, only `onTheirWay` can know the id.
  await saveAndLeave(useSave().save, 1)
  expect(ids[1]).toBe(ids[0])
  // Of another project department, for one.
  Object.assign(context, { page: { layers: [], query: { id: 2 } }, lostSaves: new Map() })
  await saveAndLeave(useSave().save, 1)
  expect(ids[2]).not.toBe(ids[0])
  Object.assign(context, former)

  answers.forEach((answer) => answer({ code: 1, data: '' }))
  await Promise.resolve()
  // Sends 2, as the first page's `lostSaves` still has the id for 1. A new id here shows that the
  // late acceptance has taken the old one from the draft.
  await saveAndLeave(save, 2)
  expect(ids[3]).not.toBe(ids[0])
})

test('a page hears that others have changed what it shows, and of nothing else', async () => {
  const newer = { is_outdated: 1, present: '工程二部' }
  // Both replies refuse with code 0; only the second, with `is_outdated` in its data, leads to
  // `outdated`.
  const { send } = serviceAnswering(
    { code: 0, msg: '名称重复', data: '' },
    { code: 0, msg: '', data: newer as unknown as string },
  )
  const outdated = vi.fn()
  const { save } = useSave({ outdated })
  await save(send, {})
  expect(outdated).not.toHaveBeenCalled()
  await save(send, {})
  expect(outdated).toHaveBeenCalledWith(newer, '')
})
