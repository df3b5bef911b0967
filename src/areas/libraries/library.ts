import type { TitleRules } from '../forms/formTitle'
import type { FieldReader } from '../forms/readFields'
import type { RecordBook } from '../records/recordBook'

/** What all project departments share. Photos of a building site have no place in it. */
export const library = { ofCompany: true, hiddenSources: ['snapshot', 'watermark'] } satisfies TitleRules

/** The lists of all libraries find while the user types. */
export const finds = { search: 'text', asTyped: true } satisfies Partial<RecordBook>

/** 其他信息 of a library record, line by line. */
export const otherInfo = (field: FieldReader) => ({
  title: '其他信息',
  text: (field.find<'备注'>('其他信息')?.option ?? []).map(({ value }) => value).join('\n'),
})
