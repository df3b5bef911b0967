import { Popup } from 'vant'
import { getCurrentInstance, onScopeDispose, watch, type Ref, type SetupContext } from 'vue'
import { openLayer, topPage } from './pageStack'

interface PopupProps {
  show: boolean
  overlay: boolean
  teleport?: unknown
}

type Setup = (props: PopupProps, context: SetupContext<string[]>) => unknown

/**
 * Every sheet, dialog and menu of the control kit is drawn by its Popup. Here each of them learns that the phone's
 * back gesture closes it, and that one drawn over the whole app doesn't outlast its page.
 */
export function closePopupsOnBack() {
  const popup = Popup as unknown as { setup: Setup }
  const { setup } = popup
  popup.setup = (props, context) => {
    const { proxy } = getCurrentInstance()!
    // Toasts and notices have no overlay.
    const isOpen = () => props.show && props.overlay
    let dropLayer: (() => void) | undefined

    function close() {
      // To a dialog this means its cancel button, so that whoever asked gets an answer.
      const { popupRef } = proxy as { popupRef?: Ref<HTMLElement | undefined> }
      popupRef?.value?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))
      context.emit('update:show', false)
    }

    function follow() {
      dropLayer?.()
      dropLayer = isOpen() ? openLayer(close) : undefined
    }

    watch(isOpen, follow, { immediate: true })
    watch(topPage, () => props.teleport && isOpen() && close(), { flush: 'sync' })
    onScopeDispose(() => dropLayer?.())
    return setup(props, context)
  }
}
