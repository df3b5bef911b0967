import { storageGet, storageRemove, storageSet } from '@/platform/storage'
import type { Id } from '@/service/reply'

/** Who is to run a project department that is still being created, as the pickers hand it to the form. */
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

export const projectStaff = {
  superAdmin: () => storageGet<SuperAdminChoice>('superAdmin') || undefined,
  admins: () => storageGet<AdminChoice[]>('adminList') || undefined,
  chooseSuperAdmin: (choice: SuperAdminChoice) => storageSet('superAdmin', choice),
  chooseAdmins: (choice: AdminChoice[]) => storageSet('adminList', choice),
  forgetAdmins: () => storageRemove('adminList'),
  forget: () => storageRemove('superAdmin', 'adminList'),
}
