import { useLeave } from '@/platform/pageHooks'
import type { Reply } from '@/service/reply'
import { useAnswer } from '@/service/useAnswer'

/** What a detail page shows, `record` for a `LoadFrame`. The page closes when its record has been deleted meanwhile. */
export function useDetails<Details>(fetch: () => Promise<Reply<Details>>) {
  const leave = useLeave()
  const record = useAnswer(fetch, {
    refused: (present) => present && leave(),
  })
  return { record, details: record.answer, isLoading: record.isLoading, reload: record.load }
}
