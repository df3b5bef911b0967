/*
 * Gathers the form area into one Family: its table definitions, an upgrade step for the search
 * index, two lookups by id and the named operations. Most operations pass the call on to a sibling
 * module's function. Those written out here are short: they read the parameters, then answer from
 * the templates, from setColumns or from form_history.
 */
import type { FormTemplate } from '../../../src/service/types/formField'
import { workspaceOf } from '../../core/access'
import type { Family } from '../../core/family'
import { refuse } from '../../core/reply'
import { templateById, templateOf } from './templates'
import { recordDetails } from './details'
import { answerList } from './list'
import { deletedRecords, deleteRecord, restoreRecord, shiftRecord } from './recycleBin'
import { findRecord, templateOfRecord, type StoredRecord } from './records'
import { mayFillIn, requireRecordView } from './rights'
import { saveRecord } from './save'
import { completeSearchIndex, searchTables } from './searchIndex'
import { setColumns } from './setColumns'
import { formTables } from './tables'

/** The records of all books, libraries and registers: each is a form title with a template. */
export const formsFamily: Family = {
  tables: formTables + searchTables,
  upgrade: completeSearchIndex,
  seeRecord(call, id) {
    const record = findRecord(call.db, id)
    if (record) requireRecordView(call, record)
    return record
  },
  nameRecord(db, id) {
    const record = db.get<Pick<StoredRecord, 'name' | 'form_id'>>(
      'select name, form_id from form_records where id = ? and deleted_at is null',
      id,
    )
    // The row holds just a form_id, so the title comes from its template. The && hands on a
    // missing row before templateOfRecord would need one.
    return record && { ...record, title: templateOfRecord(record).title }
  },
  operations: {
    getCreatedFormInfo: ({ params }): { info: FormTemplate } => {
      const { id, title, object } = templateOf(params.text('title')) ?? refuse('该表单不存在')
      return { info: { id, title, object } }
    },
    getFormList: answerList,
    getFormDetails: recordDetails,
    saveForm: saveRecord,
    delForm: deleteRecord,
    shiftDelForm: shiftRecord,
    getDelList: deletedRecords,
    save_del: restoreRecord,

    // Flattens a list of objects into pairs: [{a: 1}, {b: 2}] becomes [['a', 1], ['b', 2]], the
    // shape that setRecord builds by hand for one column.
    yc_save: (call) =>
      setColumns(call, call.params.id('id'), call.params.list('save_data').flatMap(Object.entries)),
    setRecord: (call) =>
      setColumns(call, call.params.id('form_data_id'), [
        [call.params.text('field'), call.params.text('value')],
      ]),

    getAddLabel: (call) => {
      const at = workspaceOf(call)
      const template = templateById(call.params.id('form_id'))
      // An unknown form and a missing right to fill it in both give an empty list, not a refusal.
      if (!template || !mayFillIn(call, at, template.application)) return []
      return call.db.all<{ history_val: string }>(
        `select history_val from form_history
         where company_id = ? and project_id = ? and form_id = ? and history_key = ? order by rowid`,
        at.companyId,
        at.projectId,
        template.id,
        call.params.text('history_key'),
      )
    },
  },
}
