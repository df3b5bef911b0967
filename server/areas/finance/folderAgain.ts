import type { Database } from '../../core/database'
import type { Call } from '../../core/family'
import { emptyColumns } from '../forms/columns'
import { fieldOf, valueOf } from '../forms/fields'
import { addRecord, changeRecord, fieldsOfRecord, findRecord, type StoredRecord } from '../forms/records'
import { nameIn } from '../forms/renamedIn'
import { templateOf } from '../forms/templates'

type Author = Pick<Call, 'db' | 'user'>

/**
 * An invoice always lies in its folder, though somebody has deleted that while the invoice was being written or lay in the
 * recycle bin: the folder comes back, or is made anew when it has gone for good. One that has another name by now stands in
 * the invoice with that.
 */
export function folderAgain(author: Author, invoiceId: number): void {
  const { db } = author
  const invoice = findRecord(db, invoiceId)
  const folderId = Number(invoice?.ext1)
  if (!invoice || invoice.deleted_at || !folderId) return
  const folder = db.get<{ name: string }>(
    `update form_records set deleted_at = null where company_id = ? and form_id = ? and project_id = ? and id = ?
     returning name`,
    invoice.company_id,
    templateOf('发票夹').id,
    invoice.project_id,
    folderId,
  )
  if (folder) return nameIn(db, invoiceId, '发票夹', folder.name)
  const name = valueOf(fieldsOfRecord(db, invoice.id), '发票夹')
  if (name) changeRecord(author, invoice, { ext1: String(folderCalled(author, invoice, name)) })
}

/** Invoices that had lost their folder before this was so. */
export function refileInvoices(db: Database): void {
  const lost = db.all<{ id: number; updated_by: number }>(
    `select id, updated_by from form_records i where form_id = ? and ext1 <> '' and deleted_at is null and not exists
       (select 1 from form_records where company_id = i.company_id and form_id = ? and project_id = i.project_id
          and id = cast(i.ext1 as integer) and deleted_at is null)`,
    templateOf('收发票').id,
    templateOf('发票夹').id,
  )
  for (const { id, updated_by } of lost) {
    folderAgain({ db, user: { id: updated_by, username: '', mobile: '' } }, id)
  }
}

function folderCalled(author: Author, invoice: StoredRecord, name: string): number {
  const template = templateOf('发票夹')
  const { company_id, project_id } = invoice
  const known = author.db.get<{ id: number }>(
    `select id from form_records where company_id = ? and form_id = ? and project_id = ? and ext4 = ? and deleted_at is null`,
    company_id,
    template.id,
    project_id,
    name,
  )
  if (known) return known.id
  const fields = structuredClone(template.object)
  Object.assign(fieldOf(fields, '发票夹名称')!, { value: name })
  return addRecord(author, template, { company_id, project_id }, { ...emptyColumns(), ext4: name }, fields)
}
