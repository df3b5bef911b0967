import type { Id, PagedList } from '../reply'
import type { UnfinishedCount } from '../types/counts'
import type { InProject, InWorkspace } from '../types/place'
import type { CalendarEntry, ReminderRecord, ReminderRow, SavedReminder, WantedReminders } from '../types/reminder'
import { post, replace, replaceValue } from './operation'

/** Reminders. */
export const reminders = {
  addRemindUnique: post<CalendarEntry>('/api/project/addRemindUnique'),
  changeRemindStatus: replaceValue<InWorkspace & { id: Id; status: '0' | '1' }>('/api/project/changeRmindStatus'),
  createRemind: replace<SavedReminder, { id: Id; remind_id: Id }>('/api/project/createRemind'),
  delRmind: replace<InWorkspace & { id: Id }>('/api/project/delRmind'),
  getRemindList: post<WantedReminders, PagedList<ReminderRow>>('/api/project/getReminList'),
  getRemindDetail: post<InWorkspace & { id: Id }, ReminderRecord>('/api/project/getRmindDetail'),
  getRemindCount: post<InProject, UnfinishedCount>('/api/project/getUnFinishCount'),
  getUnFinishCount: post<InProject, UnfinishedCount>('/api/project/getUnFinishCount'),
}
