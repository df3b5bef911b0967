/*
 * Lists the latest price of each material and prepares the form for a new one. The card gets its
 * values from `toPrice`, while the form works on the raw fields: `prepare` fills in the material
 * that was handed over, and `finish` brings its link into the field's `form_id`.
 */
import { yuan } from '@/app/format/money'
import { always } from '../../forms/columnReaders'
import { setUnit } from '../../forms/fieldValues'
import { materialUnits } from '../../forms/materialUnits'
import { withoutUnit } from '@/service/withoutUnit'
import type { RecordBook } from '../../records/recordBook'
import { finds, library } from '../library'
import { shortFreight, toPrice } from '../materialPrice'

/**
 * The material field has either title, depending on the record's age.
 */
const isMaterial = ({ title }: { title: string }) => title === '选择材料' || title === '选择物料'

export const book: RecordBook = {
  title: '物料单价',
  ...finds,
  // One for each material: the latest.
  query: { form_id: '7', is_distinct: '1' },
  // The amount is left out when no price was typed. The query carries `type` 0 for a custom
  // material and 1 for any other.
  card: (field, { distinct_val }) => {
    const price = toPrice(field)
    const { material, materialUnit, supplier, brand, tax, unit } = price
    return {
      title: material && `${withoutUnit(material, materialUnit)} |【${materialUnit}】`,
      text: supplier && `${supplier} / ${brand || '--'}`,
      tags: [tax, shortFreight(price)].filter(Boolean),
      rows: [],
      amount: price.price ? { text: `${yuan(price.price, '￥')}${unit}`, color: 'var(--danger)' } : undefined,
      query: { type: price.isCustom ? 0 : 1, distinct_val },
    }
  },
  // The name under which older records have them.
  also: ['材料单价'],
  form: {
    ...library,
    takes: ['distinct_val', 'selectMaterialsObj', 'selectMaterials1dy'],
    // Opened for a material: the price names it, links to it and is counted in its unit.
    prepare(fields, { given }) {
      // The preset name is assigned last, so it wins over a `value` in `selectMaterialsObj`.
      // Whatever was not handed over is undefined, which `Object.assign` skips, so a form opened
      // without a material keeps its field unchanged.
      const { distinct_val, selectMaterialsObj, selectMaterials1dy: preset } = given
      const material = fields.find(isMaterial)
      if (material && distinct_val) material.cite_id = String(distinct_val)
      if (material) Object.assign(material, selectMaterialsObj, preset && { value: preset.name })
      if (preset) setUnit(fields, '单价', preset.unit)
    },
    fixed: ['选择材料', '选择物料', '1710751567351'],
    units: materialUnits,
    columns: { msg_type: always(2) },
    // A linked material takes its `cite_id` as `form_id`, replacing the earlier one; without a
    // link `form_id` stays.
    finish(fields) {
      const material = fields.find(isMaterial)
      if (material?.cite_id) Object.assign(material, { form_id: material.cite_id })
    },
  },
}
