import { bytesToSize } from '@/app/format/fileSize'
import { filePicture } from '@/components/files/filePicture'
import { iconPicture } from '@/components/icons/iconPicture'
import type { DriveItem } from '@/service/types/drive'
import type { FolderGroup, FolderRow } from './FolderVue.vue'

export const FILE = 2

/** A row of the drive, with the entry that it stands for. */
export interface DriveRow extends FolderRow {
  item: DriveItem
}

/** What stands at the right of a row, and what a tap on it does. */
export interface RowEnd {
  icon: 'more' | 'info' | 'right'
  click: (item: DriveItem) => void
}

const spacePicture = iconPicture('space', '#155ddd')
/** The sizes of a row's pictures. */
export const ROW_SIZES = { leftW: 40, rightW: 20 }

export const isFile = ({ type }: Pick<DriveItem, 'type'>) => type === FILE

export function pictureOf({ type, file_type, catalog }: DriveItem): string {
  if (type === 0) return spacePicture
  return file_type === 'img' ? catalog : filePicture(type === FILE ? file_type : 'folder')
}

const toDriveRow = (item: DriveItem, end?: RowEnd, sizeText = bytesToSize): DriveRow => ({
  id: item.id,
  name: item.name,
  label: isFile(item) ? `${sizeText(item.size)} ${item.user_name} 创建 ${item.createtime}` : undefined,
  left_icon: pictureOf(item),
  right_icon: end && iconPicture(end.icon, end.icon === 'right' ? '#667080' : undefined),
  item,
  click: end && (() => end.click(item)),
})

/** Rows under a heading. */
export const driveGroup = (
  title: string,
  items: DriveItem[],
  endOf?: (item: DriveItem) => RowEnd | undefined,
  sizeText?: typeof bytesToSize,
): FolderGroup<DriveRow> => ({
  title,
  childs: items.map((item) => toDriveRow(item, endOf?.(item), sizeText)),
  ...ROW_SIZES,
})

/** A folder's content as it is shown: folders, then files. */
export const contentGroups = (items: DriveItem[], endOf?: (item: DriveItem) => RowEnd | undefined) => [
  driveGroup(
    '文件夹',
    items.filter((item) => !isFile(item)),
    endOf,
  ),
  driveGroup('文件', items.filter(isFile), endOf),
]
