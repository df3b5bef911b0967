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
