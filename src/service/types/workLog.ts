import type { Id } from '../reply'
import type { Rights } from './formRecord'
import type { InProject, Search, SizedPage } from './place'

export interface WorkLogRow {
  id: Id
  content: string
  /** When it was, as "2026-05-01 09:30:00". */
  time_cn: string
  username: string
  avatar: string
}

/** Somebody's notes about a moment on the site. */
export interface WorkLogRecord extends WorkLogRow, Rights {
  /** The day alone. */
  time_date: string
  /** The author's number. */
  mobile: string
  /** Its files, as JSON text. */
  attachment: string
  /** The addresses of the pictures among them. */
  images_arr: string[]
  /** The caller follows it. */
  is_focus: 0 | 1
  updatetime: number
}

export interface WantedLogs extends InProject, Search, SizedPage {
  /** 0 the caller's own, 1 those of all. */
  type?: Id
  /** 1 the latest day first, 2 (and else) the last written. */
  cate?: number
  /** One author; 0 or empty for all. */
  user_id?: Id
  /** One day, as "2026-05-01". */
  time_str?: string
  /** 1 for logs that a task can be linked to. */
  is_form?: 1
}

export interface SavedLog extends InProject {
  /** Empty for a new one. */
  id: Id
  /** Unix seconds. */
  time: number
  /** The same moment as it was chosen, which everybody sees whatever his clock: "2026-05-01 09:30:00". */
  local_time: string
  content: string
  attachment: string
}
