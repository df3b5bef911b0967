import { ref } from 'vue'
import { workspaceIds } from '@/app/session/workspace'
import { storageSet } from '@/platform/storage'
import { $api } from '@/service/api'
import type { ApplicationName } from '@/service/applications'
import { succeeded, type Id } from '@/service/reply'

/**
 * The drive folder of a record book. The workbench names it; for those who come another way it is looked up, and left
 * where the record form and the picker of drawings look for it.
 */
export function useBookFolder(title: ApplicationName, named: Id = '') {
  const folder = ref(named)

  async function find() {
    const reply = await $api.getApplicationList({ ...workspaceIds(), is_hidden: 1 })
    if (!succeeded(reply)) return
    const found = reply.data.itemResource.flatMap(({ list }) => list).find((one) => one.title === title)
    if (!found?.dish_id) return
    folder.value = found.dish_id
    storageSet('dish_id', found.dish_id)
  }

  if (!named) find()
  return folder
}
