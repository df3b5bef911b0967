import { store } from '@/app/session/store'
import type { RulePlace } from '@/service/types/approvalRule'

/** Whether the approvals of the company are on show, or those of the current project department. */
export const isCompanySide = () => store.vuex_approve === 'enterprise'

/** Where they are, as requests name it. */
export const approvalPlace = () => ({
  company_id: store.company_id,
  project_id: isCompanySide() ? '' : store.project_id,
})

/** The same for templates. */
export const templatePlace = (): RulePlace => ({ ...approvalPlace(), type: isCompanySide() ? 1 : 2 })
