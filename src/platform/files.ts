import { transfer } from './transfer'

const MOMENT = 60_000

/** Fetches a file; an answer without it is an error with the status. */
export async function downloadFile(address: string, name?: string, signal?: AbortSignal): Promise<File> {
  const { status, response } = await transfer(address, { responseType: 'blob', signal })
  if (status !== 200) throw Object.assign(new Error('下载失败'), { status })
  const content = response as Blob
  return new File([content], withEnding(name, fileNameOf(address)), { type: content.type })
}

/** Photos of an album are called as it is. Other apps tell by the ending what a file is, and refuse one without. */
export function withEnding(name: string | undefined, storedName: string): string {
  if (!name) return storedName
  const [ending = ''] = /\.[a-z0-9]{1,8}$/i.exec(storedName) ?? []
  const hasOne = name.toLowerCase().endsWith(ending.toLowerCase()) || /\.[a-z][a-z0-9]{1,7}$/i.test(name)
  return hasOne ? name : name + ending
}

function fileNameOf(address: string): string {
  const name = address.split(/[?#]/)[0]!.split('/').at(-1) || 'file'
  try {
    return decodeURIComponent(name)
  } catch {
    return name // It has a % of its own.
  }
}

/** The size of a stored file in bytes; 0 when that can't be told. */
export async function sizeOf(address: string): Promise<number> {
  const reply = await fetch(address, { method: 'HEAD' }).catch(() => undefined)
  return Number(reply?.ok && reply.headers.get('content-length')) || 0
}

/** Puts a file among the phone's downloads. */
export function saveFile(file: File) {
  const address = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href: address, download: file.name }).click()
  setTimeout(() => URL.revokeObjectURL(address), MOMENT)
}

/**
 * Lets the user choose an app for the file; on a computer, and where the browser can't, the file is saved. False when he
 * chose none.
 */
export async function shareFile(file: File): Promise<boolean> {
  const content = { files: [file] }
  // By their names, iPads are computers, too.
  const isForFingers = matchMedia('(pointer: coarse)').matches
  try {
    if (isForFingers && navigator.canShare?.(content)) await navigator.share(content)
    else saveFile(file)
  } catch (error) {
    if ((error as Error).name === 'AbortError') return false
    // Refused, for instance because the tap is too long ago.
    saveFile(file)
  }
  return true
}
