import { goPage } from '@/app/navigation/goPage'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast, underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded, type Id } from '@/service/reply'
import type { DriveChange, DriveCrumb } from '@/service/types/drive'
import { entriesToMove } from './handovers'

/** Does the same with several entries at once, and tells how that went; whether all and whether some succeeded. */
export async function changeAll(changes: DriveChange[], success: string) {
  const replies = await underVeil(Promise.all(changes.map((change) => $api.edit_dish(change))))
  const failed = replies.filter((reply) => !succeeded(reply))
  showToast(failed.length ? messageOf(failed[0]!) : success)
  return { all: !failed.length, some: failed.length < replies.length }
}

/** Asks, and then moves the entries to the recycle bin; false when all of them are still there. */
export async function deleteEntries(ids: Id[], isFile: boolean): Promise<boolean> {
  const title = isFile ? '确定要删除该文件吗？' : '确定要删除该文件夹吗？'
  let isChanged = false
  await confirmed({
    title,
    isGrave: true,
    act: async () => {
      const { all, some } = await changeAll(
        ids.map((id) => ({ id, edit_type: 'del' })),
        '删除成功',
      )
      isChanged ||= some
      return all
    },
  })
  return isChanged
}

/** Lets the user choose a place in the same drive; entries of an application stay within its folder. */
export function moveEntries(ids: Id[], project_id: Id, menuId: number, root?: DriveCrumb) {
  entriesToMove.give(ids)
  const start = menuId && root ? { id: root.id, name: root.name } : { id: 0, name: '霁匣空间' }
  goPage('pages/qvbank/project_information_choose/index', { ...start, project_id })
}
