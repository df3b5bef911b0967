import { asText } from '../forms/fieldValues'
import type { FieldReader } from '../forms/readFields'
import type { FieldOf, FormRow } from '@/service/types/formField'

export interface SupplierContact {
  name: string
  numbers: string[]
}

/** The people to talk to, each with all numbers; whoever has no name is known by his place in the list. */
export function contactsIn(field: FieldReader): SupplierContact[] {
  const group = field.find<'分组'>(['联系人', '1710751032306'])
  const rows = Array.isArray(group?.value) ? (group.value as FormRow[]) : []
  const phone = group?.arr?.findLast(
    (child): child is FieldOf<'输入框'> => child.title === '联系电话' && 'arr1' in child && !!child.arr1,
  )
  return rows.map((row, place) => ({
    name: asText(row.联系人) || `联系人${place + 1}`,
    numbers: [
      ...[row.手机号1, row.联系电话, row.手机号2].map(asText),
      ...(phone?.arr1?.[place] ?? []).map(({ value }) => value),
    ].filter(Boolean),
  }))
}
