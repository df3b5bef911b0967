import { currentProjectId } from '@/app/session/workspace'
import type { FormRecordDetails } from '@/service/types/formRecord'

/**
 * Where a detail page asks for what belongs to its record: in the record's own project department, which is taken to be that
 * of the user until the record has come. So both are asked for at once, and the former again only if it lies elsewhere.
 */
export const projectOfRecord = (record: Pick<FormRecordDetails, 'project_id'> | undefined): number =>
  Number(record?.project_id ?? currentProjectId())
