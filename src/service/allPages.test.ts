import { expect, test, vi } from 'vitest'
import { allPages } from './allPages'

const rows = Array.from({ length: 2500 }, (_, id) => ({ id }))
const answer = ({ page, pagesize }: { page: number; pagesize: number }) => ({
  code: 1,
  data: {
    data: rows.slice((page - 1) * pagesize, page * pagesize),
    current_page: page,
    last_page: Math.ceil(rows.length / pagesize),
    total: rows.length,
  },
})

test('every page is asked for, and none counts when one is refused', async () => {
  const ask = vi.fn(async (page: Parameters<typeof answer>[0]) => answer(page))
  expect(await allPages(ask)).toMatchObject({ code: 1, data: { data: rows, total: 2500 } })
  // 2500 rows by 1000 make pages of 1000, 1000 and 500: one call that learns `last_page`, then two
  // more.
  expect(ask).toHaveBeenCalledTimes(3)

  const lost = async (wanted: Parameters<typeof answer>[0]) => wanted.page !== 3 && answer(wanted)
  expect(await allPages(lost)).toBe(false)
})
