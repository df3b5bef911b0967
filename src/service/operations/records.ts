import type { Id, PagedList } from '../reply'
import type { InWorkspace, SizedPage } from '../types/place'
import { post } from './operation'

/** What somebody did, and when. */
interface OperationRow {
  avatar: string
  username: string
  info: string
  createtime: string
}

/** What was done to a record. */
export const records = {
  getOperateRecord: post<InWorkspace & SizedPage & { unique: Id; type: Id }, PagedList<OperationRow>>('/api/common/getOperateRecord'),
}
