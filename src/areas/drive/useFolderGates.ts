import { computed } from 'vue'
import { currentCompanyId, currentProjectId } from '@/app/session/workspace'
import type { ChooserType } from '@/components/files/fileSources'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { DriveItem } from '@/service/types/drive'
import { useAnswer } from '@/service/useAnswer'
import { isFile } from './driveRows'
import type { Folder } from './useFolder'

/** What a folder's page offers to this user. The service checks each deed again. */
export function useFolderGates({ listing }: Folder, project_id: Id, isReadonly: boolean) {
  const right = computed(() => listing.value?.get_dish_type ?? 'download_dish_id')
  const isCreator = computed(() => Number(listing.value?.is_creator) === 1)
  const menuId = computed(() => Number(listing.value?.menu_id) || 0)

  /** Whoever runs the company or the project department also runs the folders of its applications. */
  const { answer: identity } = useAnswer(
    async () => menuId.value > 0 && $api.getMemberUse({ company_id: currentCompanyId(), project_id }),
    { about: () => menuId.value },
  )
  const managesTree = computed(() => {
    const { c_identity, p_identity } = identity.value ?? {}
    return menuId.value > 0 && (Number(c_identity) > 0 || (!project_id && Number(p_identity) > 0))
  })
  const isDownloadOnly = computed(() => right.value === 'download_dish_id' && !isCreator.value)

  const mayManage = computed(() => right.value === 'admin_dish_id' || isCreator.value || managesTree.value)
  const mayAdd = computed(() => !isReadonly && (!isDownloadOnly.value || managesTree.value))

  /** Without a sheet, a row only opens. */
  const hasSheet = (item: DriveItem) => !isReadonly && (isFile(item) || !isDownloadOnly.value)

  /** Which sources the user is offered, and where the files go. Albums belong to the project department where he works. */
  const chooserType = computed<ChooserType>(() => {
    if (menuId.value) return currentProjectId() ? 'apply' : 'public'
    return currentProjectId() ? 'project' : 'company'
  })

  return {
    menuId,
    mayManage,
    mayAdd,
    hasSheet,
    /** Files can be opened and saved, and that is all. */
    isRestricted: computed(() => isDownloadOnly.value && !managesTree.value),
    mayManageEntry: (item: DriveItem) => mayManage.value || item.get_dish_type === 'admin_dish_id',
    chooserType,
  }
}

export type FolderGates = ReturnType<typeof useFolderGates>
