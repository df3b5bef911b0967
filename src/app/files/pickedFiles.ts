import type { UploadItem } from '@/service/types/uploadItem'
import { handover } from '../navigation/handover'

/** Files that were chosen in an album or in the drive. */
export const pickedFiles = handover<UploadItem[]>('selectSnapshootList')
