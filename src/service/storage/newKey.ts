import { randomId } from '@/platform/randomId'

const LONGEST = 60

/**
 * The place of a new file in a folder of the bucket: a folder that nobody guesses, then the file's name, which
 * downloads keep. Signs that mean something in an address or a list of addresses are left out.
 */
export function newKey(folder: string, fileName: string): string {
  const [, name = '', ending = ''] = /^(.*?)(\.[a-z0-9]{1,8})?$/i.exec(fileName) ?? []
  const plain = name.normalize('NFC').replace(/^\.+|[^\p{L}\p{N}._()（）【】《》“”、，：-]+/gu, '_')
  const short = Array.from(plain).slice(0, LONGEST).join('') || 'file'
  return `${folder}${randomId()}/${short}${ending.toLowerCase()}`
}
