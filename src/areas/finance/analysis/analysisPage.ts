import type { PageRoute } from '@/app/navigation/pageTable'
import { usePageQuery } from '@/platform/pageHooks'
import { readObject } from '@/platform/pageQuery'
import { moneyKind, moneyKinds } from '@/service/moneyKinds'
import type { Id } from '@/service/reply'
import type { CategoryTotal } from '@/service/types/finance'
import { moneyLooks } from '../ledger/ledgerEntry'

/** A line of small categories, as the next page is told. The entries without any category have a name alone. */
export interface SmallCategory {
  name: string
  price?: number
  bili?: string
  /** How many entries it has. */
  total?: number
  id?: Id
}

export const UNCATEGORISED = '未分类'

/** Whether it stands for the entries without a category; one of that name may be a category like others. */
export const isUncategorised = (big?: Pick<CategoryTotal, 'data_type'>) => Number(big?.data_type) === -1

/** The pages that take income or expenses apart: by big category, by small category, and the entries of one. */
export const analysisPages = {
  kind: 'pages/project/price/income_expenditure_analysis/index',
  big: 'pages/project/price/big_type_detail/index',
  small: 'pages/project/price/small_type_detail/index',
} as const satisfies Record<string, PageRoute>

/** What a page of the analysis is about. */
export function useAnalysisPage() {
  const { type = moneyKinds.income.pageType, info, row } = usePageQuery<'type' | 'info' | 'row'>()
  const kind = moneyKind('pageType', type)
  return {
    kind,
    type: moneyKinds[kind].pageType,
    title: moneyKinds[kind].name,
    color: moneyLooks[kind].color,
    big: readObject<CategoryTotal>(info),
    small: readObject<SmallCategory>(row),
  }
}
