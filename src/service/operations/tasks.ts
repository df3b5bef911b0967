import type { Id, PagedList } from '../reply'
import type { TaskCountSummary } from '../types/counts'
import type { InWorkspace } from '../types/place'
import type { NewTask, TaskChange, TaskPin, TaskQuery, TaskRecord, TaskRow } from '../types/task'
import { create, get, post, replaceValue } from './operation'

/** Tasks. Without a project department they are those of the whole company. */
export const tasks = {
  taskAdd: create<NewTask, { id: Id }>('/api/task/add'),
  taskTop: post<TaskPin>('/api/task/add_is_top'),
  addUrge: post<TaskChange>('/api/task/add_urge'),
  taskList: get<TaskQuery, PagedList<TaskRow>>('/api/task/get_list'),
  get_task_num: get<InWorkspace, TaskCountSummary>('/api/task/get_task_num'),
  taskNum: get<InWorkspace, TaskCountSummary>('/api/task/get_task_num'),
  taskInfo: get<InWorkspace & { task_id: Id }, TaskRecord>('/api/task/info'),
  saveStatus: replaceValue<TaskChange>('/api/task/save_status'),
}
