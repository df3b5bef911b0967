/*
 * Describes design changes and what each adds to or takes from the cost. The amount has no field
 * of its own: it hangs on the number field as `addPrice`, from where the card shows it and the
 * form copies it to `cost_num`, the column that the list sums.
 */
import { day } from '../../forms/columnReaders'
import { GS_MONEY, yuan } from '@/app/format/money'
import type { FormField } from '@/service/types/formField'
import { lastChange, order, type RecordBook } from '../recordBook'

/** No change counts as a reduction. */
const change = (price: string) =>
  Number(price) > 0
    ? { text: yuan(price), color: '#155ddd' }
    : { text: `-¥${GS_MONEY(price)}`, color: 'var(--danger)' }

/** Its detail page keeps it with the number. */
const costIn = (fields: FormField[]) => {
  // Gives undefined when there is no number field or when it carries no price.
  const number = fields.find(({ title }) => title === '编号')
  return number && 'addPrice' in number ? number.addPrice : undefined
}

export const book: RecordBook = {
  title: '设计变更单',
  search: [
    order('按编号排序', 'ext4', 'asc'),
    order('按主题排序', 'ext5', 'asc'),
    order('按变更时间排序（正序)', 'ext3', 'asc'),
    order('按变更时间排序（逆序）', 'ext3', 'desc'),
  ],
  query: { sum_value: 'cost_num', pagesize: undefined },
  // An empty price reads 未填报. A price of "0" counts as filled in and goes through `change`, which
  // shows it in the danger colour. The price also travels on in the query.
  card: (field, record) => {
    const price = field.find<'输入框'>('编号')?.addPrice
    return {
      title: field('编号', '--'),
      rows: [
        ['主题', field('主题', '--')],
        ['变更时间', field('变更时间', '--')],
        lastChange(record.last_username, record, ' '),
      ],
      amount: { caption: '造价增减', ...(price ? change(price) : { note: '未填报' }) },
      query: { price },
    }
  },
  detail: (field) => ({
    title: field('主题'),
    rows: [
      ['变更日期', field('变更时间', '--')],
      ['编号', field('编号', '--')],
    ],
    blocks: [{ title: '详情', text: field('详情') }],
  }),
  links: 'all',
  form: {
    columns: { cost_num: costIn, ext3: day('变更时间') },
    links: ['指令单', '联系单'],
    labelWidth: 130,
  },
}
