import type { FormRecordDetails } from '@/service/types/formRecord'
import type { PageRoute } from '@/app/navigation/pageTable'
import type { FieldReader } from '../../forms/readFields'
import type { RecordRow } from '../recordBook'

/** Registers of sporadic machinery and of sporadic labour are the same pages; this is all that sets them apart. */
export interface RegisterKind {
  /** The form titles of a register and of its usage records. */
  title: string
  useTitle: string
  /** What its settings show first. */
  picture: string
  pages: { details: PageRoute; use: PageRoute }
  usesTitle: string
  useDetailsTitle: string
  /** The field that is summed, with the words around its total. */
  amount: { field: string; total: string; unit: string }
  /** The orders of the usage records: by date and by change. */
  orders: [date: string, change: string]
  /** Both directions turn over with each choice; the first choice of an unset one is "desc". */
  directions: { date?: Direction; change?: Direction }
  /** What a usage record says in the register, and on its own page. */
  useRows: (field: FieldReader) => RecordRow[]
  useDetails: (field: FieldReader) => RecordRow[]
}

export type Direction = 'asc' | 'desc'

export const machineryRegister: RegisterKind = {
  title: '零星机械',
  useTitle: '零星机械-添加使用记录',
  picture: '/static/image/workbench/lxjx.png',
  pages: {
    details: 'pages/project/workbench/scattered_machinery/details',
    use: 'pages/project/workbench/scattered_machinery/orderdetails',
  },
  usesTitle: '使用记录',
  useDetailsTitle: '使用详情',
  amount: { field: '用时', total: '累计用时', unit: '小时' },
  orders: ['使用时间', '最近更新'],
  directions: { date: 'asc', change: 'desc' },
  useRows: (field) => [
    ['使用日期', field('使用日期')],
    ['机械名称', field('机械名称') || '--'],
    ['用 时', `${field('用时') || 0}小时`, { large: true }],
  ],
  useDetails: (field) => [
    ['用工日期', field('使用日期')],
    ['机械名称', field('机械名称') || '--'],
    ['用时', `${field('用时') || 0}小时`],
  ],
}

export const labourRegister: RegisterKind = {
  title: '零星人工',
  useTitle: '零星人工-添加用工记录',
  picture: '/static/image/workbench/lxrg.png',
  pages: {
    details: 'pages/project/workbench/sporadic_labor/details',
    use: 'pages/project/workbench/sporadic_labor/orderdetails',
  },
  usesTitle: '用工记录',
  useDetailsTitle: '用工详情',
  amount: { field: '工日', total: '累计用工', unit: '工日' },
  orders: ['用工日期', '最近更新'],
  directions: {},
  useRows: (field) => [
    ['用工日期', field('用工日期')],
    ['人 数', `${field('人数') || '--'}人`],
    ['工 日', `${field('工日') || 0}工日`, { large: true }],
  ],
  useDetails: (field) => [
    ['用工日期', field('用工日期')],
    ['人数', `${field('人数') || '--'}人`],
    ['人工', `${field('工日') || 0}工日`],
  ],
}

/** How many usage records a register holds, which go with it; other records hold none. */
export const usesIn = ({ form_title, ext6 }: Partial<FormRecordDetails>) =>
  [machineryRegister, labourRegister].some(({ title }) => title === form_title) ? Number(ext6) : 0
