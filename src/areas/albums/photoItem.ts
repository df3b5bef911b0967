import type { AlbumPhoto } from '@/service/types/album'
import type { UploadItem } from '@/service/types/uploadItem'

/** A photo of an album as an attachment. It is known by its photo, so that it can't be attached twice. */
export const photoItem = ({ id, img }: AlbumPhoto, name: string): UploadItem => ({
  loadProgress: 100,
  file: '',
  size: 0,
  name,
  from: 'snapshot',
  id: `snapshot_${id}`,
  rate: '0 MB/s',
  stTime: '',
  catalog: img,
  fileType: 'img',
  abortCheckpoint: null,
  client: null,
  status: '1',
})
