/*
 * Runs the choice of links for a new task against a mocked service, and checks what becomes a
 * link, when, and what outlasts a lost or late reply. Each test opens it with the default replies
 * or with its own set beforehand, waits for the first load, then ticks entries on offer and
 * confirms them. Links are mostly compared as the ids that a task would send.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { $api } from '@/service/api'
import { linkIds, type LinkGroup } from './taskLinks'
import { useTaskLinks } from './useTaskLinks'

vi.mock('@/app/session/workspace', () => ({ workspaceIds: () => ({ company_id: 1, project_id: 2 }) }))
vi.mock('@/service/api', () => ({
  $api: {
    get_select_list: vi.fn(),
    getProjectMessageList: vi.fn(),
    getLogList: vi.fn(),
    snapshotList: vi.fn(),
  },
}))

/**
 * With last_page 1 the first page of forms is also the last, so a single load brings everything.
 */
const page = (data: object[], last_page = 1) => ({ code: 1, data: { data, last_page } }) as never
const forms = [
  { name: '签证单', arrays: [31, 35, 36].map((id) => ({ id, form_id: 7, form_data_title: `QZ-${id}` })) },
]
/**
 * A timer fires only after the waiting promise callbacks, so the chain of mocked replies has run
 * through by then.
 */
const settled = () => new Promise((done) => setTimeout(done))

beforeEach(() => {
  vi.mocked($api.get_select_list).mockResolvedValue(page(forms))
  vi.mocked($api.getProjectMessageList).mockResolvedValue(page([]))
  vi.mocked($api.getLogList).mockResolvedValue(page([{ id: 4, content: '浇筑' }]))
  vi.mocked($api.snapshotList).mockResolvedValue(page([]))
})

async function open(start = {}) {
  const linked = ref<LinkGroup[]>([])
  // What is found for the start goes before the links already there instead of replacing them.
  const links = useTaskLinks(linked, start, (found) => linked.value.unshift(...found))
  await settled()
  const tick = (...ids: number[]) => {
    for (const { list } of links.offered.value) {
      for (const entry of list) if (ids.includes(Number(entry.id))) entry.select = !entry.select
    }
  }
  return { linked, links, tick }
}

it('sends the confirmed links by their kinds, in the order of the list', async () => {
  const { linked, links, tick } = await open()
  // The order of ticking doesn't count: confirming filters the offered lists, so 35 before 31
  // still gives '31,35', and form 7 is named once for each record.
  tick(4, 35, 31)
  expect(linked.value).toEqual([])
  links.confirm()
  expect(linkIds(linked.value)).toEqual({
    form_ids: '7,7',
    form_data_id: '31,35',
    notice_ids: '',
    log_ids: '4',
    snapshot_ids: '',
  })

  const [{ list }] = linked.value as [LinkGroup]
  // Removing also unticks the entry on offer; otherwise the next confirm would bring 31 back
  // beside 35 and 36.
  links.remove('签证单', list[0]!)
  tick(36)
  links.confirm()
  expect(linkIds(linked.value)).toMatchObject({ form_data_id: '35,36', log_ids: '4' })
})

it('begins with the record from which the task starts, and leaves the links to the user from then on', async () => {
  const { linked, links, tick } = await open({ id: '4', type: '2' })
  expect(linkIds(linked.value)).toMatchObject({ form_data_id: '', log_ids: '4' })
  tick(31)
  links.confirm()
  // Narrowing loads everything anew and finds log 4 again, but the start is no longer sought, so
  // the confirmed links stay as they are.
  await links.narrow()
  expect(linkIds(linked.value)).toMatchObject({ form_data_id: '31', log_ids: '4' })
})

it('asks again for what got lost before the task is saved, and keeps what was linked meanwhile', async () => {
  // The two lost replies are used up by the opening load and by the first started(), which loads
  // again; the second started() gets the default reply.
  vi.mocked($api.getLogList).mockResolvedValueOnce(false).mockResolvedValueOnce(false)
  const { linked, links, tick } = await open({ id: '4', type: '2' })
  tick(31)
  links.confirm()
  expect(await links.started()).toBe(false)
  expect(await links.started()).toBe(true)
  expect(linkIds(linked.value)).toMatchObject({ form_data_id: '31', log_ids: '4' })
})

it('keeps nobody waiting for the links who starts from no record', async () => {
  // This load never ends, so started() must answer without awaiting it.
  vi.mocked($api.getLogList).mockReturnValueOnce(new Promise(() => {}))
  const { links } = await open()
  expect(await links.started()).toBe(true)
})

it('offers a record once that comes again on a further page, and lets the list ask for the next one', async () => {
  // Page 2 of 9 repeats the same three records. All are known, so it adds an empty group, the last
  // one expected below.
  vi.mocked($api.get_select_list).mockResolvedValue(page(forms, 9))
  const { links } = await open()
  await links.loadMore()
  expect(links.offered.value.map(({ list }) => list.map(({ id }) => id))).toEqual([[31, 35, 36], [4], []])
})

it('offers one application or one other kind alone, and drops what comes late for another filter', async () => {
  const { links } = await open()
  const titles = () => links.offered.value.map(({ title }) => title)
  expect(titles()).toEqual(['签证单', '日志'])

  // The reply for application 31 is held back until the filter has changed again; by then its turn
  // is over and it must add nothing.
  let answer: (reply: never) => void = () => {}
  vi.mocked($api.get_select_list).mockReturnValueOnce(new Promise((done) => (answer = done)))
  const late = links.narrow({ menu_id: 31 })
  await links.narrow({ title: '日志' })
  answer(page(forms))
  await late
  expect(titles()).toEqual(['日志'])
})
