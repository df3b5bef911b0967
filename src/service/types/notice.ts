import type { Id } from '../reply'

/** A notice of a project department. */
export interface NoticeRecord {
  id: Id
  /** 1 通知, 2 公告 */
  type: number
  title: string
  createtime_str: string
}
