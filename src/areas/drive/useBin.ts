import { computed, ref } from 'vue'
import { bytesToSize } from '@/app/format/fileSize'
import { currentCompanyId } from '@/app/session/workspace'
import { usePagedList } from '@/components/lists/usePagedList'
import { iconPicture } from '@/components/icons/iconPicture'
import { $api } from '@/service/api'
import { succeeded, type Id, type PagedList, type Reply } from '@/service/reply'
import type { DeletedItem, DriveItem, DriveQuery } from '@/service/types/drive'
import type { DeletedRecord } from '@/service/types/formRecord'
import { pictureOf } from './driveRows'
import type { FolderRow } from './FolderVue.vue'

/** What lies in a recycle bin: a record, or an entry of the drive. */
export interface BinRow extends FolderRow {
  createBy?: string
  mayRestore: boolean
  mayRemove: boolean
  /** Missing for a record. */
  item?: DriveItem
}

/** The part of the bin that is shown; `records` has the deleted records, each other name entries of the drive. */
export type BinPart = 'records' | 'applications' | 'entries' | 'spaces'

const wanted: Record<Exclude<BinPart, 'records'>, Pick<DriveQuery, 'types' | 'is_menu_type'>> = {
  applications: { types: '1,2', is_menu_type: 1 },
  entries: { types: '1,2', is_menu_type: '' },
  spaces: { types: '0', is_menu_type: '' },
}

const more = iconPicture('more')

function toRow(item: DeletedItem): BinRow {
  const { id, name, size, user_name, del_day, is_recover_auth, is_grain_del } = item
  return {
    id,
    name,
    label: `${bytesToSize(size)}，   剩余${del_day}天`,
    left_icon: pictureOf(item),
    right_icon: more,
    createBy: user_name,
    mayRestore: Number(is_recover_auth) !== 0,
    mayRemove: Number(is_grain_del) !== 0,
    item,
  }
}

const recordRow = ({ id, data_title, form_title, sy_time_str, img, username }: DeletedRecord): BinRow => ({
  id,
  name: data_title,
  label: `${form_title}，${sy_time_str}`,
  left_icon: img,
  right_icon: more,
  createBy: username,
  mayRestore: true,
  mayRemove: true,
})

type Page = Pick<PagedList<BinRow>, 'data' | 'last_page' | 'total'>

const mapped = <Data>(reply: Reply<Data>, toPage: (data: Data) => Page): Reply<Page> =>
  succeeded(reply) ? { ...reply, data: toPage(reply.data) } : reply

/** One part of the recycle bin at a time, found by a word. */
export function useBin(first: BinPart, project_id: Id) {
  const part = ref(first)
  const keyword = ref('')
  /** The word of the rows on screen: whatever is typed by now, further rows go with them. */
  let sought = ''

  async function ask(page: number): Promise<Reply<Page>> {
    const place = { company_id: currentCompanyId(), project_id, page, pagesize: 20 }
    if (part.value === 'records') {
      const reply = await $api.getDelList({ ...place, keywords: sought })
      return mapped(reply, ({ data, last_page, total }) => ({
        data: data.map(recordRow),
        last_page,
        total,
      }))
    }
    const reply = await $api.dish_list({ ...place, ...wanted[part.value], isvalid: 0, name: sought })
    return mapped(reply, ({ list }) => ({
      data: (list.data as DeletedItem[]).map(toRow),
      last_page: list.last_page,
      total: list.total,
    }))
  }

  const list = usePagedList<BinRow, Page>(ask)

  function reload() {
    sought = keyword.value
    return list.reload()
  }

  function show(chosen: BinPart) {
    if (part.value === chosen) return
    part.value = chosen
    reload()
  }

  return { part: computed(() => part.value), keyword, rows: list.rows, view: list.view, reload, show }
}

/** Brings an entry back, or deletes it for good; says how that went, and whether it is done. */
export async function changeBin({ id, item }: BinRow, deed: 'restore' | 'remove') {
  const isRestored = deed === 'restore'
  if (item) {
    const reply = await $api.edit_dish({ id, edit_type: isRestored ? 'recover' : 'in_grain_del' })
    return { reply, done: isRestored ? '恢复成功' : '删除成功', failed: isRestored ? '恢复失败' : '删除失败' }
  }
  const reply = await (isRestored ? $api.save_del({ id }) : $api.shiftDelForm({ id, updatetime: undefined }))
  return { reply, done: isRestored ? '还原成功' : '删除成功', failed: isRestored ? '还原失败' : '删除失败' }
}
