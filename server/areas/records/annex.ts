import type { FileTag } from '../../../src/service/types/fileTag'
import type { UploadItem } from '../../../src/service/types/uploadItem'
import { readJson } from '../../core/params'

/** The files of a record as the company's pages show them: the pictures apart from the others. */
export function annexOf(attachment: string): { pictures: string[]; files: FileTag[] } {
  const list = (readJson(attachment) ?? []) as UploadItem[]
  const isPicture = ({ fileType }: UploadItem) => fileType === 'img'
  const files = list
    .filter((item) => !isPicture(item))
    .map(({ name, catalog, fileType }) => ({ name, path: catalog, type: fileType }))
  return {
    pictures: list.filter(isPicture).map(({ catalog }) => catalog),
    files: files.length ? [{ sign: '', files }] : [],
  }
}
