import type { FormField } from '../../../src/service/types/formField'
import type { Place } from '../../core/access'
import type { Database } from '../../core/database'
import type { Columns } from '../forms/columns'

/**
 * Somebody may have given a choice another name while the form was open: the record gets that, and so does the column that
 * names it.
 */
export function takePresentNames(
  columns: Columns,
  { db, place, fields }: { db: Database; place: Place; fields: FormField[] },
): void {
  for (const field of fields) {
    if (field.type !== '动态下拉框') continue
    const main = field.arr?.find(({ id }) => String(id) === field.value)
    const sub = main?.children?.find(({ id }) => String(id) === field.value1)
    for (const chosen of [main, sub]) {
      if (!chosen) continue
      const present = db.get<{ title: string }>(
        'select title from form_choices where project_id = ? and cast(id as text) = ?',
        place.project_id,
        String(chosen.id),
      )
      if (!present) continue
      for (const column of ['ext3', 'ext5'] as const) {
        if (columns[column] === chosen.title) columns[column] = present.title
      }
      chosen.title = present.title
    }
  }
}
