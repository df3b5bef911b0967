/*
 * Defines the form for labour prices and writes one sample price for each labour feature that the
 * writer has made.
 */
import { day, whole } from '../../../sample/writer'
import { area, attachments, lines, money, must, picked, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sampleLabour } from '../sampleLabour'

export const labourPrices = template(
  10,
  '劳务单价',
  [
    picked('劳务特征', { ...must, id: '1710322471900' }),
    text('计量单位', { id: '1741923493897' }),
    money('单价', { ...must, id: '1710322512487' }),
    area('特征描述', { id: '1741923877080' }),
    area('计算规则', { id: '1741923892607' }),
    area('工作内容', { id: '1741923909471' }),
    lines('其他信息', { id: '1742177176662' }),
    attachments({ id: '1741924069815' }),
  ],
  {
    ofCompany: true,
    naming: ['劳务特征'],
    sample(writer) {
      // The features have to be written before this, in the order of sampleLabour: the third
      // feature takes the name, unit and price of the third row. A feature beyond the last row
      // would have nothing to unpack and throw.
      writer.made('劳务特征库').forEach(({ id }, number) => {
        const [name, feature, unit, price] = sampleLabour[number]!
        const values = {
          劳务特征: whole({ value: name, cite_id: String(id) }),
          计量单位: unit,
          单价: whole({ value: price, option: [{ label: `元/${unit}` }] }),
          特征描述: feature,
          工作内容: `${feature}，工完场清。`,
        }
        writer.add('劳务单价', day(60 + number), values, { distinct_val: id })
      })
    },
  },
)
