/*
 * Sorts a save into a new record, a correction or a step, by the id and the msg_type it carries.
 * Creating and correcting share one path: the sent fields are read, savedColumns derives the
 * columns from them, the template's check sees the result, and then the record is written.
 * History, register counts, the template's hooks and the news follow the write, since they build
 * on the stored record. A step goes another way: its function returns the columns to change, and
 * the sent fields are merely handed to it.
 */
import type { Id } from '../../../src/service/reply'
import { projectOf, workspaceOf, type Place, type Workspace } from '../../core/access'
import { isCorrection, requireLatest } from '../../core/changes'
import type { CallOf } from '../../core/family'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { templateById, templates, type Template } from './templates'
import type { Step } from './templates/template'
import { columnsIn, emptyColumns } from './columns'
import { readFields } from './fields'
import { keepHidden, keepToCompany, linksIn, savedMessage } from './links'
import { announce, announceNew } from './news'
import {
  addRecord,
  changeRecord,
  existingRecord,
  fieldsOfRecord,
  findRecord,
  templateOfRecord,
  type StoredRecord,
} from './records'
import { countUse } from './registers'
import { requireChange, workspaceOfRecord } from './rights'
import { savedColumns } from './savedColumns'

/** Creates a record, changes one, or takes it a step further. */
export function saveRecord(call: CallOf<'saveForm'>): Reply<{ id: Id }> {
  const id = call.params.id('id')
  if (!id) return create(call)
  const record = existingRecord(call.db, id)
  const step = call.params.choice('msg_type', templateOfRecord(record).steps)
  if (step) return takeStep(call, record, step)
  // A step number of some other title must not fall through to change, which would store it as an
  // ordinary correction.
  if (templates.some(({ steps }) => call.params.choice('msg_type', steps))) refuse('该操作不适用于此表单')
  return change(call, record)
}

function create(call: CallOf<'saveForm'>): Reply<{ id: Id }> {
  const template = templateById(call.params.id('form_id')) ?? refuse('该表单不存在')
  const fields = readFields(call.params.data('data_object'))
  // Such a template leaves here, before the right to add is required and before check, history and
  // news, so found has to see to what it needs of these.
  if (template.found) return done('保存成功', { id: template.found(call, fields) })
  const at = workspaceOfNew(call, template)
  requireRight(call, at, template.application, 'add')
  const place = { company_id: at.companyId, project_id: at.projectId }
  const values = savedColumns(template, emptyColumns(), columnsIn(call.params), fields)
  const message = savedMessage(call, linksIn(fields))
  keepToCompany(call, place, values, fields)
  // The check may alter values in place, so it has to run before addRecord stores them.
  template.check?.(values, { db: call.db, formId: template.id, place, id: 0, fields })
  const id = addRecord(call, template, place, values, fields)
  keepHistory(call, place, template.id)
  countUse(call.db, template, place, values.ext1)
  template.afterChange?.(call, id)
  announceNew(call, id)
  return done(message, { id })
}

/** Records of a register or in a folder lie where that does; company-level ones name no project department. */
function workspaceOfNew(call: CallOf<'saveForm'>, { parent, folder, ofCompany }: Template): Workspace {
  if (folder) {
    // An ext1 that names no record, or one that isn't such a folder, is no error here: the record
    // then goes where it would without a folder. A register with the wrong title is refused below.
    const holder = findRecord(call.db, call.params.id('ext1'))
    if (holder && templateOfRecord(holder).title === folder) return workspaceOfRecord(call, holder)
  }
  if (!parent) return ofCompany ? workspaceOf(call, 0) : projectOf(call)
  const register = existingRecord(call.db, call.params.id('ext1'))
  if (templateOfRecord(register).title !== parent) refuse(`请从${parent}中添加`)
  return workspaceOfRecord(call, register)
}

/** What the call doesn't say stays. A record never changes its title or its project department. */
function change(call: CallOf<'saveForm'>, record: StoredRecord): Reply<{ id: Id }> {
  requireChange(call, record, 'correct')
  requireLatest(call, record)
  const template = templateOfRecord(record)
  const { db, params } = call
  const stored = fieldsOfRecord(db, record.id)
  // The clone keeps stored as it was: savedColumns hands fields to the template's complete, which
  // may change them, and keepHidden still needs the old ones beside the new.
  const fields = params.has('data_object') ? readFields(params.data('data_object')) : structuredClone(stored)
  const values = savedColumns(template, record, columnsIn(params), fields)
  const message = params.has('data_object') ? savedMessage(call, linksIn(fields)) : '保存成功'
  keepToCompany(call, record, values, fields)
  keepHidden(call, values, fields, stored)
  // A usage record stays in its register.
  if (template.parent) values.ext1 = record.ext1
  template.check?.(values, { db, formId: template.id, place: record, id: record.id, fields })
  changeRecord(call, record, values, fields)
  keepHistory(call, record, record.form_id)
  countUse(db, template, record, record.ext1)
  template.afterChange?.(call, record.id)
  template.afterCorrection?.(call, record)
  const deed = params.choice('msg_type', template.deeds) ?? `修改了${template.title}`
  // Read again, because record still is what was loaded before the write.
  announce(call, existingRecord(db, record.id), deed, params.text('mag_title'))
  return done(message, { id: record.id })
}

function takeStep(call: CallOf<'saveForm'>, record: StoredRecord, step: Step): Reply<{ id: Id }> {
  requireChange(call, record, 'step')
  requireLatest(call, record)
  // The step gets this array and may write into it; it returns just columns and info, so
  // changeRecord is given the same array to store.
  const fields = fieldsOfRecord(call.db, record.id)
  const sentFields = call.params.has('data_object') ? readFields(call.params.data('data_object')) : []
  const { columns, info } = step(record, call.params, fields, sentFields, isCorrection(call, record))
  changeRecord(call, record, columns, fields)
  announce(call, record, info)
  return done('操作成功', { id: record.id })
}

function keepHistory(
  { db, params }: CallOf<'saveForm'>,
  { company_id, project_id }: Place,
  formId: number,
): void {
  const key = params.text('history_key')
  const value = params.text('history_val').trim()
  if (!key || !value) return
  // The primary key spans all five columns, so a repeated text is ignored: " DN100 " and then
  // "DN100" leave one row, as the value is trimmed first.
  db.run(
    `insert or ignore into form_history (company_id, project_id, form_id, history_key, history_val)
     values (?, ?, ?, ?, ?)`,
    company_id,
    project_id,
    formId,
    key,
    value,
  )
}
