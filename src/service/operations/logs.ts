import { post } from './operation'

/** Work logs. */
export const logs = {
  createUserLog: post('/api/project/createUserLog'),
  delUserLog: post('/api/project/delUserLog'),
  getDate: post('/api/project/getDate'),
  getLogDetail: post('/api/project/getLogDetail'),
  getLogList: post('/api/project/getLogList'),
}
