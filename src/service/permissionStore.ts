import { readonly, shallowRef, watch } from 'vue'
import { topPage } from '@/platform/pageStack'
import { allows, type Deed } from './rights'

export interface Permissions {
  /** Codes of the rights on the company side. */
  c_auth: string
  /** Codes of the rights in the project department. */
  p_auth: string
}

const currentPermissions = shallowRef<Permissions>({ c_auth: '', p_auth: '' })

/** What each page has been told last, and by which question. */
const known = new WeakMap<object, { question: number; permissions: Permissions }>()
const NO_PAGE = {}
let lastQuestion = 0

/**
 * The user's rights in the record or list on screen, as the service last reported them. They belong to the page that asked:
 * a late answer changes nothing on the next one, and whoever comes back to a page has the rights that he had there.
 */
export const permissionStore = {
  reactivePermissions: readonly(currentPermissions),
  setPermissions(permissions: Permissions) {
    this.expectPermissions()(permissions)
  },
  /** For a question that is about to be asked; call what it returns with the rights in the answer. */
  expectPermissions() {
    const page = topPage.value ?? NO_PAGE
    const question = ++lastQuestion
    return (permissions: Permissions) => {
      if (question < (known.get(page)?.question ?? 0)) return
      known.set(page, { question, permissions })
      if (page === (topPage.value ?? NO_PAGE)) currentPermissions.value = permissions
    }
  },
  hasPermission(code: string | number, scope: keyof Permissions = 'p_auth') {
    return currentPermissions.value[scope].includes(String(code))
  },
  allows(deed: Deed) {
    const { c_auth, p_auth } = currentPermissions.value
    return allows({ auth: c_auth, project_auth: p_auth }, deed)
  },
}

watch(
  topPage,
  (page) => {
    const own = page && known.get(page)
    if (own) currentPermissions.value = own.permissions
  },
  { flush: 'sync' },
)
