/*
 * Builds the entries of a share grid for one drive file, each with the handler that a tap runs;
 * saving to the album is offered for pictures and videos alone.
 */
import { otherSave, saveToAlbum } from '@/app/files/downloads'
import type { IconName } from '@/components/icons/iconNames'
import { showToast } from '@/platform/toast'
import type { DriveItem } from '@/service/types/drive'

export interface FileShare {
  name: string
  icon: IconName
  tap: (file: DriveItem) => unknown
}

/** Where a file of the drive can be taken: a grid on its sheet. */
export function sharesOf({ file_type }: DriveItem): FileShare[] {
  const isForAlbum = ['img', 'video'].includes(file_type)
  return [
    { name: '分享到微信', icon: 'wechat', tap: () => showToast('分享到微信') },
    ...(isForAlbum
      ? [
          {
            name: '保存到相册',
            icon: 'picture' as const,
            tap: ({ catalog, name }: DriveItem) => saveToAlbum(catalog, name),
          },
        ]
      : []),
    {
      name: '保存到文件',
      icon: 'download',
      // The toast depends on a truthy result of the save; after a falsy one nothing is said here.
      tap: async ({ catalog, name }) => (await otherSave(catalog, name)) && showToast('保存成功'),
    },
  ]
}
