/*
 * Describes the supply contracts, with their card and the form with its columns. The card draws
 * its state from check_status3 and its kind from 合同类型, and passes both on in the query together
 * with the tag.
 */
import { yuan } from '@/app/format/money'
import { filled, lastChange, type RecordBook, type RecordRow } from '@/areas/records/recordBook'
import { countedFrom1, OPEN } from '@/service/contractState'
import { always, choice, text } from '../../forms/columnReaders'
import { contractBadges, contractTypes } from '../contracts/contractStates'

export const book: RecordBook = {
  title: '供应合同',
  search: 'text',
  card: (field, record) => {
    const state = contractBadges[record.check_status3]
    // An empty or unknown 合同类型 is shown as 固定总价.
    const type = contractTypes[field('合同类型')] ?? contractTypes.固定总价!
    const [price, tag] = [field('合同价'), field('标签')]
    // An open contract gets no row for the settlement price. Any other shows ext4 with the state
    // as its badge, or 暂无结算价 without a badge.
    const settlement: RecordRow[] =
      record.check_status3 === OPEN
        ? []
        : [['结算价', record.ext4 ? yuan(record.ext4) : '暂无结算价', record.ext4 ? state : undefined]]
    // The badge is cut to one character: a text of 固定总价 becomes 总.
    return {
      badge: { ...type, text: type.text.replace('固定', '').charAt(0) },
      title: `${field('合同编号')} ${field('合同名称')}`.trim(),
      marks: state && [state],
      rows: [
        ['合同价', price ? yuan(price) : '-'],
        ...settlement,
        ['供应商', field('供应商', '-') || '-'],
        ...filled(['标签', tag]),
        lastChange(record.username, record),
      ],
      query: { status: countedFrom1(record.check_status3), contractType: field('合同类型'), category: tag },
    }
  },
  links: 'made',
  form: {
    required: { 合同价: ({ 合同类型 }) => 合同类型 === '固定总价' },
    columns: {
      check_status2: choice('合同类型', '固定单价', '固定总价', '其他'),
      msg_type: always(2),
      history_key: always('标签'),
      // 标签 steps in only where the reader for 分组 gives null or undefined; an empty text would be
      // kept.
      history_val: (fields) => text('分组')(fields) ?? text('标签')(fields),
    },
    links: ['量价对比', '询价比价'],
    ownSections: true,
    gaps: ['合同编号', '经办人'],
  },
}
