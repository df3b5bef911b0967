import type { Id } from '@/service/reply'
import { readFields, type FieldReader } from '../forms/readFields'

/** The fields that name the material of a price; older records have it under the second title. */
export const materialField = ['选择物料', '选择材料', '1710751567351']

/** What a supplier asks for a material. */
export interface MaterialPrice {
  material: string
  materialUnit: string
  /** Made to order, not a standard product. */
  isCustom: boolean
  supplier: string
  supplierId?: Id
  brand: string
  /** As it was typed; `unit` is such as "元/吨". */
  price: string
  unit: string
  /** 含税13% or 不含税 */
  tax: string
  freight: string
  remark: string
}

export function toPrice(field: FieldReader): MaterialPrice {
  const material = field.find<'数据源'>(materialField)
  const extras = readFields(field.find<'分组'>('附加信息')?.arr)
  const rate = extras('税率')
  return {
    material: field(materialField),
    materialUnit: material?.form_unit || '单位',
    isCustom: Number(material?.type_value) === 1,
    supplier: field('供应商'),
    supplierId: field.find('供应商')?.cite_id,
    brand: field('品牌'),
    price: field('单价'),
    unit: field.find<'数字'>('单价')?.option?.[0]?.label ?? '',
    tax: extras('是否含税') === '含税' ? `含税${rate && `${rate}%`}` : '不含税',
    freight: extras('是否含运费'),
    remark: field('备注'),
  }
}

/** 含运 */
export const shortFreight = ({ freight }: MaterialPrice) => freight.replace('费', '')
