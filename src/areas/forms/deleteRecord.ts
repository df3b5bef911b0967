import { workspaceIds } from '@/app/session/workspace'
import { confirmed } from '@/components/dialogs/confirmed'
import { coverUntil } from '@/platform/saveUnderWay'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { newerState, succeeded, type Id, type Reply } from '@/service/reply'
import type { useSave } from '@/service/useSave'

interface Deletion {
  id: Id
  /** Its state as the page has seen it. */
  updatetime: number | undefined
  /** The application of the record. */
  menuId: Id
  /** Other records refer to it. */
  isCited: boolean
  /** It can be brought back from the recycle bin. */
  isRecycled?: boolean
  /** It is a folder of invoices, which must be empty. */
  isFolder: boolean
  /** How many usage records go with it. */
  uses: number
  save: ReturnType<typeof useSave>['save']
}

/** Asks, and deletes the record; true when it is gone. */
export async function deleteRecord({
  id,
  updatetime,
  menuId,
  isCited,
  isRecycled,
  isFolder,
  uses,
  save,
}: Deletion): Promise<boolean> {
  let isGone = false
  const remove = (sent: object) =>
    isRecycled
      ? $api.shiftDelForm({ id, updatetime, menu_id: menuId, ...sent })
      : $api.delForm({ id, updatetime, uses, ...sent })
  await confirmed({
    title: isCited ? '当前表单被其他表单关联，删除后关联将被断开,是否继续删除?' : '是否确认删除当前数据?',
    lines: uses ? [{ text: `其中的${uses}条使用记录将一并删除`, isGrave: true }] : [],
    confirmText: '确认',
    isGrave: true,
    async act() {
      const invoices = isFolder ? await coverUntil(countInvoices(id)) : 0
      if (typeof invoices !== 'number') return false
      if (invoices > 0) {
        showToast('当前发票夹内有发票暂不支持删除')
        return true
      }
      let reply: Reply = false
      isGone = await save(async (sent) => (reply = await remove(sent)), { id })
      // What somebody else has changed is to be seen first.
      return isGone || Boolean(newerState(reply))
    },
  })
  return isGone
}

async function countInvoices(folder: Id): Promise<number | undefined> {
  const reply = await $api.getFormList({
    ...workspaceIds(),
    title: '收发票',
    group_sum_type: 3,
    count_value: 'cost_num',
    sum_value: 'check_status',
    pagesize: 1000,
    ext_select: [{ field: 'ext1', type: 'in', val: folder }],
  })
  return succeeded(reply) ? reply.data.total : undefined
}
