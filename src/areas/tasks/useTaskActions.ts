import { h, ref, type Ref } from 'vue'
import { confirmed, type Question } from '@/components/dialogs/confirmed'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { sameId, type Id } from '@/service/reply'
import { taskRules, type TaskAction } from '@/service/taskRules'
import type { TaskRow } from '@/service/types/task'
import { useSave } from '@/service/useSave'
import RemarkEntry from './RemarkEntry.vue'

const questions: Record<Exclude<TaskAction, 'reject'>, Question> = {
  complete: { title: '是否完成当前任务', confirmText: '确认' },
  withdraw: { title: '是否撤回任务', confirmText: '撤回', isGrave: true },
  urge: { title: '是否催办当前任务', confirmText: '催办', isGrave: true },
  confirm: { title: '是否确认完成当前任务', confirmText: '确认' },
  restart: { title: '是否重启当前任务', confirmText: '重启', isGrave: true },
}

interface Options {
  /** What completing a task begins with, where it isn't the usual question. */
  completing?: string
  /** The task has changed. */
  changed: () => unknown
  /** It was refused, mostly since somebody else has changed the task before: shows how it stands. */
  refused: () => unknown
}

/** Does with a task what its buttons say, after asking. What was typed is offered again, unless it was about another task. */
export function useTaskActions({ completing, changed, refused }: Options) {
  const feedback = ref('')
  const reason = ref('')
  let about: Id | undefined
  const { save } = useSave()

  const isMeant = (action: Exclude<TaskAction, 'reject'>) => {
    const question = questions[action]
    return confirmed(action === 'complete' && completing ? { ...question, title: completing } : question)
  }

  function isReasonGiven() {
    if (!reason.value) showToast('请输入驳回原因')
    return Boolean(reason.value)
  }

  async function isAnswered(action: TaskAction) {
    if (action === 'reject') return entered('驳回理由', reason, isReasonGiven)
    return (await isMeant(action)) && (action !== 'complete' || entered('完成情况反馈', feedback))
  }

  return async function act(action: TaskAction, { id, status }: Pick<TaskRow, 'id' | 'status'>) {
    if (!sameId(id, about)) feedback.value = reason.value = ''
    about = id
    if (!(await isAnswered(action))) return
    const change = {
      task_id: id,
      before: String(status),
      status: action === 'urge' ? ('' as const) : taskRules[action].to || ('' as const),
      reject_remark: action === 'reject' ? reason.value : '',
      complete_remark: action === 'complete' ? feedback.value : '',
    }
    const isDone = await save(action === 'urge' ? $api.addUrge : $api.saveStatus, change, changed)
    if (!isDone) await refused()
  }
}

const entered = (title: string, text: Ref<string>, isEnough = () => true) =>
  confirmed({
    title,
    content: () =>
      h(RemarkEntry, { modelValue: text.value, 'onUpdate:modelValue': (typed) => (text.value = typed) }),
    act: async () => isEnough(),
  })
