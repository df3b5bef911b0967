import type { Ref } from 'vue'
import { giveFocus, presentPlace } from '@/platform/focus'

/** Has whoever hears or types the app go on with the page that has come: at its title, or where he has left it. */
export function usePageFocus(page: Readonly<Ref<HTMLElement | null>>) {
  let left: HTMLElement | undefined

  const leaveFocus = () => (left = presentPlace())

  function takeFocus() {
    const isHere = () => page.value?.contains(document.activeElement)
    if (isHere()) return
    if (left && page.value?.contains(left)) giveFocus(left)
    const title = page.value?.querySelector('h1')
    if (isHere() || !title) return
    title.tabIndex = -1
    giveFocus(title)
  }

  return { leaveFocus, takeFocus }
}
