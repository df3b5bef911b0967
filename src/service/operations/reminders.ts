import type { UnfinishedCount } from '../types/counts'
import type { InProject } from '../types/place'
import { post } from './operation'

/** Reminders. */
export const reminders = {
  addRemindUnique: post('/api/project/addRemindUnique'),
  changeRemindStatus: post('/api/project/changeRmindStatus'),
  createRemind: post('/api/project/createRemind'),
  delRmind: post('/api/project/delRmind'),
  getRemindList: post('/api/project/getReminList'),
  getRemindDetail: post('/api/project/getRmindDetail'),
  getRemindCount: post<InProject, UnfinishedCount>('/api/project/getUnFinishCount'),
  getUnFinishCount: post<InProject, UnfinishedCount>('/api/project/getUnFinishCount'),
}
