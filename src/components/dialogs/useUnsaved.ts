import { onScopeDispose, ref, watch } from 'vue'
import { usePageContext } from '@/platform/pageHooks'
import { back, openLayer, topPage } from '@/platform/pageStack'
import { confirmed } from './confirmed'

/**
 * Asks before the user leaves a page whose content isn't saved: by the phone's back gesture, or by the arrow, which
 * calls `goBack`, if need be for several pages at once. What the content is like at each `settle` counts as saved;
 * before the first one it still loads.
 */
export function useUnsaved(read: () => unknown) {
  const { page } = usePageContext()
  const textOf = () => JSON.stringify(read())
  const saved = ref<string>()
  const isChanged = () => saved.value !== undefined && textOf() !== saved.value
  const settle = () => (saved.value = textOf())
  let dropLayer: (() => void) | undefined

  /** The back gesture takes what lies over a page before it takes the page. */
  function guard() {
    dropLayer?.()
    dropLayer = topPage.value === page && isChanged() ? openLayer(ask) : undefined
  }

  async function ask(pages = 1) {
    const leaves = await confirmed({
      title: '内容还没有保存，确定离开吗？',
      confirmText: '离开',
      cancelText: '继续填写',
      isGrave: true,
    })
    if (leaves) back(pages)
    else guard()
  }

  // Once all that follows from a change has been computed: comparing takes long in a long form.
  watch(() => topPage.value === page && isChanged(), guard, { flush: 'post' })
  onScopeDispose(() => dropLayer?.())

  return { settle, goBack: (pages = 1) => (isChanged() ? ask(pages) : back(pages)) }
}
