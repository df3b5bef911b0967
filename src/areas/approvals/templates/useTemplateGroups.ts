/*
 * Loads the groups of approval templates for a company or another place, and can narrow them to
 * those that have templates.
 */
import { currentCompanyId } from '@/app/session/workspace'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import type { RulePlace } from '@/service/types/approvalRule'
import type { TemplateGroup, TemplateSource } from '@/service/types/approvalTemplate'
import { useAnswer } from '@/service/useAnswer'

interface Request extends Partial<RulePlace> {
  from: TemplateSource
}

/** Approval templates in their groups: the company's, unless a place says whose. */
export function useTemplateGroups(request: Request, once = false) {
  // The request is spread last, so a `company_id` or `type` in it replaces the defaults before it.
  const groups = useAnswer(
    () => $api.getGroupList({ company_id: currentCompanyId()!, type: 1, ...request }),
    { about: () => request.from, once, refused: () => showToast(groups.refusal.value) },
  )
  return groups
}

export const withTemplates = (groups: TemplateGroup[]) => groups.filter(({ template }) => template.length)
