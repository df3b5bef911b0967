import type { RecordBook } from '../../records/recordBook'
import type { FieldReader } from '../../forms/readFields'
import { finds, library } from '../library'

function nameOf(field: FieldReader) {
  const unit = field('计量单位')
  const name = [field('劳务名称'), field('特征描述')].filter(Boolean).join(' | ')
  return `${name}${unit && `【${unit}】`}`
}

export const book: RecordBook = {
  title: '劳务特征库',
  ...finds,
  card: (field) => ({ title: nameOf(field), rows: [] }),
  detail: (field) => ({ title: nameOf(field), blocks: [{ title: '备注', text: field('备注') }] }),
  form: library,
}
