/*
 * Offers two ways to save for a project department that the caller names, both going through one
 * shared save. Only the company is read from the workspace, at the moment of saving.
 */
import { currentCompanyId } from '@/app/session/workspace'
import { showToast } from '@/platform/toast'
import { moneyKinds } from '@/service/moneyKinds'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import { useSave } from '@/service/useSave'

/** Adds accounts and categories to those of a project department. */
export function useNewEntry(project_id: Id) {
  const { save } = useSave({ says: '操作成功' })

  const saveAccount = (title: string) =>
    save($api.income_expenses_amount_save, {
      id: '',
      company_id: currentCompanyId(),
      project_id,
      title,
      before: undefined,
    })

  async function saveCategory(title: string, kind: unknown, p_id: Id = 0) {
    if (!title) {
      showToast('请输入')
      return false
    }
    // Whatever isn't the name of income counts as an expense, so an unknown kind raises no error
    // here.
    const { categoryType: type } = moneyKinds[kind === moneyKinds.income.name ? 'income' : 'expense']
    return save($api.income_expenses_type_save, { project_id, title, type, p_id, before: undefined })
  }

  return { saveAccount, saveCategory }
}
