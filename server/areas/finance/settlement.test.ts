/*
 * Sends operations as different users and checks which changes are accepted and what is stored
 * afterwards. One set of books is started before the tests and closed after them, so records and
 * granted rights stay there for the tests that follow. A reply's code tells the outcome, 1 for
 * accepted and 0 for refused, and reading the record again shows whether a refusal left it alone.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * Each column travels as an object of its own in save_data, and is_check is left out of the
 * request unless it is given.
 */
const write = async (who: Who, id: number, columns: object[], is_check?: 1) =>
  (await books.as(who, 'yc_save', { id, save_data: JSON.stringify(columns), ...(is_check && { is_check }) }))
    .code

test('a revised drawing goes through its review step by step', async () => {
  const id = await books.add('worker', '修订竣工图', { 修订内容: '一层平面图' })
  // Stage 0 is sent with is_check and stages 1 and 2 without it, so returning and restarting go as
  // a check, submitting and completing as a plain save.
  const turn = (stage: number, state: number, reamrk = '', who: Who = 'manager') =>
    write(who, id, [{ check_status2: stage }, { check_status: state }, { reamrk }], stage ? undefined : 1)
  const state = async () => {
    const { check_status2, check_status, reamrk } = await books.details('worker', id)
    return [check_status2, check_status, reamrk]
  }

  // The awaits in the array run in order, so the state is read after both refusals. A revision
  // that was never submitted can be neither completed nor returned.
  expect([await turn(2, 2), await turn(0, 3, '缺图签'), await state()]).toEqual([0, 0, [0, 0, '']])
  expect(await turn(1, 1, '', 'worker')).toBe(1)
  expect(await turn(0, 3, '缺图签')).toBe(1)
  expect(await books.details('worker', id)).toMatchObject({ reamrk: '缺图签', check_man: '周志强' })
  books.grant('other', '修订竣工图', '2')
  // The right granted above is not enough to submit again, and the reason for the return stays.
  expect([await turn(1, 1, '', 'other'), await state()]).toEqual([0, [0, 3, '缺图签']])
  // The empty reamrk sent along with the new submission replaces the old reason.
  expect([await turn(1, 1), await state()]).toEqual([1, [1, 1, '']])
  // A completed revision does not go back into review; it has to be restarted, which leaves it at
  // stage 0 and state 0.
  expect([await turn(2, 2), await turn(1, 1), await turn(0, 0), await state()]).toEqual([1, 0, 1, [0, 0, '']])
})

test('an issued invoice stays signed for through an edit, and the sums are those of all invoices', async () => {
  const add = (price1: string) => books.add('worker', '开发票', { 价税合计: price1 }, { price1 })
  const id = await add('100.10')
  await add('200.20')
  const signed = [{ check_status: 1 }, { ext1: '2026-05-04' }, { ext2: '沈国平' }]
  // Status and date without the name of who signed are refused: the three belong together.
  expect(await write('worker', id, [signed[0]!, signed[1]!])).toBe(0)
  expect(await write('worker', id, signed)).toBe(1)
  expect(await write('worker', id, [{ check_status: 0 }])).toBe(0)
  // Saving the form sends the signature's columns empty, and they must not overwrite what is
  // stored.
  await books.saveFields('worker', books.filled('开发票', { 价税合计: '100.10', 备注: '已寄出' }), {
    id,
    price1: '100.10',
    check_status: '',
    ext1: '',
    ext2: '',
  })
  expect(await books.details('worker', id)).toMatchObject({
    check_status: 1,
    ext1: '2026-05-04',
    ext2: '沈国平',
  })
  const { sum_price } = await books.list('worker', '开发票', { group_sum_type: 3 })
  expect(sum_price?.map((group) => [group.check_status, group.sum_price_1])).toEqual([
    [0, 200.2],
    [1, 100.1],
  ])
})

test('a folder tells what its invoices are, and the list of folders what lies in all of them', async () => {
  const [first, second] = [
    await books.add('worker', '发票夹', { 发票夹名称: '钢材' }),
    await books.add('worker', '发票夹', { 发票夹名称: '水泥' }),
  ]
  const receive = (发票类型: string, price1: string, price2: string, ext1: number | '') =>
    books.add('worker', '收发票', { 发票类型 }, { price1, price2, ext1 })
  await receive('专用发票', '0.1', '0.01', first)
  await receive('普通发票', '0.2', '', first)
  await receive('专用发票', '1000', '115.04', second)
  await receive('专用发票', '7', '1', '')
  // The page holds one folder, but the sums cover both: 0.1 + 0.2 + 1000 = 1000.3 and 0.01 +
  // 115.04 = 115.05. The invoice without a folder adds nothing to them, and an empty tax counts as
  // zero.
  const { data, sum_price } = await books.list('worker', '发票夹', { group_sum_type: 3, pagesize: 1 })
  expect(sum_price).toMatchObject([{ sum_price_1: 1000.3, sum_price_2: 115.05 }])
  expect(data).toMatchObject([{ id: second, group_count_50: { zhuanyong: 1, putong: 0 } }])
  const found = await books.list('worker', '发票夹', { group_sum_type: 3, keyword: '钢材' })
  // Plain floating point makes 0.1 + 0.2 into 0.30000000000000004, so an exact 0.3 shows that the
  // sum is not simply added up that way.
  expect(found.sum_price).toMatchObject([{ sum_price_1: 0.3 }])
  expect(found.data[0]?.group_sum_50).toEqual({ price_1: 0.3, price_2: 0.01 })
})

test('a project department has one final account, which emptied figures take back', async () => {
  const save = async (who: Who, approval_price: string, id = '') =>
    (
      await books.as(who, 'getSaveBalance', {
        id,
        approval_time: '2026-05-04',
        approval_price,
        close_price: '',
      })
    ).code
  const price = async (parent_id: number) =>
    (await books.as('worker', 'getBalanceInfo', { parent_id, types: '0,1,2' })).data.approval_price
  expect(await save('worker', '1,200')).toBe(1)
  // The account belongs to the project, so parent_id makes no difference to what is read.
  expect([await price(0), await price(7)]).toEqual(['1,200', '1,200'])
  expect([await save('worker', ''), await price(0)]).toEqual([1, ''])
  books.grant('other', '结算资料', '2')
  expect([await save('other', '5'), await price(0)]).toEqual([0, ''])
})

test('a new project department is asked for general facts, which its administrators fill in', async () => {
  const at = { project_id: books.other_project }
  const read = async () => (await books.as('neighbour', 'getProjectData', at)).data
  const { id, participating_unit } = await read()
  expect([id, participating_unit[0]]).toEqual(['', { label: '建设单位', value: '' }])
  // The & and the % must come through the request and back unchanged.
  const units = [{ label: '总包', value: '青禾 & 子公司 50%' }]
  const save = async (who: Who) =>
    (
      await books.as(who, 'projectInfoSave', {
        ...at,
        id: '',
        participating_unit: units,
        other: [],
        remark: '',
      })
    ).code
  expect([await save('worker'), await save('neighbour')]).toEqual([0, 1])
  expect(await read()).toMatchObject({ participating_unit: units, other: [] })
})
