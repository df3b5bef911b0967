import { goPage } from './goPage'
import type { PageRoute } from './pageTable'
import type { QueryValues } from '@/platform/pageQuery'
import { applications } from '@/service/applications'
import type { Id } from '@/service/reply'

interface RecordType {
  /** The name of a record kind, followed by "详情". */
  name: string
  /** The detail page; empty for a kind without one. */
  appUrl: PageRoute | ''
  /** 1 零星采购, 2 合同采购. */
  type?: '1' | '2'
}

const PURCHASE_ORDER = 'pages/project/settlement/purchase_order/details'

export const recordTypeTable: readonly RecordType[] = [
  ...applications.flatMap(({ title, record }) => (record ? [{ name: `${title}详情`, appUrl: record }] : [])),
  { name: '供应商详情', appUrl: 'pages/resource/supplier/details' },
  { name: '提醒事项详情', appUrl: 'pages/project/remind/details' },
  { name: '日志详情', appUrl: 'pages/project/myLog/details' },
  { name: '任务详情', appUrl: 'pages/task/project/have_hand/have_hand' },
  { name: '通知公告详情', appUrl: 'pages/project/notice/details/details' },
  { name: '发票夹详情', appUrl: 'pages/project/settlement/collect_invoices/invoicesBox' },
  { name: '合同采购详情', appUrl: PURCHASE_ORDER, type: '2' },
  { name: '零星采购详情', appUrl: PURCHASE_ORDER, type: '1' },
  { name: '收支明细详情', appUrl: '' },
  { name: '汇报详情', appUrl: 'pages/project/report/details' },
  { name: '审批详情', appUrl: 'pages/approve/payment_details/payment_details' },
]

export function checkTypeUrl(name: string): RecordType | undefined {
  return recordTypeTable.find((row) => row.name === name)
}

/** What the shared names above leave out: an entry of the ledger, older prices, the registers of sporadic use and their records. */
const otherPages = new Map<string, PageRoute>([
  ['收支明细', 'pages/project/price/income_expenditure/index'],
  ['材料单价', 'pages/resource/materialsPrice/details'],
  ['零星机械', 'pages/project/workbench/scattered_machinery/details'],
  ['零星机械-添加使用记录', 'pages/project/workbench/scattered_machinery/orderdetails'],
  ['零星人工', 'pages/project/workbench/sporadic_labor/details'],
  ['零星人工-添加用工记录', 'pages/project/workbench/sporadic_labor/orderdetails'],
])

/**
 * Opens the detail page of a record by the title of its kind; batch records carry more after a "-".
 * Answers false for a kind without a page.
 */
export function openRecord(title: string, id: Id, query?: QueryValues): boolean {
  const row = checkTypeUrl(`${title.split('-')[0]}详情`)
  const page = otherPages.get(title) ?? row?.appUrl
  if (!page) return false
  goPage(page, { id, type: row?.type, ...query })
  return true
}
