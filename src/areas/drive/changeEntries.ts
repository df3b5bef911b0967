import { goPage } from '@/app/navigation/goPage'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast, underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded, type Id } from '@/service/reply'
import type { DriveChange, DriveCrumb } from '@/service/types/drive'
import { entriesToMove } from './handovers'

/** Does the same with several entries at once, and tells how that went; gives those with which it failed. */
export async function changeAll(
  ids: Id[],
  changeOf: (id: Id) => DriveChange,
  success: string,
): Promise<Id[]> {
  const replies = await underVeil(Promise.all(ids.map((id) => $api.edit_dish(changeOf(id)))))
  const failed = replies.find((reply) => !succeeded(reply))
  showToast(failed === undefined ? success : messageOf(failed))
  return ids.filter((_, index) => !succeeded(replies[index]!))
}

/** Asks, and then moves the entries to the recycle bin; false when all of them are still there. */
export async function deleteEntries(ids: Id[], isFile: boolean): Promise<boolean> {
  let left = ids
  await confirmed({
    title: isFile ? '确定要删除该文件吗？' : '确定要删除该文件夹吗？',
    isGrave: true,
    act: async () => {
      left = await changeAll(left, (id) => ({ id, edit_type: 'del' }), '删除成功')
      return !left.length
    },
  })
  return left.length < ids.length
}

/** Lets the user choose a place in the same drive; entries of an application stay within its folder. */
export function moveEntries(ids: Id[], project_id: Id, menuId: number, root?: DriveCrumb) {
  entriesToMove.give(ids)
  const start = menuId && root ? { id: root.id, name: root.name } : { id: 0, name: '霁匣空间' }
  goPage('pages/qvbank/project_information_choose/index', { ...start, project_id })
}
