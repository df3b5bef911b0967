import type { Id, PagedList } from '../reply'
import type { Rights } from '../types/formRecord'
import type { InProject } from '../types/place'
import type { SavedLog, WantedLogs, WorkLogRecord, WorkLogRow } from '../types/workLog'
import { post, replace } from './operation'

/** Work logs. */
export const logs = {
  createUserLog: replace<SavedLog, { id: Id }>('/api/project/createUserLog'),
  delUserLog: replace<InProject & { id: Id }>('/api/project/delUserLog'),
  /** The days that have logs, each by a moment of it in Unix seconds. */
  getDate: post<InProject & { type: Id }, { class_date: number }[]>('/api/project/getDate'),
  getLogDetail: post<InProject & { id: Id }, WorkLogRecord>('/api/project/getLogDetail'),
  getLogList: post<WantedLogs, PagedList<WorkLogRow> & Rights>('/api/project/getLogList'),
}
