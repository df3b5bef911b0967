import type { TaskCountSummary } from '../types/counts'
import type { InProject } from '../types/place'
import { get, post } from './operation'

/** Tasks. */
export const tasks = {
  taskAdd: post('/api/task/add'),
  taskTop: post('/api/task/add_is_top'),
  addUrge: post('/api/task/add_urge'),
  taskList: get('/api/task/get_list'),
  get_task_num: get<InProject, TaskCountSummary>('/api/task/get_task_num'),
  taskNum: get<InProject, TaskCountSummary>('/api/task/get_task_num'),
  taskInfo: get('/api/task/info'),
  saveStatus: post('/api/task/save_status'),
}
