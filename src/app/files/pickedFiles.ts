import { storageSet, storageTake } from '@/platform/storage'
import type { UploadItem } from '@/service/types/uploadItem'

const KEY = 'selectSnapshootList'

/** The pickers of albums and of the drive leave the chosen files here for the page that opened them. */
export const handBackFiles = (files: UploadItem[]) => storageSet(KEY, files)

/** What a picker has left, once; undefined when the user came back without choosing. */
export const takePickedFiles = () => storageTake<UploadItem[]>(KEY) || undefined
