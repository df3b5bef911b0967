import type { FormField } from '../../../src/service/types/formField'
import type { Columns } from '../forms/columns'
import { valueOf } from '../forms/fields'

/** Books whose lists offer to sort by number and subject. */
export const sortable = {
  complete(columns: Columns, fields: FormField[]): void {
    columns.ext4 = valueOf(fields, '编号')
    columns.ext5 = valueOf(fields, '主题')
  },
}
