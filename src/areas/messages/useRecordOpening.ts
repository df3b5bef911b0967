import { shallowRef, type Component } from 'vue'
import { openRecord } from '@/app/navigation/recordTypes'
import LedgerSheet from '@/areas/finance/LedgerSheet.vue'
import type { QueryValues } from '@/platform/pageQuery'
import type { Id } from '@/service/reply'

/** Records that are shown on a sheet over the list, by the titles of their kinds; all others have pages. */
const sheets: Partial<Record<string, Component>> = { 收支明细: LedgerSheet }

/**
 * Opens any record that messages and follows name, by the title of its kind.
 *
 *     const { opened, openAny, close } = useRecordOpening()
 *
 *     <component :is="opened.sheet" v-if="opened" :id="opened.id" brief @close="close" />
 */
export function useRecordOpening() {
  const opened = shallowRef<{ sheet: Component; id: Id }>()

  /** Answers whether a page has opened. */
  function openAny(title: string, id: Id, query?: QueryValues): boolean {
    const sheet = sheets[title]
    opened.value = sheet && { sheet, id }
    return !sheet && openRecord(title, id, query)
  }

  return { opened, openAny, close: () => (opened.value = undefined) }
}
