import type { DriveItem } from '@/service/types/drive'
import type { UploadItem } from '@/service/types/uploadItem'

/** A file of the drive as an attachment: nothing is uploaded again. It is known by its entry, so that it comes once. */
export const pickedFile = ({ id, name, size, catalog, file_type }: DriveItem): UploadItem => ({
  loadProgress: 100,
  file: '',
  size: size * 1024,
  name,
  id: `qvabank_${id}`,
  rate: '0 MB/s',
  stTime: '',
  catalog,
  fileType: file_type,
  abortCheckpoint: null,
  client: null,
  status: '1',
})
