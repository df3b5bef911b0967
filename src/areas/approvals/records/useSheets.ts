import { filePreviewNew } from '@/app/files/filePreview'
import { saveFile } from '@/platform/files'
import { useLeave } from '@/platform/pageHooks'
import { showToast } from '@/platform/toast'

const MOMENT = 1000

/** Puts a spreadsheet among the phone's files, and opens it once the user has read that. */
export function useSheets() {
  const later = useLeave()
  return {
    keep(file: File, address: string, says: string) {
      saveFile(file)
      showToast(says, MOMENT)
      later(MOMENT, () => filePreviewNew(address, '1', file.name))
    },
  }
}
