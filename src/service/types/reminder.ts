import type { Id } from '../reply'
import type { InProject, InWorkspace, WantedPage } from './place'
import type { UploadItem } from './uploadItem'

/** Something that a project department must not forget. */
export interface ReminderRow {
  id: Id
  name: string
  content: string
  /** 1 done. */
  status: 0 | 1
  /** 1 when it has a time. */
  is_remind: 0 | 1
  /** Unix seconds. */
  remind_time: number
  time_str: string
  project_id: Id
  project_name: string
  logo: string
  updatetime: number
}

export interface ReminderRecord extends ReminderRow {
  /** Its time as text; empty without one. */
  remind_time_ch: string
  /** It goes into the phone's calendar. */
  is_together: 0 | 1
  /** The ids of its calendar entries on Android and on iOS. */
  unique: string
  unique_ios: string
  file_arr: UploadItem[]
  /** The caller follows it. */
  is_focus: 0 | 1
}

/** Without a project department, those of all in the company. */
export interface WantedReminders extends InWorkspace, WantedPage {
  page: Id
  keyword: string
  status: number
}

export interface SavedReminder extends InProject {
  /** Empty for a new one. */
  id: Id
  name: string
  content: string
  is_remind: 0 | 1
  remind_time: number
  is_together: 0 | 1
  /** JSON text. */
  file_arr: string
  /** Always empty. */
  images: ''
  file_cont: ''
}

export interface CalendarEntry {
  remind_id: Id
  /** Empty when it has gone. */
  unique: string
  /** 1 Android, 2 iOS. */
  type: 1 | 2
}
