/*
 * Describes the records that set billed quantity and price against drawn quantity and control
 * price. comparisonIn supplies the figures, and the card formats them.
 */
import { yuan } from '@/app/format/money'
import { asText } from '../../forms/fieldValues'
import { materialUnits } from '../../forms/materialUnits'
import type { RecordBook } from '../../records/recordBook'
import { comparisonIn } from '../comparison'

const half = { half: true }
/**
 * A price of '0' is a filled text and is shown; only an empty one gives '-'.
 */
const price = (value: string) => (value ? yuan(value, '￥') : '-')

export const book: RecordBook = {
  title: '量价对比',
  search: 'text',
  card(field) {
    const { name, brand, unit, billed, billPrice, drawn, controlPrice, deviation, ratio, color } =
      comparisonIn(field)
    // An empty bill price counts as 0 here, so a control price above 0 is then red.
    const isDear = controlPrice !== '' && Number(controlPrice) > Number(billPrice)
    return {
      title: name,
      rows: [
        ['品牌', brand || '-', half],
        ['偏差', deviation ? `${deviation}${ratio && ` (${ratio})`}` : '-', { half: true, color }],
        ['清单量', billed ? billed + unit : '-', half],
        ['清单价', price(billPrice), half],
        ['图纸量', drawn ? drawn + unit : '-', half],
        ['控制价', price(controlPrice), { half: true, color: isDear ? 'var(--danger)' : undefined }],
      ],
    }
  },
  form: {
    typedPicks: true,
    fromPick: ({ form_unit }) => ({ 单位: form_unit }),
    // 图纸数量 takes its unit from the 单位 field, whatever materialUnits says of it.
    units: (values) => ({ ...materialUnits(values), 图纸数量: asText(values.单位) }),
  },
}
