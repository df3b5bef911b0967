import { appSettings } from '@/appSettings'
import type { UploadItem } from '@/service/types/uploadItem'

/** What the shell of a phone offers for its WeChat app; a browser has no such thing. */
interface WechatShell {
  isInstalled(): Promise<boolean>
  /** Asks the user in WeChat for an authorisation code, without the profile; fails when he refuses. */
  authorise(): Promise<string>
  /** Opens a mini program at a path and gives the text that it answers on the way back. */
  openMiniProgram(id: string, path: string): Promise<string>
}

const shell = () => (window as { wechatShell?: WechatShell }).wechatShell

export async function hasWechat(): Promise<boolean> {
  return (await shell()?.isInstalled()) ?? false
}

/** The authorisation code for a sign-in or a binding; empty when the user or WeChat refuses. */
export async function authoriseWechat(): Promise<string> {
  const code = await shell()
    ?.authorise()
    .catch(() => '')
  return code ?? ''
}

/**
 * Lets the user choose files from his chats; the companion mini program stores them in the folder itself.
 * Undefined without WeChat.
 */
export async function pickWechatFiles(folder: string, type?: 'image'): Promise<UploadItem[] | undefined> {
  const query = new URLSearchParams({ ...(type && { type }), pre: folder })
  const answer = await shell()?.openMiniProgram(appSettings.wechatFileProgram, `/pages/index/index?${query}`)
  if (answer === undefined) return undefined
  try {
    const list = JSON.parse(answer) as unknown
    return Array.isArray(list) ? (list as UploadItem[]) : []
  } catch {
    return []
  }
}
