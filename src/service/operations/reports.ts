import type { Params } from '../httpClient'
import { post } from './operation'

/** Work reports. */
export const reports = {
  addReport: post('/api/report/add'),
  getReportCount: post<Params, { count: number }>('/api/report/count'),
  getReportInfo: post('/api/report/info'),
  getReportList: post('/api/report/list'),
}
