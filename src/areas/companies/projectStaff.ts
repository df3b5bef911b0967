import { handover } from '@/app/navigation/handover'
import type { Id } from '@/service/reply'

/** Who is to run a project department that is still being created. */
export interface SuperAdminChoice {
  /** A user id. */
  value: Id
  text: string
}

export interface AdminChoice {
  /** A user id. */
  id: Id
  name: string
}

export const chosenSuperAdmin = handover<SuperAdminChoice>('superAdmin')
export const chosenAdmins = handover<AdminChoice[]>('adminList')
