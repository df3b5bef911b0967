import type { UploadItem } from '@/service/types/uploadItem'

/** Usage records keep their files as JSON text, or nothing at all. */
export function readAttachments(text: string | undefined): UploadItem[] {
  return text ? (JSON.parse(text) as UploadItem[]) : []
}
