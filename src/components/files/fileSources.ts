import type { StorageArea } from '@/app/files/storageFolders'
import type { IconName } from '../icons/iconNames'

/** Where a file can come from; "wx" is WeChat, "qvbank" the drive, "snapshot" an album of the project. */
export type FileSourceType =
  'creatFile' | 'watermark' | 'snapshot' | 'qvbank' | 'wx' | 'camera' | 'album' | 'file'

export interface FileSource {
  name: string
  type: FileSourceType
  icon: IconName
}

export interface FileSourceGroup {
  title: string
  list: FileSource[]
}

/** Where the files go: a record, or a folder of one of the drives. */
export type ChooserType = 'attachment' | 'company' | 'project' | 'apply' | 'public'

/** The area in which the storage keeps them. */
export const areaOf: Record<ChooserType, StorageArea> = {
  public: 'public',
  company: 'c_qvbank',
  project: 'p_qvbank',
  apply: 'workbench',
  attachment: 'workbench',
}
