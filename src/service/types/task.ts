import type { Id } from '../reply'
import type { tasksThatAre } from '../taskRules'
import type { FileTag } from './fileTag'
import type { UserId } from './personIds'
import type { InWorkspace, Search, SizedPage } from './place'
import type { UploadItem } from './uploadItem'

/** 0 under way, 1 waits for the initiator to confirm it, 2 rejected, 3 completed, 4 withdrawn. */
export type TaskStatus = (typeof tasksThatAre)['open' | 'ended'][number]

/** 0 everybody's, 1 those that the user is responsible for, 2 copied to him, 3 started by him. */
export type TaskListMode = 0 | 1 | 2 | 3

interface TaskPerson {
  id: UserId
  username: string
  avatar: string
}

/** What decides on who may do what with a task. */
export interface TaskState {
  status: TaskStatus
  /** Who started it, and who is responsible. */
  user_id: UserId
  principal_man_id: UserId
  /** 1 once it has been urged. */
  is_urge: 0 | 1
}

export interface TaskRow extends TaskState {
  id: Id
  task_title: string
  task_details: string
  /** Empty without a deadline. */
  task_end_time_str: string
  user: TaskPerson
  principal: TaskPerson | null
  is_top: 0 | 1
  project_department: { project_name: string } | null
}

/** A record that a task is about. */
export interface TaskForm {
  form_id: Id
  form_data_id: Id
  /** `title` is the kind of the record: with "详情" after it, the name of its detail page. */
  from: { title: string; show_title: string }
  form_data: { show_title_text: string }
}

export interface TaskHistoryEntry {
  /** 1 completed, with a feedback; 2 rejected, with a reason. */
  save_status: 1 | 2
  complete_remark: string
  reject_remark: string
  username: string
  avatar: string
}

export interface TaskRecord extends Omit<TaskRow, 'is_top' | 'principal'> {
  principal: (TaskPerson & { mobile: string }) | null
  send_man_list: TaskPerson[]
  is_focus: 0 | 1
  /** JSON text of a list of UploadItem. */
  attachment: string
  /** The same files, the pictures apart from the others. */
  images_arr: string[]
  fileList: FileTag[]
  task_form: TaskForm[]
  log_list: TaskHistoryEntry[]
}

export interface TaskQuery extends InWorkspace, Search, SizedPage {
  type: Id
  /** One or several joined by commas; empty for all. */
  status: Id
  principal_man_id?: UserId
}

/** Ids travel joined by commas. */
export interface NewTask {
  project_id: Id
  task_title: string
  /** "YYYY-mm-dd  HH:MM:SS"; the beginning of 1970 for none. */
  task_end_time: string
  task_details: string
  principal_man_id: UserId
  send_man_ids: string
  /** The forms of the linked records, and the records. */
  form_ids: string
  form_data_id: string
  notice_ids: string
  log_ids: string
  snapshot_ids: string
  attachment: UploadItem[] | string
}

/** `status` is what the task becomes; empty where that is as it was in the beginning, and for urging. */
export interface TaskChange {
  task_id: Id
  status: TaskStatus | ''
  reject_remark: string
  complete_remark: string
}

/** `type` and `state_ing` name the list where the pin was tapped; it shows in all of them. */
export interface TaskPin extends InWorkspace {
  task_id: Id
  type: Id
  state_ing: Id
}

/** Records of one kind that a task can be about. */
export interface LinkableGroup {
  name: string
  arrays: { id: Id; form_id: Id; form_data_title: string }[]
}
