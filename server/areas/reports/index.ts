/*
 * Connects work reports to the service: their tables, how one is found and named for other parts,
 * and the operations to write, list and open them, which live in write.ts and read.ts.
 */
import type { Family } from '../../core/family'
import { listReports, reportDetails } from './read'
import { findReport, reportTables } from './report'
import { saveReport } from './write'

/** What people report to those whom they choose. */
export const reportsFamily: Family = {
  tables: reportTables,
  seeRecord: findReport,
  nameRecord(db, id) {
    const report = db.get<{ title: string }>('select title from reports where id = ?', id)
    return report && { title: '汇报', name: report.title }
  },
  operations: {
    addReport: saveReport,
    getReportList: listReports,
    getReportInfo: reportDetails,
  },
}
