import type { Params } from '../httpClient'
import type { TaskCountSummary } from '../types/counts'
import { get, post } from './operation'

/** Tasks. */
export const tasks = {
  taskAdd: post('/api/task/add'),
  taskTop: post('/api/task/add_is_top'),
  addUrge: post('/api/task/add_urge'),
  taskList: get('/api/task/get_list'),
  get_task_num: get<Params, TaskCountSummary>('/api/task/get_task_num'),
  taskNum: get<Params, TaskCountSummary>('/api/task/get_task_num'),
  taskInfo: get('/api/task/info'),
  saveStatus: post('/api/task/save_status'),
}
