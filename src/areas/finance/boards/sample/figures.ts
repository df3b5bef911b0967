/*
 * Holds fixed figures in the shapes that the finance boards draw: categories with their breakdown,
 * ring slices, visa states and two blocks of invoices. Values that repeat are added by mapping
 * over short lists, so a change to one of those mappings reaches each row made by it.
 */
import type { CategoryShare } from '../CategorySummary.vue'

/** The figures of the boards that show how one looks. */

const childs = ['装修主合同', '北侧绿化围挡', '堵洞', '其他', '北侧绿化围挡'].map((name) => ({
  name,
  money: '¥1300000.00',
  proportion: '40.00%',
  nums: 13,
}))

/**
 * The share stands in each row twice, as a fraction and as text: 0.25 goes with 25.00%. All rows
 * hold the very same childs array, so changing it through one row changes it for the others.
 */
export const expenses: { total: string; rows: CategoryShare[] } = {
  total: '¥4,480,000.00',
  rows: [
    {
      name: '工程款',
      money: '¥2,800,000.00',
      bili: 0.5,
      proportion: '50.00%',
      color: '#FF8C5A',
      nums: 13,
      childs,
    },
    {
      name: '投资款',
      money: '¥1,400,000.00',
      bili: 0.25,
      proportion: '25.00%',
      color: '#D24980',
      nums: 6,
      childs,
    },
    {
      name: '借款',
      money: '¥1,400,000.00',
      bili: 0.2,
      proportion: '20.00%',
      color: '#FFE864',
      nums: 6,
      childs,
    },
    {
      name: '未分类',
      money: '¥1400000.00',
      bili: 0.08,
      proportion: '8.00%',
      color: '#A286FE',
      nums: 6,
      childs,
    },
  ],
}

/**
 * Has the fields of a ring's Slice, with plain numbers as percentages; the four add up to 100.
 */
export const expenseSlices = [
  { name: '直接费', value: 55, color: '#FF8C5A' },
  { name: '间接费', value: 20, color: '#D24980' },
  { name: '资产支出', value: 17, color: '#FFE864' },
  { name: '未分类', value: 8, color: '#A286FE' },
]

export const visas = [
  { label: '待申报', percent: 50, color: '#3CD1A7' },
  { label: '申报中', percent: 30, color: '#FF6868' },
  { label: '已审批', percent: 30, color: '#689AFF' },
  { label: '异常', percent: 30, color: '#FF8E33' },
].map((visa) => ({ ...visa, amount: '¥639,985.50', count: '11份' }))

const sums = ['1300000.00', '1300000.00', '1300000.00', '600,000,00', '600,000,00']
const issuers = ['甲建材有限公司', '乙机械租赁有限公司', '丙劳务有限公司', '张三', '李四', '丁贸易有限公司']
const dates = [17, 16, 15].map((day) => `2022年03月${day}日`)

/**
 * There are six rows to a block but five sums and three dates, so later places use the fallbacks:
 * the sixth issuer gets the first sum again, and the fourth to sixth dates are all the same.
 */
export const invoices = [
  {
    title: '收发票',
    color: '#155DDD',
    rows: issuers.map((name, place) => ({ name, money: `¥${sums[place] ?? sums[0]}`, count: '3条' })),
  },
  {
    title: '开发票',
    color: '#FF1D1D',
    rows: Array.from({ length: 6 }, (_, place) => ({
      name: dates[place] ?? '2022年02月15日',
      money: `¥${sums[place] ?? '600,000,00'}`,
    })),
  },
].map((block) => ({ ...block, amount: '¥210,000.00', count: '13条' }))
