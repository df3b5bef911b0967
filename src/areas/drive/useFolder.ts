/*
 * Loads a folder's entries page by page through usePagedList, with refs for the word and the order
 * that shape the request. The whole answer is kept beside the rows, because the path is read from
 * it. A change of rights elsewhere in the app refreshes the list.
 */
import { computed, ref } from 'vue'
import { currentCompanyId } from '@/app/session/workspace'
import { usePagedList } from '@/components/lists/usePagedList'
import { onAppEvent } from '@/platform/events'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { DriveItem, DriveListing, DriveOrder } from '@/service/types/drive'

const PAGE = 100

/** The content of a folder, with the path to it and what the user may do there; found by a word, in an order. */
export function useFolder(parent_id: Id, project_id: Id) {
  const keyword = ref('')
  const order = ref<DriveOrder | ''>('')
  const isSearched = ref(false)

  const { rows, answer, view, reload, refresh } = usePagedList<DriveItem, DriveListing>(
    (page) =>
      $api.dish_list({
        company_id: currentCompanyId(),
        project_id,
        parent_id,
        types: '1,2',
        name: keyword.value,
        orderby: order.value,
        page,
        pagesize: PAGE,
      }),
    {
      rows: ({ list }) => list.data,
      total: ({ list }) => list.total,
      // With a last_page of 3, page 2 lets the list go on and page 3 ends it.
      isLast: ({ list }, page) => page >= list.last_page,
      tellRefusal: true,
    },
  )

  onAppEvent('rights-changed', refresh)

  function search() {
    isSearched.value = true
    return reload()
  }

  function sort(chosen: DriveOrder) {
    // Set before the reload, since the request reads the order when it is sent.
    order.value = chosen
    return reload()
  }

  return {
    rows,
    listing: answer,
    path: computed(() => answer.value?.name_arr ?? []),
    view,
    keyword,
    order,
    isSearched,
    search,
    sort,
    refresh,
  }
}

export type Folder = ReturnType<typeof useFolder>
