import { computed, ref, watch } from 'vue'
import { currentCompanyId } from '@/app/session/workspace'
import type { ChooserType } from '@/components/files/fileSources'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import type { DriveItem } from '@/service/types/drive'
import { isFile } from './driveRows'
import type { Folder } from './useFolder'

/** What a folder's page offers to this user. The service checks each deed again. */
export function useFolderGates({ listing }: Folder, project_id: Id, isReadonly: boolean) {
  const isManager = ref(false)
  const right = computed(() => listing.value?.get_dish_type ?? 'download_dish_id')
  const isCreator = computed(() => Number(listing.value?.is_creator) === 1)
  const menuId = computed(() => Number(listing.value?.menu_id) || 0)
  const managesTree = computed(() => menuId.value > 0 && isManager.value)
  const isDownloadOnly = computed(() => right.value === 'download_dish_id' && !isCreator.value)

  /** Who runs the company or the project department also runs the folders of its applications. */
  watch(menuId, async (id) => {
    const reply = id && (await $api.getMemberUse({ company_id: currentCompanyId(), project_id }))
    if (!reply || !succeeded(reply)) return
    const { c_identity, p_identity } = reply.data
    isManager.value = Number(c_identity) > 0 || (!project_id && Number(p_identity) > 0)
  })

  const mayManage = computed(() => right.value === 'admin_dish_id' || isCreator.value || managesTree.value)
  const mayAdd = computed(() => !isReadonly && (!isDownloadOnly.value || managesTree.value))

  /** Without a sheet, a row only opens. */
  const hasSheet = (item: DriveItem) => !isReadonly && (isFile(item) || !isDownloadOnly.value)

  /** Which sources the user is offered, and where the files go: by the drive of the page, not by where he works. */
  const chooserType = computed<ChooserType>(() => {
    if (menuId.value) return project_id ? 'apply' : 'public'
    return project_id ? 'project' : 'company'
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
