import { onScopeDispose, watch } from 'vue'
import { openLayer } from './pageStack'

/** Lets the phone's back gesture close what a component lays over its page, while that is open. */
export function useLayer(isOpen: () => boolean, close: () => void) {
  let drop: (() => void) | undefined
  watch(
    isOpen,
    (open) => {
      drop?.()
      drop = open ? openLayer(close) : undefined
    },
    { immediate: true },
  )
  onScopeDispose(() => drop?.())
}
