import type { UploadItem } from '@/service/types/uploadItem'

/** The files of a record that keeps them as JSON text; without files there may be none. */
export function readAttachments(text = ''): UploadItem[] {
  try {
    const files: unknown = JSON.parse(text)
    return Array.isArray(files) ? (files as UploadItem[]) : []
  } catch {
    return []
  }
}
