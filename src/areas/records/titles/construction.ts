/*
 * Describes construction contracts for their list, detail page and form. The column `ext4` ties
 * list and form together: the form writes "1" for a 主合同 and "0" for others, the list sorts by it
 * in descending order so that main contracts come first, and the card colours its edge by it.
 */
import { text } from '../../forms/columnReaders'
import { yuan } from '@/app/format/money'
import { entriesIn, filled, sum, type RecordBook } from '../recordBook'

export const book: RecordBook = {
  title: '施工合同',
  showsIcons: true,
  query: { ext_select: [{ field: 'ext4', type: 'sort', val: 'desc' }] },
  card: (field, record) => ({
    edge: Number(record.ext4) === 1 ? 'var(--danger)' : 'var(--accent)',
    title: field('合同名称'),
    rows: [
      ['合同编号', field('合同编号')],
      ['签订日期', field('签订日期', '--')],
      ['合同造价', yuan(field('合同造价')), sum],
    ],
  }),
  detail: (field) => {
    // Empty values stay empty below, so that `filled` is not handed bare words such as "工期（日历天）"
    // around nothing.
    const [price, days, start] = [field('合同造价'), field('工期'), field('计划开工时间')]
    const others = entriesIn(field, '其他信息')
    return {
      title: field('合同名称', '--'),
      rows: filled(
        ['合同编号', field('合同编号')],
        ['签订日期', field('签订日期')],
        ['合同造价', price && yuan(price, ''), sum],
        ['', days && `工期（${days}日历天）`],
      ),
      blocks: [
        {
          rows: start ? filled(['计划开工时间', start], ['计划完工时间', field('计划完工时间')]) : undefined,
        },
        { title: '质量要求', text: field('质量要求') },
        { title: '其他信息', rows: others.length ? others : undefined },
        { title: '备注', text: field('备注') },
      ],
    }
  },
  form: {
    // A project department has one main contract; all others add to it.
    unique: [{ field: 'ext4', type: 'in', val: '1' }],
    // Works only on a single-choice field. Once a contract with `ext4` "1" is there, the value
    // becomes 补充合同 and the first option is locked; otherwise the option is unlocked again.
    prepare(fields, { isTaken }) {
      const nature = fields.find((field) => field.title === '合同性质')
      if (nature?.type !== '单选框') return
      if (isTaken) nature.value = '补充合同'
      if (nature.option[0]) nature.option[0].disabled = isTaken
    },
    columns: { ext4: (fields) => (text('合同性质')(fields) === '主合同' ? '1' : '0') },
    headings: { 其他信息: '' },
    entries: [
      '承包方式',
      '承包范围',
      '工作内容',
      '预付款',
      '月进度款',
      '验收合格付至',
      '结算付至',
      '质量保修金',
      '保修期',
    ],
  },
}
