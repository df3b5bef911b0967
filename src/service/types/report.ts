import type { Id } from '../reply'
import type { FileTag } from './fileTag'
import type { UserId } from './personIds'
import type { InProject, InWorkspace, WantedPage } from './place'
import type { UploadItem } from './uploadItem'

interface Receiver {
  id: UserId
  username: string
  avatar: string
}

export interface ReportRow {
  id: Id
  title: string
  createtime: string
  /** 0 while the user hasn't read what he received. */
  is_read: 0 | 1
  /** Who wrote it. */
  username: string
  avatar: string
  receive_user_list: Receiver[]
  project_id: Id
  project_department: { project_name: string; logo: string }
}

export interface WorkReportRecord extends ReportRow {
  /** Who wrote it, and may change it. */
  user_id: UserId
  content: string
  mobile: string
  /** JSON text of a list of UploadItem. */
  attachment: string
  /** The same files, the pictures apart from the others. */
  file: FileTag[]
  images_arr: string[]
  /** 0 while the user doesn't follow it. */
  focus_id: Id
  /** The time and the project department once more, as the company's page reads them. */
  time: string
  project_name: string
  logo: string
  updatetime: number
}

export interface ReportQuery extends InWorkspace, WantedPage {
  /** 1 written by the user, 2 received by him. */
  status: Id
  /** Only from this member of the company; it carries his member id. */
  user_id?: Id
}

export interface WantedReport extends InWorkspace {
  id: Id
  /** 1: the user has read it. */
  update_read: 1
}

export interface SavedReport extends InProject {
  type: 'add' | 'edit'
  /** Empty for a new one. */
  report_id: Id
  title: string
  content: string
  attachment: UploadItem[] | string
  /** User ids, joined by commas. */
  receive_user_id: string
}
