import { asText } from '@/areas/forms/fieldValues'
import type { FormRow } from '@/service/types/formField'
import { withoutUnit } from '@/service/withoutUnit'

/** The materials of a record, each with its number: "1、水泥 P.O 42.5 20吨". */
export const itemTexts = (rows: FormRow[], quantity: string, unitName = 'form_unit'): string[] =>
  rows.map((row, place) => {
    const [full, unit] = [asText(row['名称/规格']), asText(row[unitName])]
    const name = withoutUnit(full, unit)
    // Models often end with a number.
    return `${place + 1}、${name}${name === full ? '' : ' '}${asText(row[quantity])}${unit}`
  })

/** The same in one line: "1、水泥 P.O 42.5 20吨;2、模板10张;". */
export const itemText = (...items: Parameters<typeof itemTexts>): string =>
  itemTexts(...items)
    .map((text) => `${text};`)
    .join('') || '-'
