/*
 * Shows suppliers with their groups and standing, and derives the columns that are stored with
 * them. The rating chosen in the form feeds two columns: `check_status2` holds it directly, and
 * `check_status` is worked out from it together with the stored record.
 */
import { choice } from '../../forms/columnReaders'
import type { RecordBook } from '../../records/recordBook'
import { filled } from '../../records/recordBook'
import type { FieldReader } from '../../forms/readFields'
import { savedStanding, supplierRatings } from '@/service/supplierStanding'
import type { FormField } from '@/service/types/formField'
import { finds, library, otherInfo } from '../library'
import { supplierState } from '../supplierState'

/**
 * A supplier without the field, or without options in it, has an empty list of groups.
 */
const groupsOf = (field: FieldReader) =>
  (field.find<'组别'>('分组')?.option ?? []).map(({ group_name }) => group_name)

/**
 * Without a chosen rating this is an empty text, not "undefined".
 */
const ratingIn = (fields: FormField[]) => String(choice('供应商评定', ...supplierRatings)(fields) ?? '')

export const book: RecordBook = {
  title: '供应商库',
  ...finds,
  query: { count_value: 'check_status2' },
  card: (field, { check_status }) => ({
    title: field('供应商名称'),
    tags: groupsOf(field),
    marks: [supplierState(check_status)],
    rows: filled(['主营产品', field('主营产品')]),
  }),
  // No badge is shown while the record has no `check_status`, so a missing standing does not pass
  // for a normal one.
  detail: (field, { check_status }) => ({
    title: field('供应商名称'),
    badge: check_status === undefined ? undefined : supplierState(check_status),
    note: groupsOf(field).join('、'),
    rows: [['主营产品', field('主营产品')]],
    blocks: [otherInfo(field)],
  }),
  form: {
    ...library,
    recycled: true,
    columns: {
      check_status2: ratingIn,
      check_status: (fields, { stored }) => String(savedStanding(stored, ratingIn(fields))),
      // The groups of the supplier.
      ext1: (fields) => {
        // Fields of other types add nothing. Groups with the ids 3 and 7 give "3,7"; with no group
        // the column holds "-1".
        const groups = fields.flatMap((field) => (field.type === '组别' && field.option) || [])
        return groups.map((group) => group.id).join(',') || '-1'
      },
    },
    emptyRows: true,
    moreNumbers: true,
  },
}
