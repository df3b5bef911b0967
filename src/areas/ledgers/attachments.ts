import type { UploadItem } from '@/service/types/uploadItem'

/** Usage records keep their files as JSON text; without files there may be none. */
export function readAttachments(text = ''): UploadItem[] {
  try {
    const files: unknown = JSON.parse(text)
    return Array.isArray(files) ? (files as UploadItem[]) : []
  } catch {
    return []
  }
}
