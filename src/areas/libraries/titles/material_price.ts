import { always } from '../../forms/columnReaders'
import { setUnit } from '../../forms/fieldValues'
import { materialUnits } from '../../forms/materialUnits'
import { library } from '../library'
import type { FormTitle } from '../../forms/formTitle'

const isMaterial = ({ title }: { title: string }) => title === '选择材料' || title === '选择物料'

export const book: FormTitle = {
  title: '物料单价',
  // The name under which older records have them.
  also: ['材料单价'],
  form: {
    ...library,
    takes: ['distinct_val', 'selectMaterialsObj', 'selectMaterials1dy'],
    // Opened for a material: the price names it, links to it and is counted in its unit.
    prepare(fields, { given }) {
      const { distinct_val, selectMaterialsObj, selectMaterials1dy: preset } = given
      const material = fields.find(isMaterial)
      if (material && distinct_val) material.cite_id = String(distinct_val)
      if (material) Object.assign(material, selectMaterialsObj, preset && { value: preset.name })
      if (preset) setUnit(fields, '单价', preset.unit)
    },
    fixed: ['选择材料', '选择物料', '1710751567351'],
    units: materialUnits,
    columns: { msg_type: always(2) },
    finish(fields) {
      const material = fields.find(isMaterial)
      if (material?.cite_id) Object.assign(material, { form_id: material.cite_id })
    },
  },
}
