import { Popup } from 'vant'
import { getCurrentInstance, watch, type Ref, type SetupContext } from 'vue'
import { topPage } from './pageStack'
import { useLayer } from './useLayer'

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

    function close() {
      // To a dialog this means its cancel button, so that whoever asked gets an answer.
      const { popupRef } = proxy as { popupRef?: Ref<HTMLElement | undefined> }
      popupRef?.value?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))
      context.emit('update:show', false)
    }

    useLayer(isOpen, close)
    watch(topPage, () => props.teleport && isOpen() && close(), { flush: 'sync' })
    return setup(props, context)
  }
}
