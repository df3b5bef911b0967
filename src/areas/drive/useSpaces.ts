import { computed, ref } from 'vue'
import type { Id } from '@/service/reply'
import type { DriveItem } from '@/service/types/drive'
import { useAnswer } from '@/service/useAnswer'
import { listPinned, listSpaces } from './driveLists'
import { driveGroup, type RowEnd } from './driveRows'

type EndOf = (item: DriveItem) => RowEnd

/** Where the ways into a drive begin: the folders that the user has pinned, and his spaces; found by a word. */
export function useSpaces(project_id: Id, ends: { folder?: EndOf; space?: EndOf } = {}) {
  const keyword = ref('')
  const spaces = useAnswer(() => listSpaces(project_id, keyword.value))
  const pinned = useAnswer(() => listPinned(project_id, keyword.value))

  const groups = computed(() => {
    const folders = pinned.answer.value?.list.data ?? []
    const all = spaces.answer.value?.list.data ?? []
    return [
      driveGroup(`置顶文件夹（${folders.length}）`, folders, ends.folder),
      driveGroup(`共享空间（${all.length}）`, all, ends.space),
    ]
  })

  return { keyword, spaces, pinned, groups }
}
