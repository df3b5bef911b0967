/*
 * Saves a new account or category in the current workspace, shows the outcome as a toast and hands
 * it back as a boolean.
 */
import { workspaceIds } from '@/app/session/workspace'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded, type Id, type Reply } from '@/service/reply'

/** New accounts and categories of the project department; each tells the user how it went. */

function tell(reply: Reply): boolean {
  showToast(succeeded(reply) ? '操作成功' : messageOf(reply))
  return succeeded(reply)
}

export async function saveAccount(title: string): Promise<boolean> {
  return tell(await $api.income_expenses_amount_save({ id: '', ...workspaceIds(), title }))
}

/**
 * An empty title is turned down before any request. Only 收入 is sent as type 0; any other kind,
 * even undefined, becomes 1.
 */
export async function saveCategory(title: string, kind: unknown, p_id: Id = 0): Promise<boolean> {
  if (!title) {
    showToast('请输入')
    return false
  }
  const { project_id } = workspaceIds()
  return tell(
    await $api.income_expenses_type_save({ project_id, title, type: kind === '收入' ? 0 : 1, p_id }),
  )
}
