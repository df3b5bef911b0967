import type { InProject } from '../types/place'
import { post } from './operation'

/** Photo albums. */
export const albums = {
  getSnapshotAuth: post<InProject, { is_visit: number }>('/api/project/snapshot_auth'),
  snapshotAdd: post('/api/snapshot/add'),
  snapshotAddImg: post('/api/snapshot/add_img'),
  snapshotDelImg: post('/api/snapshot/del_img'),
  snapshotEdit: post('/api/snapshot/edit'),
  snapshotInfo: post('/api/snapshot/info'),
  snapshotList: post('/api/snapshot/list'),
}
