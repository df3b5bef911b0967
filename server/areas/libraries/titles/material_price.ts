/*
 * Builds two form templates for the prices that suppliers ask for materials. Both take their
 * fields from `priceFields` and share `complete` and `checkSupplier`; they differ in number, title
 * and the label of the material field. The supplier picked in the form ends up as text in the
 * column `cite_id`, the same column that supplier.ts names for carrying a new supplier name into
 * the prices.
 */
import { day, nth, whole } from '../../../sample/writer'
import { fieldOf } from '../../forms/fields'
import {
  area,
  attachments,
  group,
  money,
  must,
  number,
  picked as pick,
  radio,
  text,
  when,
} from '../../forms/templates/fields'
import { template, type Template } from '../../forms/templates/template'
import { sampleMaterials } from '../sampleMaterials'
import { picked, supplierNamed } from '../samples'
import { checkSupplier } from '../usableSupplier'

/**
 * The label is a parameter, and `naming` must repeat it exactly in both templates. The field id is
 * fixed, so the material field has the same one under either label.
 */
const priceFields = (material: string) => [
  pick(material, { ...must, id: '1710751567351' }),
  pick('供应商', must),
  text('品牌'),
  money('单价', must),
  group('附加信息', [
    radio('是否含税', ['含税', '不含税']),
    number('税率', { ...when('是否含税', '含税'), unit: '%' }),
    radio('是否含运费', ['含运费', '不含运费']),
    money('运费', when('是否含运费', '不含运费')),
  ]),
  area('备注'),
  attachments(),
]

/** By its supplier a price is found on his page. */
const complete: Template['complete'] = (columns, fields) => {
  // Without a supplier the column gets an empty text, not the word "undefined".
  columns.cite_id = String(fieldOf(fields, '供应商')?.cite_id ?? '')
}

export const materialPrices = template(7, '物料单价', priceFields('选择物料'), {
  complete,
  check: checkSupplier,
  ofCompany: true,
  naming: ['选择物料', '供应商'],
  // Two quotes for each, the later one a little dearer.
  sample(writer) {
    writer.made('物料库').forEach((material, number) => {
      const { names, price, unit } = sampleMaterials[number]!
      for (const time of [0, 1]) {
        // The offset moves the second quote to the next name: material 2 takes names 2 and 3.
        const supplier = nth(names, number + time)
        // A price of 100 gives "100.00" and then "103.00". The brand stays empty for materials 0,
        // 3, 6 and so on, so that the samples also show records without one.
        const values = {
          选择物料: picked(material),
          税率: '13',
          供应商: supplierNamed(writer, supplier),
          品牌: number % 3 ? supplier.slice(0, 2) : '',
          单价: whole({ value: (price * (1 + time * 0.03)).toFixed(2), option: [{ label: `元/${unit}` }] }),
        }
        // Material 2 gets the day arguments 47 and 137. Both quotes carry the id of the material
        // in `distinct_val`, which is what they have in common.
        writer.add('物料单价', day(45 + number + time * 90), values, { distinct_val: material.id })
      }
    })
  },
})

/** The name under which older records have them. */
export const olderMaterialPrices = template(8, '材料单价', priceFields('选择材料'), {
  ofCompany: true,
  application: '物料单价',
  complete,
  check: checkSupplier,
  naming: ['选择材料', '供应商'],
})
