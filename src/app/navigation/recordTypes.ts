import { goPage } from './goPage'
import type { PageRoute } from './pageTable'
import type { QueryValues } from '@/platform/pageQuery'
import type { Id } from '@/service/reply'

export interface RecordType {
  /** The name of a record kind, followed by "详情". */
  name: string
  /** The detail page; empty for a kind without one. */
  appUrl: PageRoute | ''
  /** 1 零星采购, 2 合同采购. */
  type?: '1' | '2'
}

const PURCHASE_ORDER = 'pages/project/settlement/purchase_order/details'

/** The first row of a name counts. */
export const recordTypeTable: readonly RecordType[] = [
  { name: '供应商详情', appUrl: 'pages/resource/supplier/details' },
  { name: '物料库详情', appUrl: 'pages/resource/material/details' },
  { name: '劳务特征库详情', appUrl: 'pages/resource/labour/details' },
  { name: '物料单价详情', appUrl: 'pages/resource/materialsPrice/details' },
  { name: '劳务单价详情', appUrl: 'pages/resource/labourPrice/details' },
  { name: '施工合同详情', appUrl: 'pages/project/workbench/construction/details' },
  { name: '图纸自会审详情', appUrl: 'pages/project/workbench/drawing/details' },
  { name: '施工方案详情', appUrl: 'pages/project/workbench/construction_plan/details' },
  { name: '工程款报审详情', appUrl: 'pages/project/workbench/engineering_approval/details' },
  { name: '用工台账详情', appUrl: 'pages/project/workbench/employment_ledger/details' },
  { name: '机械台账详情', appUrl: 'pages/project/workbench/mechanical_ledger/details' },
  { name: '工程保险详情', appUrl: 'pages/project/workbench/engineering_insurance/details' },
  { name: '工期签证详情', appUrl: 'pages/project/workbench/construction_visa/details' },
  { name: '收发文详情', appUrl: 'pages/project/workbench/send_receive/details' },
  { name: '量价对比详情', appUrl: 'pages/project/settlement/drawing_sampling/details' },
  { name: '询价比价详情', appUrl: 'pages/project/settlement/compare_prices/details' },
  { name: '供应合同详情', appUrl: 'pages/project/settlement/supply_contract/details' },
  { name: '采购订单详情', appUrl: PURCHASE_ORDER },
  { name: '库存详情', appUrl: 'pages/project/settlement/stock/recorddetails' },
  { name: '借用/归还详情', appUrl: 'pages/project/settlement/borrowing_returning/details' },
  { name: '领用详情', appUrl: 'pages/project/settlement/collecting/details' },
  { name: '余料信息详情', appUrl: 'pages/project/settlement/material_statistics/details' },
  { name: '设计变更单详情', appUrl: 'pages/project/workbench/design_change/details' },
  { name: '指令单详情', appUrl: 'pages/project/workbench/instruction_sheet/details' },
  { name: '联系单详情', appUrl: 'pages/project/workbench/contact_form/details' },
  { name: '验收单详情', appUrl: 'pages/project/workbench/receipt_form/details' },
  { name: '签证单详情', appUrl: 'pages/project/workbench/visa_application_form/details' },
  { name: '提醒事项详情', appUrl: 'pages/project/remind/details' },
  { name: '日志详情', appUrl: 'pages/project/myLog/details' },
  { name: '随手拍详情', appUrl: 'pages/project/snapshot/details' },
  { name: '任务详情', appUrl: 'pages/task/project/have_hand/have_hand' },
  { name: '通知公告详情', appUrl: 'pages/project/notice/details/details' },
  { name: '供应商库详情', appUrl: 'pages/resource/supplier/details' },
  { name: '设备仪器详情', appUrl: 'pages/resource/equipment/details' },
  { name: '全员日志详情', appUrl: 'pages/project/workbench/log_detail/index' },
  { name: '修订竣工图详情', appUrl: 'pages/project/settlement/built_drawings/details' },
  { name: '保证金/押金详情', appUrl: 'pages/project/settlement/deposit/details' },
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
