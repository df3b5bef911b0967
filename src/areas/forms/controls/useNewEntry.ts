import { workspaceIds } from '@/app/session/workspace'
import { showToast } from '@/platform/toast'
import { moneyKinds } from '@/service/moneyKinds'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import { useSave } from '@/service/useSave'

/** Adds accounts and categories to those of the project department. */
export function useNewEntry() {
  const { save } = useSave({ says: '操作成功' })

  const saveAccount = (title: string) =>
    save($api.income_expenses_amount_save, { id: '', ...workspaceIds(), title, before: undefined })

  async function saveCategory(title: string, kind: unknown, p_id: Id = 0) {
    if (!title) {
      showToast('请输入')
      return false
    }
    const { project_id } = workspaceIds()
    const { categoryType: type } = moneyKinds[kind === moneyKinds.income.name ? 'income' : 'expense']
    return save($api.income_expenses_type_save, { project_id, title, type, p_id, before: undefined })
  }

  return { saveAccount, saveCategory }
}
