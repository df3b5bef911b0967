/*
 * Defines the form for materials, with its samples, and hands each change of a material to
 * followMaterial, which lives with the stock movements.
 */
import { day } from '../../../sample/writer'
import { area, attachments, later, must, radio, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { followMaterial } from '../../materials/stock/movements'
import { sampleMaterials } from '../sampleMaterials'

export const materials = template(
  6,
  '物料库',
  [
    radio('物料标准', ['标准工业品', '非标/定制品'], { ...must, id: '1710417588267' }),
    text('物料名称', { ...must, id: '1710417711626' }),
    text('型号', { id: '1710417729756' }),
    text('规格', { id: '1710417730074' }),
    text('计量单位', { ...must, id: '1710417730258' }),
    area('备注', later),
    attachments(),
  ],
  {
    ofCompany: true,
    naming: ['物料名称', '型号', '规格'],
    recycled: true,
    afterChange: followMaterial,
    sample(writer) {
      sampleMaterials.forEach(({ name, model, size, unit }, number) => {
        // A size that begins with 定制 marks a material as made to order, which decides both the
        // standard in the field and the 1 or 0 in check_status2.
        const isCustom = size.startsWith('定制')
        // Model and size go into 型号 together, so the samples leave 规格 out.
        const values = {
          物料标准: isCustom ? '非标/定制品' : '标准工业品',
          物料名称: name,
          型号: `${model} ${size}`,
          计量单位: unit,
        }
        writer.add('物料库', day(12 + number), values, { check_status2: Number(isCustom) })
      })
    },
  },
)
