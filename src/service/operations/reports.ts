import type { InProject } from '../types/place'
import { post } from './operation'

/** Work reports. */
export const reports = {
  addReport: post('/api/report/add'),
  getReportCount: post<InProject, { count: number }>('/api/report/count'),
  getReportInfo: post('/api/report/info'),
  getReportList: post('/api/report/list'),
}
