// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { createApp, h, type Component } from 'vue'
import { storageRemove, storageSet } from '@/platform/storage'
import { $api } from '@/service/api'
import projectDashboard from './projectDashboard.vue'
import projectDashboardInvoice from './projectDashboardInvoice.vue'
import projectDashboardPay from './projectDashboardPay.vue'

vi.mock('@/platform/pageHooks', () => ({ onPageShow: (hook: () => unknown) => void hook() }))
vi.mock('@/service/api', () => ({
  $api: { getIncomeExpend: vi.fn(), getReceiveInvoice: vi.fn(), getInvoiceList: vi.fn() },
}))

const projects = [
  { project_id: 7, project_name: '城东', logo: '' },
  { project_id: 8, project_name: '城西', logo: '' },
]
/** Rights on the boards: for each the places of the parts that are on, or nothing for a board that is off. */
const rights = (...boards: (number[] | undefined)[]) =>
  boards.map((on) => ({
    name: '',
    select: Boolean(on),
    list: Array.from({ length: 6 }, (_, part) => ({ name: '', select: on?.includes(part) ?? false })),
  }))
/**
 * A timer fires after the promise callbacks already queued, so mocked answers and the redraw they
 * cause are through when it resolves.
 */
const settled = () => new Promise((done) => setTimeout(done))

/**
 * Gives back a reader instead of the text, so that a test can look again after a tap.
 */
async function open(board: Component, permission: ReturnType<typeof rights>, projectList = projects) {
  document.body.innerHTML = '<main></main>'
  const app = createApp(() => h(board, { projectList, permission }))
  app.config.warnHandler = () => {}
  app.mount('main')
  await settled()
  return () => document.querySelector('main')!.textContent!.replace(/\s+/g, '')
}

/**
 * The same sum goes into count_0 and count_1, so one reply fits both boards that use it. Every
 * rate is 0.00%, so another share on screen must have been worked out from the counts.
 */
const totals = (count: number, ...counts: number[]) => ({
  code: 1,
  data: {
    count_0: count,
    count_1: count,
    list: counts.map((part, place) => ({
      data_key: `类${place}`,
      count: part,
      num: place,
      rate: '0.00%',
      data_type: place + 1,
    })),
  },
})

// Without this, the projects stored by one case would decide where the next board begins.
afterEach(() => storageRemove('project_id', 'board_project_id'))

// An empty list is a board that is on with its parts off, so the project name stays; undefined
// switches the board off.
test.each([
  [[0, 1, 2, 3, 4, 5], '城东 收发票 ¥30.001条 甲公司 ¥30.002条 开发票 ¥40.001条 5月4日 ¥40.00'],
  [[4], '城东 开发票 ¥40.00'],
  [[0], '城东 收发票 1条'],
  [[], '城东'],
  [undefined, '暂无权限'],
])('with the parts %j the board of invoices shows: %s', async (parts, text) => {
  const answer = (data_key: string, count: number, num: number | '') => ({
    code: 1,
    data: { count, list: [{ data_key, count, num }] },
  })
  vi.mocked($api.getReceiveInvoice).mockResolvedValue(answer('甲公司', 30, 2))
  vi.mocked($api.getInvoiceList).mockResolvedValue(answer('5月4日', 40, ''))
  expect((await open(projectDashboardInvoice, rights([], [], [], parts)))()).toBe(text.replaceAll(' ', ''))
})

test('invoices whose figures got lost are not taken for none', async () => {
  const none = { code: 1, data: { count: 0, list: [] } }
  // One failed call is enough: the other answers with a true zero, and the board must still say
  // that something did not load.
  vi.mocked($api.getReceiveInvoice).mockResolvedValue(false)
  vi.mocked($api.getInvoiceList).mockResolvedValue(none)
  const text = await open(projectDashboardInvoice, rights([], [], [], [0, 1, 2, 3]))
  expect(text()).toContain('没有加载出来')
})

test('where nothing adds up, shares are 0', async () => {
  vi.mocked($api.getIncomeExpend).mockResolvedValue(totals(0, 0))
  const text = await open(projectDashboard, rights([0, 1]))
  expect(text()).toContain('类0(0笔)¥0.000.00%')
  expect(document.body.innerHTML).not.toContain('NaN')
})

test('what was paid back keeps its sign, and shares are of the sizes', async () => {
  // The sizes add up to 50 + 350 + 100 = 500, hence 10%, 70% and 20%; dividing by the total of
  // -200 would give 175% for -350.
  vi.mocked($api.getIncomeExpend).mockResolvedValue(totals(-200, 50, -350, 100))
  const text = await open(projectDashboardPay, rights([], [0, 1]))
  expect(text()).toMatch(
    /总金额-¥200.00类0\(0笔\)¥50.0010.00%类1\(1笔\)-¥350.0070.00%类2\(2笔\)¥100.0020.00%/,
  )
})

test('one category at a time shows its small ones, and only the answer to the last tap counts', async () => {
  vi.mocked($api.getIncomeExpend).mockResolvedValue(totals(10, 7, 3))
  const text = await open(projectDashboardPay, rights([], [1]))
  const tap = (place: number) => document.querySelectorAll<HTMLElement>('.category')[place]!.click()
  const answers: ((reply: ReturnType<typeof totals>) => void)[] = []
  // Replies are held back from here on, so the test can answer the second tap first and the first
  // one late.
  vi.mocked($api.getIncomeExpend).mockImplementation(() => new Promise((done) => answers.push(done)))
  tap(0)
  tap(1)
  answers[1]!(totals(3, 3, 0))
  await settled()
  answers[0]!(totals(7, 7))
  await settled()
  // The second category has place 1, thus data_type 2, which is sent as pid.
  expect($api.getIncomeExpend).toHaveBeenLastCalledWith({ product_id: 7, search_type: 1, pid: 2 })
  expect(document.querySelectorAll('.childs')).toHaveLength(1)
  // 类1 holds 3 of 10, so 30.00%. 类0 below it holds 3 of 3 yet shows 0.00%, the rate from the
  // reply; its num of 0 appears as --.
  expect(text()).toMatch(/类1\(1笔\)¥3.0030.00%类0¥3.000.00%,--笔类1¥0.000.00%,1笔$/)
})

// The id chosen on the boards goes first, then that of the workplace, then the first project; 99
// is not in the list, so 8 from project_id is used.
test.each([
  ['the first one', {}, 7],
  ['where the user works', { project_id: 8 }, 8],
  ['the one chosen on the boards', { project_id: 7, board_project_id: 8 }, 8],
  ['no longer one that he has left', { project_id: 8, board_project_id: 99 }, 8],
])('a board begins with %s', async (_, stored, product_id) => {
  for (const [key, id] of Object.entries(stored)) storageSet(key, id)
  vi.mocked($api.getIncomeExpend).mockResolvedValue(totals(0))
  await open(projectDashboard, rights([0, 1]))
  expect($api.getIncomeExpend).toHaveBeenLastCalledWith({ product_id, search_type: 0 })
})
