import type { Call } from '../../core/family'
import { emptyColumns } from '../forms/columns'
import { fieldOf, valueOf } from '../forms/fields'
import { addRecord, changeRecord, fieldsOfRecord, type StoredRecord } from '../forms/records'
import { templateOf } from '../forms/templates'

/** An invoice that comes back from the recycle bin lies in its folder again, which is made anew if it has gone for good. */
export function folderAgain(call: Pick<Call, 'db' | 'user'>, invoice: StoredRecord): void {
  const { db } = call
  const isThere = db.run(
    `update form_records set deleted_at = null where company_id = ? and form_id = ? and project_id = ? and id = ?`,
    invoice.company_id,
    templateOf('发票夹').id,
    invoice.project_id,
    Number(invoice.ext1) || 0,
  )
  if (isThere) return
  const name = valueOf(fieldsOfRecord(db, invoice.id), '发票夹')
  if (name) changeRecord(call, invoice, { ext1: String(folderCalled(call, invoice, name)) })
}

function folderCalled(call: Pick<Call, 'db' | 'user'>, invoice: StoredRecord, name: string): number {
  const template = templateOf('发票夹')
  const { company_id, project_id } = invoice
  const known = call.db.get<{ id: number }>(
    `select id from form_records where company_id = ? and form_id = ? and project_id = ? and ext4 = ? and deleted_at is null`,
    company_id,
    template.id,
    project_id,
    name,
  )
  if (known) return known.id
  const fields = structuredClone(template.object)
  Object.assign(fieldOf(fields, '发票夹名称')!, { value: name })
  return addRecord(call, template, { company_id, project_id }, { ...emptyColumns(), ext4: name }, fields)
}
