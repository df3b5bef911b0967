import { otherSave } from '@/app/files/downloads'
import { previewFile } from '@/app/files/filePreview'
import { currentCompanyId } from '@/app/session/workspace'
import { $api } from '@/service/api'
import type { DriveItem } from '@/service/types/drive'

/** Opened files are found again under "最近查看". */
function noteView({ id, project_id }: DriveItem) {
  void $api.look_dish({ company_id: currentCompanyId(), project_id, dish_id: id })
}

export function openFile(file: DriveItem) {
  previewFile(file.catalog, file.file_type, file.name)
  noteView(file)
}

/** Downloads the file and offers it to the other apps of the phone. */
export function openElsewhere(file: DriveItem) {
  noteView(file)
  return otherSave(file.catalog, file.name)
}
