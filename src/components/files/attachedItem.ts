import type { AttachmentRef } from '@/service/types/attachmentRef'
import type { UploadItem } from '@/service/types/uploadItem'
import { kindOfName } from './filePicture'

/** A stored file as the rows of files show it. */
export const attachedItem = ({ name, image, size }: AttachmentRef): UploadItem => ({
  id: image,
  name,
  size,
  catalog: image,
  fileType: kindOfName(image),
  status: 1,
  loadProgress: 100,
})
