import { watch, type Ref } from 'vue'
import { goPage } from '@/app/navigation/goPage'
import { currentProjectId, workspaceIds } from '@/app/session/workspace'
import { onPageShow } from '@/platform/pageHooks'
import { ifStillHere } from '@/platform/pageStack'
import { storageRemove, storageSet } from '@/platform/storage'
import { underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import type { ApplicationName } from '@/service/applications'
import { succeeded, type Id } from '@/service/reply'
import { needed, useAnswer } from '@/service/useAnswer'

/** Where the record form and the picker of drawings look for it. */
const SHARED = 'dish_id'

/**
 * The drive folder of a record book in a project department. The workbench names it; for those who come another way it is
 * looked up, once more when the folder is wanted and the answer got lost.
 */
export function useBookFolder(title: ApplicationName, named?: Id, project_id = currentProjectId()) {
  async function ask() {
    if (named) return { code: 1, data: named }
    const reply = await $api.getApplicationList({ ...workspaceIds(), project_id, is_hidden: 1 })
    if (!succeeded(reply)) return reply
    const books = reply.data.itemResource.flatMap(({ list }) => list)
    return { ...reply, data: books.find((book) => book.title === title)?.dish_id ?? '' }
  }

  const folder = useAnswer<Id>(ask, { once: true })
  const find = () => needed(folder)
  // What lies there may be the folder of another book.
  const share = () => (folder.answer.value ? storageSet(SHARED, folder.answer.value) : storageRemove(SHARED))
  watch(folder.answer, share)
  onPageShow(share)

  /** Opens it in the drive. */
  async function open(more: { type?: 2 } = {}) {
    const id = await ifStillHere(underVeil(find()))
    if (id) goPage('pages/qvbank/project_information/index', { id, title, project_id, ...more })
  }

  return { folder: folder.answer, find, open }
}

/** What lies in such a folder, once it is known. */
export const useFolderSize = (folder: Ref<Id | undefined>) =>
  useAnswer(
    async () => {
      const parent_id = folder.value
      return parent_id ? $api.getBalance({ ...workspaceIds(), parent_id, types: '0,1,2' }) : false
    },
    { about: () => folder.value },
  )
