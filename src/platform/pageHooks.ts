import { inject, onMounted, onScopeDispose, watch, type InjectionKey } from 'vue'
import type { PageQuery } from './pageQuery'
import { back, topPage, type OpenPage } from './pageStack'

export type PageMoment = 'show' | 'scroll' | 'bottom' | 'pull'
type PageHook = (scrollTop: number) => unknown

/** The page that a component lives on, with what its life cycle calls. */
export interface PageContext {
  page: OpenPage
  hooks: Record<PageMoment, Set<PageHook>>
  scrollTo: (top: number) => void
  /** Its content is drawn, and has been told so. */
  isShown: boolean
  /** It goes after a moment, and what it showed may be gone already. */
  isLeaving: boolean
  /** What was sent by saves whose answers got lost, with their ids, until the page shows what is stored. */
  lostSaves: Map<string, string>
}

export const pageContextKey: InjectionKey<PageContext> = Symbol('page')

export function usePageContext(): PageContext {
  const context = inject(pageContextKey)
  if (!context) throw new Error('Only a component on a page can ask for its page')
  return context
}

/** The query of this page. Its own set-up is the moment when it loads. */
export function usePageQuery<Keys extends string>(): Partial<Record<Keys, string>> {
  const query: PageQuery = usePageContext().page.query
  return query as Partial<Record<Keys, string>>
}

function pageHook(moment: PageMoment) {
  return (hook: PageHook) => {
    const hooks = usePageContext().hooks[moment]
    hooks.add(hook)
    onScopeDispose(() => hooks.delete(hook))
  }
}

const onShow = pageHook('show')

/**
 * Each time the page comes to the top: when it opens, and on every return to it. A part that is drawn later, such as a tab
 * or a sheet, has missed the moment when the page opened and is told when it is there.
 */
export function onPageShow(hook: () => unknown) {
  const context = usePageContext()
  onShow(hook)
  onMounted(() => {
    if (context.isShown && topPage.value === context.page) hook()
  })
}

/**
 * As `onPageShow`, but only when the page opens and when another one has lain over it: for what begins anew then, such as a
 * chosen tab. It stays while the user looks at the page, also when he comes back to the app.
 */
export function onPageEntry(hook: () => unknown) {
  const { page } = usePageContext()
  let isNew = true
  watch(topPage, (top) => (isNew ||= top !== page))
  onPageShow(() => {
    if (isNew) hook()
    isNew = false
  })
}

/**
 * Reads the page anew while the user stays on it, when a part of it has come to know that somebody else has changed what the
 * rest still shows.
 */
export function useReadAgain() {
  const { hooks, page } = usePageContext()
  return async () => {
    if (topPage.value === page) await Promise.all([...hooks.show].map((hook) => hook(0)))
  }
}

export const onPageScroll = pageHook('scroll')
export const onPageBottom = pageHook('bottom')
/** Pulled down on a page that allows it; the mark of loading ends with the promise that the hook gives. */
export const onPagePull = pageHook('pull')

/**
 * Leaves this page after a moment, so that a message can be read. A user who has left before isn't moved again; one who
 * has opened a further page leaves this one when he comes back to it.
 */
export function useLeave() {
  const context = usePageContext()
  const { page } = context
  let due: (() => void) | undefined
  onPageShow(() => {
    const leave = due
    due = undefined
    leave?.()
  })
  return (delay = 0, leave: () => void = () => back()) => {
    context.isLeaving = true
    return window.setTimeout(() => {
      context.isLeaving = false
      if (topPage.value === page) leave()
      else due = leave
    }, delay)
  }
}
