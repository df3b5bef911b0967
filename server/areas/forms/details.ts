/*
 * Puts together what the detail page of a record shows: its columns and names, its fields brought
 * up to date, the caller's rights, and who cites it. The record is found and the right to view it
 * checked before anything else is read. Citations are counted for every book, but listed one by
 * one only for books open to the caller.
 */
import { applicationCalled } from '../../../src/service/applications'
import type { FormField } from '../../../src/service/types/formField'
import type { FormRecordDetails } from '../../../src/service/types/formRecord'
import type { CitingForms } from '../../../src/service/types/linkedForms'
import type { Place } from '../../core/access'
import type { Call } from '../../core/family'
import { isAllowed } from '../../core/reply'
import { templateById, type Template } from './templates'
import { withNewFields } from './newFields'
import { linkFields, shownLinks } from './links'
import { folderSize } from '../drive/entries'
import { followOf } from '../messages/follows'
import { existingRecord, fieldsOfRecord, templateOfRecord, type StoredRecord } from './records'
import { requireRecordView } from './rights'
import { describe, nameColumns, withNames, type Names } from './rows'

/** One record with everything that its detail page shows. */
export function recordDetails(call: Call<'id'>): FormRecordDetails {
  const { db, params, user } = call
  const record = existingRecord(db, params.id('id'))
  const rights = requireRecordView(call, record)
  const template = templateOfRecord(record)
  // The record was found above, so this query has a row too.
  const names = db.get<Names>(
    `select ${nameColumns} from form_records r ${withNames} where r.id = ?`,
    record.id,
  )!
  const { cite_log = [], cite_list } = citations(call, record)
  const { project_name } = names
  const beside = template.citedBeside?.(db, record) ?? []
  // Later entries win over earlier ones: the fields replace any data_object from describe, and
  // what the template adds comes last and can replace everything before it.
  return {
    ...describe({ ...record, ...names }),
    data_object: shownFields(call, template, fieldsOfRecord(db, record.id)),
    ...rights,
    menu_id: applicationCalled(template.application).id,
    force_id: followOf(db, user.id, record.id),
    // All ids are of one series, so that a record's own folder in the drive can bear the record's id.
    dish_id: record.id,
    size_num: folderSize(db, record.id),
    cite_log: [...cite_log, ...beside.map((book) => ({ project_name, ...book }))],
    cite_list,
    ...template.details?.(db, record),
  }
}

/** The fields of a record as they are now: with those that its template has got since, and with current links. */
function shownFields(call: Call, template: Template, stored: FormField[]): FormField[] {
  // Fields added to the template come first, so that link fields among them are brought up to date
  // as well.
  const fields = withNewFields(stored, template.object)
  for (const field of linkFields(fields)) {
    field.list = shownLinks(call, field.list)
    // Both texts are rebuilt from what is ticked in the current groups: 12 and 15 in one and 20 in
    // another give "12,15,20".
    field.value = field.cite_id = field.list.flatMap(({ checked }) => checked).join()
  }
  return fields
}

/** Who refers to a record: counted for each book, and one by one those that the caller may see. */
function citations(
  call: Call,
  { id, company_id }: StoredRecord,
): Pick<FormRecordDetails, 'cite_log' | 'cite_list'> {
  // Deleted records and those of other companies don't count. The left join keeps a citing record
  // whose project isn't found, with an empty project name.
  const citing = call.db.all<Place & { id: number; form_id: number; name: string; project_name: string }>(
    `select r.id, r.form_id, r.name, r.company_id, r.project_id, coalesce(p.project_name, '') as project_name
     from form_cites c join form_records r on r.id = c.record_id left join projects p on p.id = r.project_id
     where c.cited_id = ? and r.company_id = ? and r.deleted_at is null order by c.record_id desc`,
    id,
    company_id,
  )
  const cite_list: CitingForms = {}
  const books = new Map<
    string,
    { project_name: string; form_title: string; count: number; isOpen: boolean }
  >()
  // What remains in record after the names are taken out is the place and form by which the right
  // to view is checked.
  for (const { project_name, name, ...record } of citing) {
    const { form_id, project_id } = record
    const form_title = templateById(form_id)?.title ?? ''
    // A book is one form in one project. The right is checked when its first record turns up, and
    // the answer holds for the others in it.
    const book = books.get(`${project_id}/${form_id}`) ?? {
      project_name,
      form_title,
      count: 0,
      isOpen: isAllowed(() => requireRecordView(call, record)),
    }
    books.set(`${project_id}/${form_id}`, { ...book, count: book.count + 1 })
    // Grouped by the title of the form alone, so records from several projects share a list. With
    // three records in an open book and two in a closed one, cite_log counts 3 and 2 while
    // cite_list names three.
    if (book.isOpen) (cite_list[form_title] ??= []).push({ id: record.id, form_id, form_data_title: name })
  }
  // isOpen serves only the loop above and is taken out of what is sent.
  return { cite_log: [...books.values()].map(({ isOpen, ...book }) => book), cite_list }
}
