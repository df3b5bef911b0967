/*
 * Checks the totals of the finance boards against those that the record lists give for the same
 * project department. One service with sample records and one login are shared by all tests, which
 * only read from them, so their order does not matter.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { plus } from '../../../src/service/decimals'
import type { FormRecordList } from '../../../src/service/types/formRecord'
import { startTestService, type TestService } from '../../testing/testService'

let service: TestService
let token: string
let place: { company_id: number; project_id: number }

// Over the records of the sample company.
beforeAll(async () => {
  // The service has to run before the login, and the login gives the token that each later call
  // sends.
  service = await startTestService({ sample: true })
  const mobile = '13800000003'
  token = (await service.call('userPasswordLogin', { mobile, password: 'sample' })).data.userinfo.token
  // The project with the lowest id; its company_id goes along because the list call takes both.
  place = service.db.get<typeof place>('select company_id, id as project_id from projects order by id')!
})
afterAll(() => service.close())

/**
 * One record per page is enough: the tests use only the sums and counts that come with the list.
 */
const sumsOf = async (title: string, group_sum_type: number): Promise<FormRecordList> =>
  (await service.call('getFormList', { ...place, title, group_sum_type, pagesize: 1 }, token)).data
const board = () => ({ product_id: place.project_id })

test.each([
  ['收发票', 'getReceiveInvoice'],
  ['开发票', 'getInvoiceList'],
] as const)('the board of %s adds up to what their list says', async (title, operation) => {
  const { data } = await service.call(operation, board(), token)
  const { sum_price = [] } = await sumsOf(title, 3)
  // Without this, a board and a list that are both empty would agree at 0 and prove nothing.
  expect(data.count).toBeGreaterThan(0)
  expect(data.count).toBe(plus(...sum_price.map(({ sum_price_1 = 0 }) => sum_price_1)))
  expect(data.count).toBe(plus(...data.list.map(({ count }) => count)))
})

test('the board of visa sheets counts them as the tabs of their list do', async () => {
  const { data } = await service.call('getVisaList', board(), token)
  const { group_count = [] } = await sumsOf('签证单', 1)
  // The list leaves out states without records, where the board gives 0, so the gaps are filled
  // before comparing. The order 1 to 4 has to be that in which the board gives its rows.
  const counts = [1, 2, 3, 4].map(
    (state) => group_count.find(({ check_status2 }) => check_status2 === state)?.count ?? 0,
  )
  expect(data.map(({ num }) => num)).toEqual(counts)
  // Shares are cut to two decimals, so their sum can miss 100 by a little: three equal ones of
  // 33.33 make 99.99.
  expect(Math.round(plus(...data.map(({ rate }) => rate)))).toBe(100)
})
