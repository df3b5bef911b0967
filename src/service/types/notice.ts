import type { Id } from '../reply'
import type { RecordAnnex } from './fileTag'

/** A notice of a project department. */
export interface NoticeRecord {
  id: Id
  /** 1 通知, 2 公告 */
  type: number
  title: string
  username: string
  createtime_str: string
  is_read: 0 | 1
}

export interface NoticeDetail extends Required<RecordAnnex> {
  id: Id
  type: number
  type_name: string
  title: string
  content: string
  /** Who has published it. */
  username: string
  mobile: string
  createtime: string
  is_focus: 0 | 1
  /** The caller may change it; where the service doesn't say, the rights of the page before count. */
  is_edit?: 0 | 1
  updatetime: number
}

/** A notice as its form saves it. */
export interface SavedNotice {
  /** Empty for a new one. */
  id: Id
  type: Id
  title: string
  content: string
  /** The addresses of the pictures, joined by commas. */
  images: string
  /** The tagged files as JSON text, or empty. */
  json_file: string
}
