import { shallowRef, type Component } from 'vue'
import { openRecord } from '@/app/navigation/recordTypes'
import InvoiceSheet from '@/areas/finance/InvoiceSheet.vue'
import LedgerSheet from '@/areas/finance/LedgerSheet.vue'
import type { QueryValues } from '@/platform/pageQuery'
import type { Id } from '@/service/reply'

/** Records that are shown on a sheet over the list, by the titles of their kinds; all others have pages. */
const sheets: Partial<Record<string, { sheet: Component; brief?: true }>> = {
  收支明细: { sheet: LedgerSheet, brief: true },
  收发票: { sheet: InvoiceSheet },
  开发票: { sheet: InvoiceSheet },
}

/**
 * Opens any record that messages and follows name, by the title of its kind.
 *
 *     const { opened, openAny, close } = useRecordOpening()
 *
 *     <component :is="opened.sheet" v-if="opened" v-bind="opened.shown" @close="close" />
 */
export function useRecordOpening() {
  const opened = shallowRef<{ sheet: Component; shown: { id: Id; brief?: true } }>()

  /** Answers whether a page has opened. */
  function openAny(title: string, id: Id, query?: QueryValues): boolean {
    const known = sheets[title]
    opened.value = known && { sheet: known.sheet, shown: { id, brief: known.brief } }
    return !known && openRecord(title, id, query)
  }

  return { opened, openAny, close: () => (opened.value = undefined) }
}
