import { post } from './operation'

/** What was done to a record. */
export const records = {
  getOperateRecord: post('/api/common/getOperateRecord'),
}
