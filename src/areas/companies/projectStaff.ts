import { handover } from '@/app/navigation/handover'
import type { UserId } from '@/service/types/personIds'

/** Who is to run a project department that is still being created. */
export interface SuperAdminChoice {
  value: UserId
  text: string
}

export interface AdminChoice {
  id: UserId
  name: string
}

export const chosenSuperAdmin = handover<SuperAdminChoice>('superAdmin')
export const chosenAdmins = handover<AdminChoice[]>('adminList')
