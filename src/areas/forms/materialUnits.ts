import { asText, type FormValues } from './fieldValues'

/** Prices and quantities are counted in the unit of the material that was picked. */
export function materialUnits({ form_unit }: FormValues): Record<string, string | undefined> {
  if (form_unit === undefined) return {}
  const unit = asText(form_unit)
  return { 单价: `元/${unit}`, 合同单价: `元/${unit}`, 合同数量: unit, 图纸数量: unit, 询价数量: unit }
}
