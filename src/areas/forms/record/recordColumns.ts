import type { FieldOf, FormField } from '@/service/types/formField'
import { titleRules, type FormStart, type SavedColumns } from '../titleRules'
import { fieldColumns } from './fieldColumns'

/** The ids of the chosen category and subcategory, which the form shows by their titles. */
export function chosenIds({ value, value1, arr = [], arr1 = [] }: FieldOf<'动态下拉框'>) {
  return {
    value: (value && arr.find((entry) => entry.title === value)?.id) || '',
    value1: (value1 && arr1.find((entry) => entry.title === value1)?.id) || '',
  }
}

/** An account or a party to an invoice is one of a plain list. */
export const hasSubcategories = ({ title }: FormField) => !['交易账户', '开票方', '收票方'].includes(title)

/**
 * The columns of a record, from its top-level fields as they are filled in: first what fields write by their titles,
 * then the categories, then what the form title adds. A column that nothing writes is missing.
 */
export function recordColumns(
  title: string,
  fields: FormField[],
  start: FormStart = { given: {} },
): SavedColumns {
  const columns: SavedColumns = {}
  const write = (more: SavedColumns) => {
    Object.assign(
      columns,
      Object.fromEntries(Object.entries(more).filter(([, value]) => value !== undefined)),
    )
  }

  // An edit that wasn't told them keeps the record's own.
  const own = start.id ? start.stored : undefined
  write({ check_status2: start.enquiryType ?? own?.check_status2, cite_id: start.citeId ?? own?.cite_id })
  for (const field of fields) write(fieldColumns[field.title]?.(field) ?? {})
  for (const field of fields) {
    if (field.type !== '动态下拉框' || !hasSubcategories(field)) continue
    const { value, value1 } = chosenIds(field)
    write({ ext1: value || undefined, ext2: value1 || undefined })
  }
  for (const [column, rule] of Object.entries(titleRules(title).columns ?? {})) {
    write({ [column]: rule(fields, start) })
  }
  return columns
}
