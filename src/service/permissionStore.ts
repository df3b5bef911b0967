import { readonly, shallowRef } from 'vue'
import { allows, type Deed } from './rights'

export interface Permissions {
  /** Codes of the rights on the company side. */
  c_auth: string
  /** Codes of the rights in the project department. */
  p_auth: string
}

const currentPermissions = shallowRef<Permissions>({ c_auth: '', p_auth: '' })

/** The user's rights in the record or list on screen, as the service last reported them. */
export const permissionStore = {
  reactivePermissions: readonly(currentPermissions),
  setPermissions(permissions: Permissions) {
    currentPermissions.value = permissions
  },
  hasPermission(code: string | number, scope: keyof Permissions = 'p_auth') {
    return currentPermissions.value[scope].includes(String(code))
  },
  allows(deed: Deed) {
    const { c_auth, p_auth } = currentPermissions.value
    return allows({ auth: c_auth, project_auth: p_auth }, deed)
  },
}
