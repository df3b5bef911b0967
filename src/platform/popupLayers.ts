import { Popup } from 'vant'
import { getCurrentInstance, nextTick, onScopeDispose, watch, type Ref, type SetupContext } from 'vue'
import { giveFocus, isField, presentPlace } from './focus'
import { openLayer, topPage } from './pageStack'

interface PopupProps {
  show: boolean
  overlay: boolean
  teleport?: unknown
}

/** With which something is typed or chosen. */
const entryControls =
  'input, textarea, select, .van-picker, [role=checkbox], [role=radio], [role=switch], [role=option], [role=tab]'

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
    // Toasts and notices have no overlay; neither have menus, which are closed all the same.
    const isMenu = /\bvan-popover\b/.test(String(context.attrs.class))
    const isQuestion = /\bvan-dialog\b/.test(String(context.attrs.class))
    const isMessage = /\bvan-toast\b/.test(String(context.attrs.class))
    const isOpen = () => props.show && (props.overlay || isMenu)
    const element = () => (proxy as { popupRef?: Ref<HTMLElement | undefined> }).popupRef?.value
    let dropLayer: (() => void) | undefined
    let opener: HTMLElement | undefined

    function close() {
      // To a dialog this means its cancel button, so that whoever asked gets an answer.
      element()?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))
      context.emit('update:show', false)
    }

    function follow() {
      dropLayer?.()
      dropLayer = isOpen() ? openLayer(close, { isDraft: !isMenu && !isQuestion, isIdle }) : undefined
      moveFocus()
    }

    const isIdle = () => !isQuestion && !element()?.querySelector(entryControls)

    /** The user goes on inside, and afterwards where he was; whoever types keeps his keyboard. */
    async function moveFocus() {
      if (!isOpen()) return goBack()
      const before = document.activeElement
      opener = presentPlace()
      await nextTick()
      if (props.overlay) element()?.setAttribute('aria-modal', 'true')
      element()?.addEventListener('keydown', stayInside)
      if (isField(before)) (before as HTMLElement).addEventListener('keydown', goInside, { once: true })
      else if (element()) giveFocus(element()!)
    }

    /** Not from where he has gone meanwhile, as with a tap on a field beside a menu. */
    function goBack() {
      const { activeElement: active } = document
      if (opener && (active === document.body || element()?.contains(active))) giveFocus(opener)
      opener = undefined
    }

    /** The first Tab after that leads inside, too: it goes on from the sheet. */
    function goInside(event: KeyboardEvent) {
      if (event.key !== 'Tab' || event.target !== event.currentTarget || !isOpen()) return
      if (event.shiftKey) event.preventDefault()
      element()?.focus()
    }

    /** A message would be a dialog without a name, which nobody hears. */
    async function sayMessage() {
      await nextTick()
      element()?.setAttribute('role', 'alert')
    }

    watch(isOpen, follow, { immediate: true })
    if (isMessage) watch(() => props.show, sayMessage, { immediate: true })
    watch(topPage, () => props.teleport && isOpen() && close(), { flush: 'sync' })
    onScopeDispose(() => {
      dropLayer?.()
      // Taken away without being closed.
      goBack()
    })
    return setup(props, context)
  }
  // Paper shows the whole page, or what lies over it. What is open on a page below is out of sight.
  window.addEventListener('beforeprint', () => {
    const isCovered = [...document.querySelectorAll('.van-overlay')].some(
      (layer) => layer.getClientRects().length,
    )
    document.body.classList.toggle('covered', isCovered)
  })
}

const stops = 'a[href], button, input, select, textarea, [tabindex="0"]'

/** Nothing behind a sheet can be used, so with Tab one goes round in it. */
function stayInside(event: KeyboardEvent) {
  if (event.key !== 'Tab' || event.defaultPrevented) return
  const sheet = event.currentTarget as HTMLElement
  const inside = [...sheet.querySelectorAll<HTMLElement>(stops)].filter(
    (stop) => !stop.matches(':disabled') && stop.getClientRects().length,
  )
  const [first, last] = [inside[0], inside.at(-1)]
  const ends = event.shiftKey ? [sheet, first] : [last]
  if (inside.length && !ends.includes(event.target as HTMLElement)) return
  event.preventDefault()
  ;(event.shiftKey ? last : first)?.focus()
}
