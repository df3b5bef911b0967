import type { Params } from '../httpClient'
import type { UnfinishedCount } from '../types/counts'
import { post } from './operation'

/** Reminders. */
export const reminders = {
  addRemindUnique: post('/api/project/addRemindUnique'),
  changeRemindStatus: post('/api/project/changeRmindStatus'),
  createRemind: post('/api/project/createRemind'),
  delRmind: post('/api/project/delRmind'),
  getRemindList: post('/api/project/getReminList'),
  getRemindDetail: post('/api/project/getRmindDetail'),
  getRemindCount: post<Params, UnfinishedCount>('/api/project/getUnFinishCount'),
  getUnFinishCount: post<Params, UnfinishedCount>('/api/project/getUnFinishCount'),
}
