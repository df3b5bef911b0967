import { ref, watch } from 'vue'
import type { UploadItem } from '@/service/types/uploadItem'
import type { StorageArea } from './storageFolders'
import { isStored, useUploads } from './useUploads'

interface Options {
  /** The files to begin with. What the host puts back here never drops an upload that is under way. */
  start: () => UploadItem[]
  /** Told the stored files, in the order in which they were picked. */
  onChange: (stored: UploadItem[]) => void
  area?: StorageArea
}

const addressesOf = (list: UploadItem[]) => list.map((item) => item.catalog).join()

/** The files of a field: those that are stored and those on their way. */
export function useFileList({ start, onChange, area }: Options) {
  const items = ref<UploadItem[]>([])
  const update = () => onChange(items.value.filter(isStored))
  const { addFile, addPhoto, cancelUpload, retryUpload, isReady } = useUploads(update, { area })

  watch(
    () => addressesOf(start()),
    (addresses) => {
      if (addresses === addressesOf(items.value.filter(isStored))) return
      items.value = [...start(), ...items.value.filter((item) => !isStored(item))]
    },
    { immediate: true },
  )

  const addFiles = (files: File[]) => items.value.push(...files.map(addFile))
  const addPhotos = (photos: File[]) => items.value.push(...photos.map(addPhoto))

  /** Takes in files that are stored already, each once. */
  function addStored(picked: UploadItem[]) {
    const known = new Set(items.value.map((item) => item.id))
    items.value.push(...picked.filter((item) => !known.has(item.id)))
    update()
  }

  function remove(item: UploadItem) {
    cancelUpload(item)
    items.value = items.value.filter((other) => other !== item)
    update()
  }

  return { items, addFiles, addPhotos, addStored, remove, retryUpload, isReady, update }
}
