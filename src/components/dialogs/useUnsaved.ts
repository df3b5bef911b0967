import { onMounted, onScopeDispose, shallowRef, watch } from 'vue'
import { usePageContext } from '@/platform/pageHooks'
import { back, openLayer, topPage } from '@/platform/pageStack'
import { mayLeave } from '@/platform/saveUnderWay'
import { showToast } from '@/platform/toast'
import { useKept } from '@/platform/useKept'
import { noteUnsaved } from '@/platform/unsavedPages'
import { confirmed, type Question } from './confirmed'

/** Back by so many pages, or wherever the arrow leads. */
type Way = number | (() => void)

const leave = (way: Way) => (typeof way === 'number' ? back(way) : way())

/**
 * Asks before the user leaves a page whose content isn't saved: by the phone's back gesture, or by the arrow, which
 * calls `goBack`, if need be for several pages at once or with another way to go; before a reload the browser asks.
 * What the content is like at each `settle` counts as saved; before the first one it still loads. A phone may reload the
 * app without a question: see `outlast`. What is on a sheet says in `usual` how that closes.
 */
export function useUnsaved(read: () => unknown, question: Question = unsaved, usual: Way = 1) {
  const { page } = usePageContext()
  const textOf = () => JSON.stringify(read())
  const saved = shallowRef<{ text: string; isTouched: boolean }>()
  const isChanged = () => saved.value !== undefined && textOf() !== saved.value.text
  function settleAs(text: string) {
    saved.value = { text, isTouched: false }
    return text
  }
  const settle = () => settleAs(textOf())

  /** Comparing takes long in a long form: what has changed once is compared again only when somebody leaves. */
  function isTouched() {
    const state = saved.value
    return Boolean(state && (state.isTouched ||= textOf() !== state.text))
  }
  let dropLayer: (() => void) | undefined

  /** The back gesture takes what lies over a page before it takes the page. */
  function guard() {
    dropLayer?.()
    const isNeeded = topPage.value === page && isTouched()
    dropLayer = isNeeded ? openLayer(() => ask(), { isLowest: typeof usual === 'number' }) : undefined
  }

  async function ask(way: Way = usual) {
    const isLeft = mayLeave() || !isChanged() || (await confirmed(question))
    if (topPage.value !== page) return
    if (isLeft) leave(way)
    else guard()
  }

  // Once all that follows from a change has been computed: comparing takes long in a long form.
  watch(() => topPage.value === page && isTouched(), guard, { flush: 'post' })

  function beforeReload(event: BeforeUnloadEvent) {
    if (!isChanged()) return
    event.preventDefault()
    // Chrome before 119 asks for this one only.
    event.returnValue = true
  }
  window.addEventListener('beforeunload', beforeReload)

  /** Once a text is deleted again or an upload has ended, the page reads anew when the user comes back to the app. */
  function lookAgain() {
    if (document.visibilityState === 'hidden' && saved.value?.isTouched && !isChanged()) settle()
  }
  document.addEventListener('visibilitychange', lookAgain)

  const forget = noteUnsaved(page, isChanged)

  let readTyped: (() => unknown) | undefined
  const typed: unknown = useKept('typed', () => {
    // The phone may reload the app again before the content has come on which it belongs.
    if (!saved.value) return typed
    return isChanged() ? { content: readTyped?.() } : undefined
  })
  onMounted(() => typed && !readTyped && showToast('页面已重新加载，未保存的内容需要重新填写'))

  /** Keeps what it reads through a reload, and answers with what was kept so. Without it, the user hears what is missing. */
  function outlast<Content>(read: () => Content): Content | undefined {
    readTyped = read
    return (typed as { content?: Content } | undefined)?.content
  }

  onScopeDispose(() => {
    forget()
    dropLayer?.()
    window.removeEventListener('beforeunload', beforeReload)
    document.removeEventListener('visibilitychange', lookAgain)
  })

  return {
    settle,
    settleAs,
    outlast,
    goBack: (way: Way = usual) => (isChanged() ? ask(way) : leave(way)),
  }
}

export const unsaved: Question = {
  title: '内容还没有保存，确定离开吗？',
  confirmText: '离开',
  cancelText: '继续填写',
  isGrave: true,
}

/** For a page whose files would go with it. */
export const stillUploading: Question = {
  title: '文件还没有上传完，离开后将停止上传，确定离开吗？',
  confirmText: '离开',
  cancelText: '继续上传',
  isGrave: true,
}
