import type { MemberRow } from './memberRow'

interface PopupState {
  open: boolean
  close: () => void
}

/** The sheet on a member or a department. */
interface ItemPopup extends PopupState {
  data: { icon?: string; name?: string; type_name?: string; color?: string }
  icons?: { icon: string; name: string; click: () => void }[]
  actions?: { name: string; value?: string; color?: string; icon?: string }[]
  show_member?: boolean
  member_list?: MemberRow[]
}

export interface PopupAction {
  name: string
  icon?: string
  color?: string
  click?: () => void
  /** On the first action of a group, hides the whole group. */
  hide?: boolean
}

/** The sheet on a file, a folder or a deleted record. */
interface FolderPopup extends PopupState {
  data: {
    left_icon?: string
    name?: string
    createBy?: string
    /** Stands in place of the creator. */
    note?: string
  }
  actions?: PopupAction[][]
}

export type PopupInfo = ItemPopup | FolderPopup

export const isFolderPopup = (info: PopupInfo): info is FolderPopup => 'left_icon' in info.data
