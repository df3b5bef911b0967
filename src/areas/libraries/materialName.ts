import type { FieldReader } from '../forms/readFields'

/** The fields of 物料库 by their fixed ids. */
const NAME = '1710417711626'
const MODEL = '1710417729756'
const SIZE = '1710417730074'

const unitPart = (unit: string) => (unit ? `【 ${unit} 】` : '')

/** A material with its model, size and unit, as lists and headings name it. */
export const materialName = (field: FieldReader) =>
  [field(NAME, '--'), field(MODEL), field(SIZE), unitPart(field('计量单位'))].filter(Boolean).join(' ')
