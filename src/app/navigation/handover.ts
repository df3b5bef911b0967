import { usePageContext, onPageShow } from '@/platform/pageHooks'
import { formatAddress, type QueryValues } from '@/platform/pageQuery'
import { keepInWindow, storageGet, storageRemove, storageSet, storageTake } from '@/platform/storage'
import { useKept } from '@/platform/useKept'
import { goPage } from './goPage'
import type { PageRoute } from './pageTable'

/** What one page hands to another, under a storage key that both know. */
interface Handover<Value> {
  key: string
  give: (value: Value) => void
  /** What was given, without taking it. */
  look: () => Value | undefined
  /** What was given, once. */
  take: () => Value | undefined
}

/**
 * How a page lets the user choose something on another page. What travels is declared once, in their area:
 *
 *     export const chosenSupplier = handover<Supplier>('selectSupplier')
 *
 * The page that needs it opens the other one, and gets back what was chosen there, if anything was:
 *
 *     const askSupplier = useHandover(chosenSupplier, (supplier) => (order.supplier = supplier))
 *     <van-field @click="askSupplier('pages/form/supplierList', { type: 1 })" />
 *
 * The other page begins with `look()`, where it shows the present choice, and ends with:
 *
 *     chosenSupplier.give(supplier)
 *     back()
 *
 * A page that only gets something to start with takes it in its set-up: `give` before `goPage`, `useGiven` there.
 */
export function handover<Value>(key: string): Handover<Value> {
  // What is handed on in one window is nothing to the pages of another, nor to a later start of the app.
  keepInWindow(key, pageKeyOf(key))
  return {
    key,
    give: (value) => storageSet(key, value),
    look: () => storageGet<Value>(key) || undefined,
    take: () => storageTake<Value>(key) || undefined,
  }
}

/**
 * What a page was given to start with: `take` is asked once, and the page has the same again when the phone has reloaded the
 * app. What has been chosen for it meanwhile is left to `useHandover`.
 */
export function useGiven<Value>(take: () => Value): Value {
  const kept = useKept('given', () => ({ given })) as { given: Value } | undefined
  const { given } = kept ?? { given: take() }
  return given
}

/** Where the page that waits for it is kept. */
const pageKeyOf = (key: string) => `${key}_for`

/** Who waits for what, by its key. After a reload only the address of the page is left to tell. */
const waiting = new Map<string, symbol>()

export function useHandover<Value>({ key, give, take }: Handover<Value>, taken: (value: Value) => void) {
  const { page } = usePageContext()
  const self = Symbol(key)
  const pageKey = pageKeyOf(key)

  onPageShow(() => {
    const isOurs = waiting.has(key) ? waiting.get(key) === self : storageGet(pageKey) === formatAddress(page)
    if (!isOurs) return
    waiting.delete(key)
    storageRemove(pageKey)
    const value = take()
    if (value !== undefined) taken(value)
  })

  /** Opens the page where it is chosen, beginning with the present choice. */
  return (route: PageRoute, query?: QueryValues, present?: Value) => {
    // Nothing that was meant for somebody else.
    storageRemove(key)
    if (present !== undefined) give(present)
    waiting.set(key, self)
    storageSet(pageKey, formatAddress(page))
    goPage(route, query)
  }
}
