import { isPartOf, mayAct, taskRules, taskStates, type TaskAction } from '../../../src/service/taskRules'
import type { Call } from '../../core/family'
import { nextId } from '../../core/ids'
import { isCompanyMember } from '../../core/memberships'
import { refuse } from '../../core/reply'
import { now } from '../../core/time'
import { noteOperation } from '../../core/operationRecords'
import { tellAbout, type StoredTask } from './task'

const deeds: Record<TaskAction, string> = {
  complete: '完成了任务',
  withdraw: '撤回了任务',
  urge: '催办了任务',
  confirm: '确认完成了任务',
  reject: '驳回了任务',
  restart: '重启了任务',
}

/** What asks something of the person responsible, and what is left to do when he has gone. */
const withoutPerson: Partial<Record<TaskAction, string>> = {
  urge: '可在“我发起的”中撤回后重新发布',
  restart: '请重新发布任务',
}

/** A call says what the task becomes; empty stands for a new start. Urging has a call of its own. */
export function actionFor(status: string): TaskAction {
  const actions = Object.keys(taskRules) as TaskAction[]
  const isMeant = (action: TaskAction) => action !== 'urge' && String(taskRules[action].to || '') === status
  return actions.find(isMeant) ?? refuse('没有此操作')
}

/** Returns the task as it is now. Whoever looks at an older state of it is told how it stands. */
export function changeTask(
  { db, user }: Pick<Call, 'db' | 'user'>,
  task: StoredTask,
  action: TaskAction,
  remark = '',
  at = now(),
): StoredTask {
  const { by, to } = taskRules[action]
  if (!isPartOf(task, by, user.id)) refuse(`只有${by === 'user_id' ? '发起人' : '负责人'}可以进行此操作`)
  if (!mayAct(task, action, user.id)) {
    refuse(
      action === 'urge' && task.is_urge ? '已经催办过了' : `任务${taskStates[task.status]}，不能进行此操作`,
    )
  }
  if (action === 'reject' && !remark) refuse('请输入驳回原因')
  const wayOut = withoutPerson[action]
  if (wayOut && !isCompanyMember(db, task.company_id, task.principal_man_id)) {
    refuse(`负责人已离开企业，${wayOut}`)
  }
  const is_urge = action === 'urge' ? 1 : action === 'restart' ? 0 : task.is_urge
  db.run('update tasks set status = ?, is_urge = ? where id = ?', to, is_urge, task.id)
  if (action === 'complete' || action === 'reject') {
    db.run(
      'insert into task_remarks (id, task_id, user_id, status, remark) values (?, ?, ?, ?, ?)',
      nextId(db),
      task.id,
      user.id,
      to,
      remark,
    )
  }
  noteOperation({ db, user }, task, task.id, deeds[action], at)
  const other = by === 'user_id' ? task.principal_man_id : task.user_id
  tellAbout({ db, user }, task, deeds[action], [other], at)
  return { ...task, status: to, is_urge }
}
