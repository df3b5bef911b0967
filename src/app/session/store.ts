import { reactive, readonly } from 'vue'
import { keepForWindow, latestStored, storageGet, storageSet } from '@/platform/storage'
import type { Id } from '@/service/reply'
import type { SessionUser } from '@/service/types/session'

interface AppState {
  vuex_token: string
  vuex_info: Partial<SessionUser>
  vuex_user: object
  /** Whose approvals the approval pages show. */
  vuex_approve: 'enterprise' | 'project'
  /** The user's PC client is online. */
  vuex_pcLogin: boolean
  company_id: Id
  /** Empty or 0 on the company side. */
  project_id: Id
}

const STORE = 'vuex_store'

keepForWindow(
  STORE,
  'company_id',
  'company_name',
  'company_logo',
  'project_id',
  'cur_project_name',
  'cur_project_logo',
  'project_department_name',
  'unrecorded_place',
  // What was opened there.
  'appinfo',
  'dish_id',
  'master_contract_id',
  'tab',
)

const storedState = () => storageGet<Partial<AppState>>(STORE) || {}

/** The session of the window that wrote last. */
export const latestSession = () => latestStored<Partial<AppState>>(STORE) || {}

const state = reactive<AppState>({
  vuex_token: '',
  vuex_info: {},
  vuex_user: {},
  vuex_approve: 'enterprise',
  company_id: '',
  project_id: '',
  ...storedState(),
  vuex_pcLogin: false,
})

/** What every page may read; written with `$u.vuex` alone. The keys survive a restart of the app. */
export const store = readonly(state) as Readonly<AppState>

export const $u = {
  vuex<Key extends keyof AppState>(name: Key, value: AppState[Key]) {
    state[name] = value
    // Its connection tells each window, also one that nobody uses: a new window would go on as the user of that one.
    if (name === 'vuex_pcLogin') return
    storageSet(STORE, { ...storedState(), [name]: value })
  },
}

/** Signs this phone out. Whoever was signed in stays known until the next sign-in. */
export function forgetSession() {
  $u.vuex('vuex_token', '')
  $u.vuex('vuex_user', {})
  $u.vuex('company_id', '')
  $u.vuex('project_id', '')
}
