import { readList } from '@/service/readList'
import type { UploadItem } from '@/service/types/uploadItem'

/** The files of a record that keeps them as JSON text; without files there may be none. */
export const readAttachments = (text?: string): UploadItem[] => readList<UploadItem>(text)
