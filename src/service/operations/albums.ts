import type { Id, PagedList } from '../reply'
import type { AlbumRecord, AlbumRow, SavedAlbum } from '../types/album'
import type { Rights } from '../types/formRecord'
import type { InCompany, InProject, WantedPage } from '../types/place'
import { create, post, replace } from './operation'

/** Photo albums. */
export const albums = {
  getSnapshotAuth: post<InProject, { is_visit: number }>('/api/project/snapshot_auth'),
  snapshotAdd: create<SavedAlbum, { id: Id }>('/api/snapshot/add'),
  snapshotAddImg: create<InCompany & { id: Id; imgs: string }>('/api/snapshot/add_img'),
  /** Deletes the album; `del_type` is always 0. */
  snapshotDelImg: replace<InCompany & { id: Id; del_type: 0 }>('/api/snapshot/del_img'),
  snapshotEdit: replace<SavedAlbum & { del_img_ids: string }>('/api/snapshot/edit'),
  snapshotInfo: post<{ id: Id }, AlbumRecord>('/api/snapshot/info'),
  snapshotList: post<{ project_id: Id; is_auth?: 1 } & WantedPage, PagedList<AlbumRow> & Rights>('/api/snapshot/list'),
}
