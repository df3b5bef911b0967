import type { Id, PagedList } from '../reply'
import type { InWorkspace } from '../types/place'
import type { ReportQuery, ReportRow, SavedReport, WantedReport, WorkReportRecord } from '../types/report'
import { post, replace } from './operation'

/** Work reports. */
export const reports = {
  addReport: replace<SavedReport, { id: Id }>('/api/report/add'),
  getReportCount: post<InWorkspace, { count: number }>('/api/report/count'),
  getReportInfo: post<WantedReport, WorkReportRecord>('/api/report/info'),
  getReportList: post<ReportQuery & { page: Id; keyword: string }, PagedList<ReportRow>>('/api/report/list'),
}
