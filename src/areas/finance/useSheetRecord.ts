import { computed, watch } from 'vue'
import { useReadAgain } from '@/platform/pageHooks'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { FormRecord, FormRecordDetails } from '@/service/types/formRecord'
import { useAnswer, type Answer } from '@/service/useAnswer'

/**
 * The record on a sheet over a page: as the page's list has it, until the latest one has come. Where a colleague has
 * changed or deleted it since, the list is read again, too. It is read again when the user returns from its form, where he
 * may have deleted it.
 */
export function useSheetRecord({ id, record }: { id: Id; record?: FormRecord }, close: () => void) {
  const readPage = useReadAgain()
  /** Only once, since that reads the record as well. */
  let isListRead = !record
  function readList() {
    if (isListRead) return
    isListRead = true
    void readPage()
  }

  const details: Answer<FormRecordDetails> = useAnswer(
    () => $api.getFormDetails({ id, noCheckPermission: true }),
    {
      refused(present) {
        if (!present && !record) return
        if (!present && !isListRead) showToast(details.refusal.value)
        close()
        readList()
      },
    },
  )
  watch(details.answer, (latest) => {
    if (latest && latest.updatetime !== record?.updatetime) readList()
    isListRead = true
  })

  return {
    details,
    stored: computed(() => details.answer.value ?? record),
    /** What the user may do with it; empty until it is known. */
    rights: computed(() => details.answer.value?.project_auth ?? ''),
  }
}
