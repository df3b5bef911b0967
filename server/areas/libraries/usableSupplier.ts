import { isBlacklisted } from '../../../src/service/supplierStanding'
import type { FormField } from '../../../src/service/types/formField'
import type { Database } from '../../core/database'
import { idIn } from '../../core/params'
import { refuse } from '../../core/reply'
import { fieldOf } from '../forms/fields'
import { fieldsOfRecord, findRecord } from '../forms/records'
import type { Template } from '../forms/templates/template'

/** Nothing refers to a supplier any more who is on the blacklist; what did before can still be corrected. */
export function requireUsable(db: Database, supplierId: number, before = 0): void {
  const supplier = supplierId !== before && findRecord(db, supplierId)
  if (supplier && isBlacklisted(supplier)) refuse('该供应商已加入黑名单，无法引用')
}

const supplierIn = (fields: FormField[]) => idIn(fieldOf(fields, '供应商')?.cite_id)

/** For records with a field of that name. */
export const checkSupplier: Template['check'] = (_, { db, id, fields }) =>
  requireUsable(db, supplierIn(fields), supplierIn(fieldsOfRecord(db, id)))
