import { computed } from 'vue'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'
import type { FormRecord } from '@/service/types/formRecord'
import { useAnswer } from '@/service/useAnswer'

/**
 * The record on a sheet over a page: as the page's list has it, until the latest one has come. It is read again when the
 * user returns from its form, where he may have deleted it.
 */
export function useSheetRecord(sheet: { id: Id; record?: FormRecord }, onGone?: () => void) {
  const details = useAnswer(() => $api.getFormDetails({ id: sheet.id, noCheckPermission: true }), {
    refused: (present) => present && onGone?.(),
  })
  return {
    details,
    stored: computed(() => details.answer.value ?? sheet.record),
    /** What the user may do with it; empty until it is known. */
    rights: computed(() => details.answer.value?.project_auth ?? ''),
  }
}
