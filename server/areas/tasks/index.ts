/*
 * Binds the task operations to the server: each call is resolved to a task by namedTask, which
 * refuses before anything is changed, and then handed to the function that does the work. Status
 * changes and urging both end in changeTask, where the rules on who may do what are applied. Pins
 * are kept apart from the task and touch neither its status nor its history.
 */
import { taskRules, taskStates } from '../../../src/service/taskRules'
import { requireShown } from '../../core/changes'
import type { Family } from '../../core/family'
import { done } from '../../core/reply'
import { addTask } from './add'
import { actionFor, changeTask } from './change'
import { taskDetails } from './details'
import { passTasksOn, taskMemberLeft } from './leaving'
import { listTasks } from './list'
import { linkableRecords } from './linkable'
import { findTask, namedTask, taskTables } from './task'

/** What people of a project department have to do for each other. */
export const tasksFamily: Family = {
  tables: taskTables,
  upgrade: passTasksOn,
  memberLeft: taskMemberLeft,
  seeRecord: findTask,
  // Gives undefined for an id that is no task, as the row is tested before its title is used.
  nameRecord(db, id) {
    const task = db.get<{ task_title: string }>('select task_title from tasks where id = ?', id)
    return task && { title: '任务', name: task.task_title }
  },
  operations: {
    taskAdd: addTask,
    taskList: listTasks,
    taskInfo: (call) => taskDetails(call, namedTask(call)),

    saveStatus: (call) => {
      const task = namedTask(call)
      const action = actionFor(call.params.text('status'))
      // Each form field belongs to one kind of action, so the action must be known before the
      // remark is read.
      const remark = call.params.text(action === 'reject' ? 'reject_remark' : 'complete_remark')
      const told = `其他人已将任务改为“${taskStates[task.status]}”，请确认后再操作`
      // Must come before changeTask, which writes the new status.
      requireShown(call, `status of ${task.id}`, String(task.status), String(taskRules[action].to), told)
      changeTask(call, task, action, remark)
      return done('操作成功')
    },
    addUrge: (call) => {
      changeTask(call, namedTask(call), 'urge')
      return done('催办成功')
    },

    /** The same call pins and unpins, for the caller alone. */
    taskTop: (call) => {
      const { id } = namedTask(call)
      const { db, user } = call
      // The delete doubles as the test: if it removed a row, the task was pinned and is now free;
      // otherwise the insert below cannot meet a duplicate key.
      if (db.run('delete from task_pins where user_id = ? and task_id = ?', user.id, id))
        return done('已取消置顶')
      db.run('insert into task_pins (user_id, task_id) values (?, ?)', user.id, id)
      return done('置顶成功')
    },

    get_select_list: linkableRecords,
  },
}
