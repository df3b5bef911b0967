import { showToast, underVeil } from './toast'

/**
 * Code that a tap needs and that doesn't come with its page. The first tap fetches it under a veil; undefined when it
 * doesn't come, which the user has been told.
 *
 *     const scanner = codeForTap(() => import('./CodeScanner.vue'))
 *     const code = await scanner()
 */
export function codeForTap<Code>(load: () => Promise<Code>) {
  let code: Code | undefined
  return async (): Promise<Code | undefined> => {
    code ??= await underVeil(load().catch(() => undefined))
    if (!code) showToast('没有打开，请检查网络后重试')
    return code
  }
}
