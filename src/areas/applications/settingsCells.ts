/*
 * Lists by application name the extra settings entries, each with a title, a page to open and,
 * where needed, a function that makes the page's query from the application's id. A name without
 * an entry yields undefined.
 */
import type { PageRoute } from '@/app/navigation/pageTable'
import type { QueryValues } from '@/platform/pageQuery'
import type { Id } from '@/service/reply'

interface SettingsCell {
  title: string
  page: PageRoute
  query?: (id: Id) => QueryValues
}

/** What only some applications have to set, by their names. */
export const settingsCells: Partial<Record<string, SettingsCell[]>> = {
  采购订单: [
    {
      title: '审批设置',
      page: 'pages/manage/application/set_application/purchase_setting',
      query: (id) => ({ id }),
    },
  ],
  收支明细: [
    { title: '设置交易账户', page: 'pages/project/price/transaction_account_setting/index' },
    {
      title: '设置收入分类',
      page: 'pages/project/price/income_expenditure_setting/index',
      // Income and expenditure share one page, so only `type` tells them apart: 1 here, 2 below.
      query: () => ({ type: 1 }),
    },
    {
      title: '设置支出分类',
      page: 'pages/project/price/income_expenditure_setting/index',
      query: () => ({ type: 2 }),
    },
  ],
  开发票: [
    {
      title: '设置开票方',
      page: 'pages/project/price/issuer_recipient_setting/index',
      // Again one page for two cells, but numbered 1 and 0, so the second value is falsy.
      query: () => ({ type: 1 }),
    },
    {
      title: '设置收票方',
      page: 'pages/project/price/issuer_recipient_setting/index',
      query: () => ({ type: 0 }),
    },
  ],
}
