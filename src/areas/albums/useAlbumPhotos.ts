import { computed, ref, watch, type Ref } from 'vue'
import { currentCompanyId } from '@/app/session/workspace'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded, type Id } from '@/service/reply'
import type { AlbumRecord } from '@/service/types/album'
import type { UploadItem } from '@/service/types/uploadItem'
import { listable } from './listable'

/** The photos of an album, to which new ones come one by one. */
export function useAlbumPhotos(id: Id, album: Ref<AlbumRecord | undefined>, reload: () => Promise<void>) {
  /** They are in the album already, but not yet in what is known of it. */
  const arrived = ref<string[]>([])
  const stored = computed(() => album.value?.snapshot_img_arr.map(({ img }) => img) ?? [])
  const photos = computed(() => [...stored.value, ...arrived.value])
  watch(stored, (known) => (arrived.value = arrived.value.filter((img) => !known.includes(img))))

  /** A photo whose answer got lost is sent with the same `request_id`, so that it isn't added twice. */
  async function register({ id: request_id, catalog }: UploadItem) {
    const photo = { id, company_id: currentCompanyId(), imgs: listable(catalog), request_id }
    const reply = await $api.snapshotAddImg(photo)
    showToast(messageOf(reply))
    return succeeded(reply)
  }

  function added(items: UploadItem[]) {
    arrived.value.push(...items.map(({ catalog }) => listable(catalog)))
    return reload()
  }

  return { photos, register, added }
}
