/*
 * Lets a template's records be downloaded as a spreadsheet, and keeps a register of export files
 * that were uploaded beforehand. The two are separate: a download isn't entered in
 * approval_exports. Operations that name a template pass its id through managedTemplate and use
 * what that returns in their SQL.
 */
import type { ExportEntry } from '../../../../src/service/types/approvalTemplate'
import type { Family } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { done, FileAnswer } from '../../../core/reply'
import { now, showTime } from '../../../core/time'
import { managedTemplate } from '../templates/template'
import { allApplications } from './list'
import { sheetOf } from './sheet'
import { spreadsheetOf } from './spreadsheet'

const SPREADSHEET = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'

/** The records of a template as spreadsheets. */
export const approvalExportsFamily: Family = {
  tables: `
    create table if not exists approval_exports (
      id integer primary key,
      template_id integer not null references approval_templates on delete cascade,
      name text not null,
      path text not null,
      created_at integer not null
    );
    create index if not exists exports_of_template on approval_exports (template_id);
  `,
  operations: {
    // Accepts the filters of the list page, because queryOf reads them for both: with
    // is_examine_log these are the records of a template, otherwise a list of the caller. sheetOf
    // receives the generator itself, not a finished array.
    downloadExamineList: async (call) => {
      const sheet = await sheetOf(call.db, allApplications(call))
      return new FileAnswer('审批记录.xlsx', SPREADSHEET, await spreadsheetOf(sheet))
    },

    // Stores only the name and path of the file. The arguments are evaluated before the insert
    // runs, so a refusal over the path or the template leaves no row.
    addExamineExport: (call) => {
      const { db, params } = call
      db.run(
        'insert into approval_exports (id, template_id, name, path, created_at) values (?, ?, ?, ?, ?)',
        nextId(db),
        managedTemplate(call, params.id('template_id')),
        params.text('name'),
        params.required('path', '请先上传导出的文件'),
        now(),
      )
      return done('导出成功')
    },

    examineExportList: (call) => {
      const exports = call.db.all<Omit<ExportEntry, 'createtime'> & { created_at: number }>(
        'select name, path, created_at from approval_exports where template_id = ? order by id desc',
        managedTemplate(call, call.params.id('template_id')),
      )
      return {
        data: exports.map(({ created_at, ...entry }) => ({ ...entry, createtime: showTime(created_at) })),
      }
    },

    // Goes by the applications and not by membership, so applicants who have left the company
    // since are still offered.
    examineUserList: (call) =>
      call.db.all<{ user_id: number; username: string }>(
        `select distinct u.id as user_id, u.username from approval_applications a join users u on u.id = a.user_id
         where a.template_id = ? order by u.id`,
        managedTemplate(call, call.params.id('template_id')),
      ),
  },
}
