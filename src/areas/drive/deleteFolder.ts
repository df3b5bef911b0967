/*
 * Filters rows out of grouped lists by name, so rows that share a name go together; with no names
 * it only shows a toast.
 */
import { showToast } from '@/platform/toast'
import type { FolderGroup, FolderRow } from './FolderVue.vue'

/** The groups without the rows of these names. */
export function DELETE_FOLDER<Row extends FolderRow>(
  groups: FolderGroup<Row>[],
  names: string[],
): FolderGroup<Row>[] {
  if (names.length) {
    return groups.map((group) => ({
      ...group,
      childs: group.childs.filter(({ name }) => !names.includes(name)),
    }))
  }
  showToast('请选择需要删除的文件')
  return groups
}
