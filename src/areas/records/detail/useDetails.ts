import { useLeave } from '@/platform/pageHooks'
import type { Reply } from '@/service/reply'
import { useAnswer } from '@/service/useAnswer'

/** What a detail page shows. The page closes when its record has been deleted meanwhile. */
export function useDetails<Details>(fetch: () => Promise<Reply<Details>>) {
  const leave = useLeave()
  const { answer, isLoading, load } = useAnswer(fetch, {
    refused: (present) => present && leave(),
  })
  return { details: answer, isLoading, reload: load }
}
