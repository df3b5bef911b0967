/*
 * Describes insurance policies with their insurer, period, premium and cover. The form writes the
 * day on which the policy ends to `ext3`.
 */
import { day } from '../../forms/columnReaders'
import { yuan } from '@/app/format/money'
import { entriesIn, type RecordBook } from '../recordBook'

/** What is insured is written as an amount, or in words such as 100万. */
const cover = (value: string) => (Number.isNaN(Number(value)) ? value : yuan(value))

export const book: RecordBook = {
  title: '工程保险',
  card: (field) => ({
    title: field('保单名称'),
    rows: [
      ['保险公司', field('承保公司', '--')],
      ['保险单号', field('保险单号', '--')],
      ['保险期限', `${field('开始时间')}至${field('截止时间')}`],
    ],
  }),
  // Each insured item passes through `cover`: "100万" is no number and stays as written, while
  // "5000" goes to `yuan`, as does an empty value, which counts as 0.
  detail: (field) => ({
    title: field('保单名称', '--'),
    rows: [
      ['承保公司', field('承保公司', '--')],
      ['承保单号', field('保险单号', '--')],
      ['保险期限', `${field('开始时间', '--')}至${field('截止时间')}`],
      ['保费合计', `${yuan(field('保费合计'), '')}元`],
    ],
    blocks: [
      {
        title: '保障内容及保额',
        rows: entriesIn(field, '保障内容及保额').map(([label, value]) => [label, cover(value)]),
      },
      { title: '备注', text: field('备注') },
    ],
  }),
  form: {
    columns: { ext3: day('截止时间') },
  },
}
