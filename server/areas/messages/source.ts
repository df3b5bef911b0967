import type { SourceType } from '../../../src/service/types/message'
import { companyOf } from '../../core/access'
import type { Call } from '../../core/family'

/**
 * Where a user's messages come from: the company, or one of its project departments. He gets to all that is addressed to
 * him, also from a department that he doesn't belong to, such as one whose approvals he decides on.
 */
export interface Source {
  companyId: number
  /** 0 for the company itself. */
  projectId: number
}

/** The source that the call names. A company is its own source, by its own id. */
export function sourceIn(call: Call<'company_id' | 'source_id'>): Source {
  const { companyId } = companyOf(call)
  const id = call.params.id('source_id')
  return { companyId, projectId: id === companyId ? 0 : id }
}

/** As the app names it. */
export const sourceOf = ({ companyId, projectId }: Source): { source: SourceType; source_id: number } =>
  projectId ? { source: 2, source_id: projectId } : { source: 1, source_id: companyId }
