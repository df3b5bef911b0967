// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { pageAfter } from './leaveForm'

const DETAILS = 'pages/project/workbench/design_change/details'
const VISAS = 'pages/project/workbench/visa_application_form/index'
const ISSUED = 'pages/project/settlement/draw_bill/index'
const FOLDER = 'pages/project/settlement/collect_invoices/invoicesBox'
const ORDER = 'pages/project/settlement/purchase_order/details'

// A row names only what differs from a new record 7 without columns. With `ext1` '3', 收发票 leads to
// folder 3 and not to record 7; without it there is no page, and `leaveForm` goes back.
test.each([
  ['设计变更单', {}, DETAILS, { id: 7 }],
  ['合同采购', {}, ORDER, { id: 7, type: '2' }],
  ['库存', {}, 'pages/project/settlement/stock/details', { id: 7 }],
  ['库存', { isNew: false }, undefined, undefined],
  ['签证单', { columns: { price1: '8000' } }, VISAS, { type: 0 }],
  ['签证单', {}, VISAS, { type: 4 }],
  ['开发票', {}, ISSUED, { title: '开发票' }],
  ['收发票', { columns: { ext1: '3' } }, FOLDER, { id: '3' }],
  ['收发票', {}, undefined, undefined],
  ['发票夹', { isNew: false }, FOLDER, { id: 7 }],
  ['发票夹', {}, undefined, undefined],
  ['指令单', {}, undefined, undefined],
  ['收支明细', {}, undefined, undefined],
  ['零星机械', {}, undefined, undefined],
])('after %s %o comes %s', (title, saved, route, query) => {
  const page = pageAfter(title, { id: 7, columns: {}, isNew: true, ...saved })
  expect(page?.route).toBe(route)
  // Rows without a page check the route alone. The match is partial, so a query may hold more than
  // its row lists, such as a `type`.
  if (query) expect(page?.query).toMatchObject(query)
})
