/*
 * Heads the card and the detail page with one text whose separators stay when parts are missing,
 * as in "木工 | 【】".
 */
import type { RecordBook } from '../../records/recordBook'
import type { FieldReader } from '../../forms/readFields'
import { finds, library } from '../library'

const nameOf = (field: FieldReader) => `${field('劳务名称')} | ${field('特征描述')}【${field('计量单位')}】`

export const book: RecordBook = {
  title: '劳务特征库',
  ...finds,
  card: (field) => ({ title: nameOf(field), rows: [] }),
  detail: (field) => ({ title: nameOf(field), blocks: [{ title: '备注', text: field('备注') }] }),
  form: library,
}
