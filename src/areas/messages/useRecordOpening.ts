import { h, shallowRef, type VNode } from 'vue'
import { openRecord } from '@/app/navigation/recordTypes'
import InvoiceSheet from '@/areas/finance/invoices/InvoiceSheet.vue'
import LedgerSheet from '@/areas/finance/ledger/LedgerSheet.vue'
import type { QueryValues } from '@/platform/pageQuery'
import type { Id } from '@/service/reply'

type Sheet = (id: Id, close: () => void) => VNode

const invoice: Sheet = (id, close) => h(InvoiceSheet, { id, isNews: true, onClose: close, onEdit: close })

/** Records that are shown on a sheet over the list, by the titles of their kinds; all others have pages. */
const sheets: Partial<Record<string, Sheet>> = {
  收支明细: (id, close) => h(LedgerSheet, { id, brief: true, onClose: close, onEdit: close }),
  收发票: invoice,
  开发票: invoice,
}

/**
 * Opens any record that messages, follows and searches name, by the title of its kind.
 *
 *     const { sheet, openAny } = useRecordOpening()
 *
 *     <component :is="sheet" v-if="sheet" />
 */
export function useRecordOpening() {
  const sheet = shallowRef<VNode>()

  /** Answers whether a page has opened. */
  function openAny(title: string, id: Id, query?: QueryValues): boolean {
    sheet.value = sheets[title]?.(id, () => (sheet.value = undefined))
    return !sheet.value && openRecord(title, id, query)
  }

  return { sheet, openAny }
}
