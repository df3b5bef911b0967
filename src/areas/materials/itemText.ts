import { asText } from '@/areas/forms/fieldValues'
import type { FormRow } from '@/service/types/formField'

/** The materials of a record in one line, each with its number: "1、水泥 P.O 42.5 吨20吨;". */
export const itemText = (rows: FormRow[], ...columns: string[]) =>
  rows.map((row, place) => `${place + 1}、${columns.map((name) => asText(row[name])).join('')};`).join('') ||
  '-'
