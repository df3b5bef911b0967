import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import type { ApplicationFilter } from '@/service/types/approvalApplication'
import { useAnswer } from '@/service/useAnswer'

/**
 * The applications that a filter finds, for an `ApplicationList`; asked anew when it changes. They stay when the service
 * refuses to read them again, and the user is told why.
 */
export function useApplications(filter: () => ApplicationFilter, { once }: { once?: boolean } = {}) {
  const list = useAnswer(() => $api.getExamineList(filter()), {
    about: filter,
    once,
    refused: (present) => present && showToast(list.refusal.value),
  })
  return list
}

export type Applications = ReturnType<typeof useApplications>
