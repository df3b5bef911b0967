// @vitest-environment happy-dom
import { describe, expect, test, vi } from 'vitest'
import type { PagedList, Reply } from '@/service/reply'
import { usePagedList } from './usePagedList'

// `usePagedList` hands `refresh` to this hook; the stub never calls it, so only the tests refresh.
vi.mock('@/platform/pageHooks', () => ({ onPageShow: () => {} }))

/** A list whose answers come when the test says so. */
function openList() {
  // One entry for each page asked for, in the order of asking: the index isn't the page number.
  const asked: {
    page: number
    answer: (...rows: string[]) => Promise<void>
    fail: () => Promise<void>
    refuse: (msg: string) => Promise<void>
  }[] = []
  const list = usePagedList<string>(
    (page) =>
      new Promise<Reply<PagedList<string>>>((resolve) => {
        // Waits for a timer after the answer, so that the promise steps in `load` are through
        // before a test looks at the view.
        const reply = async (answer: Reply<PagedList<string>>) => {
          resolve(answer)
          await new Promise((done) => setTimeout(done))
        }
        asked.push({
          page,
          answer: (...data) => reply({ code: 1, data: { data, current_page: page, last_page: 3, total: 6 } }),
          fail: () => reply(false),
          refuse: (msg) => reply({ code: 403, msg } as Reply<PagedList<string>>),
        })
      }),
  )
  // The promise is dropped, since it waits for an answer that the test gives only later.
  return { ...list, asked, next: () => void list.view.value.onLoad() }
}

test('only the answer of the latest search counts, however late the first one comes', async () => {
  const { asked, reload, view } = openList()
  reload()
  reload()
  await asked[1]!.answer('new')
  await asked[0]!.answer('old')
  expect(view.value).toMatchObject({ data: ['new'], model: false })
})

// `next` does nothing while a page loads. The failed load leaves the list at page 1, so page 2 is
// asked for again; page 3 is the last, so the `next` after it asks for nothing.
test('a page is asked for once at a time, and again after it failed', async () => {
  const { asked, reload, next, view } = openList()
  reload()
  next()
  await asked[0]!.answer('a')
  next()
  next()
  await asked[1]!.fail()
  expect(view.value).toMatchObject({ data: ['a'], model: false, failed: true })
  next()
  await asked[2]!.answer('b')
  next()
  await asked[3]!.answer('c')
  next()
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 2, 3])
  expect(view.value).toMatchObject({ data: ['a', 'b', 'c'], finished: true, failed: false })
})

test('a return to the page renews the loaded rows without taking them away', async () => {
  const { asked, reload, refresh, next, view } = openList()
  reload()
  await asked[0]!.answer('a')
  next()
  await asked[1]!.answer('b')

  // Asks for pages 1 and 2 at once, as asked[2] and asked[3]. The rows change only when both are
  // there, in the order of the pages and not of the answers.
  refresh()
  expect(view.value).toMatchObject({ data: ['a', 'b'], model: false })
  await asked[3]!.answer('b2')
  await asked[2]!.answer('a2')
  expect(view.value.data).toEqual(['a2', 'b2'])

  // After a lost answer a quiet load asks for both pages once more. Those requests stay open here,
  // so the old rows remain and no failure shows.
  refresh()
  await asked[4]!.fail()
  await asked[5]!.answer('b3')
  expect(view.value).toMatchObject({ data: ['a2', 'b2'], failed: false })

  refresh()
  reload()
  expect(view.value).toMatchObject({ data: [], model: true })
})

test('whoever may no longer see a list is told so, and sees neither rows nor sums', async () => {
  const { asked, reload, refresh, answer, view } = openList()
  reload()
  await asked[0]!.answer('a')
  refresh()
  await asked[1]!.refuse('您暂无权限')
  expect(view.value).toMatchObject({ data: [], failed: true, refusal: '您暂无权限' })
  expect(answer.value).toBeUndefined()
})

test('the sums of what was searched for before go with its rows when the next answer gets lost', async () => {
  const { asked, reload, answer } = openList()
  reload()
  await asked[0]!.answer('a')
  // Empties the rows but leaves `answer`, which goes only once the load has failed with no rows on
  // show.
  reload()
  await asked[1]!.fail()
  expect(answer.value).toBeUndefined()
})

describe('while others change a long list', () => {
  /** A list of pages with two rows, as the service has it at each moment. */
  function openShared() {
    const stored = [1, 2, 3, 4, 5, 6].map((id) => ({ id }))
    const list = usePagedList<{ id: number }>((page) =>
      Promise.resolve({
        code: 1,
        data: {
          data: stored.slice((page - 1) * 2, page * 2),
          current_page: page,
          last_page: Math.ceil(stored.length / 2),
          total: stored.length,
        },
      }),
    )
    const ids = () => list.rows.value.map(({ id }) => id)
    return { ...list, stored, ids, next: () => list.view.value.onLoad() }
  }

  test('none of its rows comes twice or is left out', async () => {
    const { stored, ids, reload, next } = openShared()
    await reload()
    // Page 2 is now 2 and 3. One row comes again and the total has grown by one, so nothing was
    // missed.
    stored.unshift({ id: 7 })
    await next()
    expect(ids()).toEqual([1, 2, 3])
    // Five rows are left and page 3 is only 6. No row comes again though the total fell by two, so
    // pages 1 to 3 are read anew, which brings 4 and 5. The deleted row 1 stays on show.
    stored.splice(0, 2)
    await next()
    await next()
    expect(ids().sort()).toEqual([1, 2, 3, 4, 5, 6])
  })

  test('a row that moves to a page read before comes all the same', async () => {
    const { stored, ids, reload, next } = openShared()
    await reload()
    // Row 2 comes again on page 2 while the total is still 6, so page 1 is read again too and 6 is
    // found there.
    stored.unshift(stored.pop()!)
    await next()
    expect(ids()).toEqual([1, 2, 6, 3])
    await next()
    expect(ids()).toEqual([1, 2, 6, 3, 4, 5])
  })

  test('a row that the user moves while further ones load stays where he put it', async () => {
    const { rows, ids, reload, next } = openShared()
    await reload()
    // Not awaited yet: the rows are turned round while page 2 is under way, and `load` must read
    // them after the answer, not before.
    const coming = next()
    rows.value = [...rows.value].reverse()
    await coming
    expect(ids()).toEqual([2, 1, 3, 4])
  })
})
