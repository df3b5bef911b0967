import { workspaceIds } from '@/app/session/workspace'
import type { Id } from '@/service/reply'
import type { FormStart } from './formTitle'

/** The project department of a record: an edited one stays where it is, wherever the user is now. */
export const projectOf = ({ id, stored }: FormStart): Id =>
  (id && stored?.project_id) || workspaceIds().project_id
