import { workspaceIds } from '@/app/session/workspace'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, newerState, succeeded, type Id } from '@/service/reply'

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
  /** Somebody else has changed it since: the user is to see what is there now. */
  outdated: () => Promise<void>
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
  outdated,
}: Deletion): Promise<boolean> {
  let isGone = false
  await confirmed({
    title: isCited ? '当前表单被其他表单关联，删除后关联将被断开,是否继续删除?' : '是否确认删除当前数据?',
    lines: uses ? [{ text: `其中的${uses}条使用记录将一并删除`, isGrave: true }] : [],
    confirmText: '确认',
    isGrave: true,
    async act() {
      const invoices = isFolder ? await countInvoices(id) : 0
      if (invoices === undefined) return false
      if (invoices > 0) {
        showToast('当前发票夹内有发票暂不支持删除')
        return true
      }
      const reply = await (isRecycled
        ? $api.shiftDelForm({ id, updatetime, menu_id: menuId })
        : $api.delForm({ id, updatetime, uses }))
      isGone = succeeded(reply)
      if (!isGone) showToast(messageOf(reply))
      const isOutdated = Boolean(newerState(reply))
      if (isOutdated) await outdated()
      return isGone || isOutdated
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
