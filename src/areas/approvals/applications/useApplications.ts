import { watch } from 'vue'
import { usePagedList } from '@/components/lists/usePagedList'
import { $api } from '@/service/api'
import type { ApplicationFilter, ApprovalListRow } from '@/service/types/approvalApplication'

/** The applications that a filter finds, for an `ApplicationList`; asked anew when it changes. */
export function useApplications(filter: () => ApplicationFilter, { once = false } = {}) {
  const list = usePagedList<ApprovalListRow>(
    (page) => $api.getExamineList({ ...filter(), page, pagesize: 20 }),
    { onShow: once ? 'nothing' : 'refresh', tellRefusal: true },
  )
  watch(() => JSON.stringify(filter()), list.reload, { immediate: once })
  return list
}

export type Applications = ReturnType<typeof useApplications>
