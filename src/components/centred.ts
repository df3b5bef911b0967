import { nextTick, watch, type Ref } from 'vue'

/** Keeps the chosen one of a long row or column of choices in its middle, without moving the page. */
export function useCentred(list: Ref<HTMLElement | null>, chosen: string, changes: () => unknown) {
  watch(
    changes,
    async () => {
      await nextTick()
      const frame = list.value
      const choice = frame?.querySelector(chosen)
      if (!frame || !choice) return
      const [outer, inner] = [frame.getBoundingClientRect(), choice.getBoundingClientRect()]
      frame.scrollBy({
        left: inner.left - outer.left - (outer.width - inner.width) / 2,
        top: inner.top - outer.top - (outer.height - inner.height) / 2,
        behavior: 'smooth',
      })
    },
    { immediate: true },
  )
}
