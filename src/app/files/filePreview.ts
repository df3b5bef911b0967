import { withEnding } from '@/platform/files'
import { previewImages } from '@/platform/previewImages'
import { goPage } from '../navigation/goPage'
import { otherSave } from './downloads'

/** Tells a document by its address; these beginnings cover endings such as ".docx" and ".xlsm" too. */
const documents = /txt|\.(doc|dot|wps|wpt|rtf|xls|xlt|et|csv|ppt|pps|potx|potm|dpt|dps|pdf)/

/** Shows a stored file: "1" for a file of any kind, anything else for a picture. */
export function filePreviewNew(address: string, kind = '1', name?: string) {
  const fileName = name && withEnding(name, address)
  if (kind !== '1') previewImages([address])
  else if (documents.test(address)) goPage('pages/webview/webview', { src: address, fileName })
  else void otherSave(address, name)
}

/** The same by the word for the file's kind. */
export const previewFile = (address: string, fileType: string, name?: string) =>
  fileType === 'img' ? filePreviewNew(address, '2') : filePreviewNew(address, '1', name)
