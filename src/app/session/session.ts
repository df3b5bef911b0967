import { $api } from '@/service/api'
import { succeeded, type Reply } from '@/service/reply'
import type { SessionUser } from '@/service/types/session'
import { $u, store } from './store'

/** Keeps the token and the user of a sign-in. */
export async function beginSession(user: SessionUser) {
  $u.vuex('vuex_token', user.token)
  $u.vuex('vuex_info', user)
  await refreshUser()
}

/** Reads the user's profile again, for example after a change of his companies. */
export async function refreshUser(): Promise<Reply<Omit<SessionUser, 'token'>>> {
  const profile = await $api.getUserInfo()
  if (succeeded(profile)) updateUser(profile.data)
  return profile
}

/** What has changed about the user shows at once wherever he is named. */
export function updateUser(change: Partial<SessionUser>) {
  $u.vuex('vuex_info', { ...store.vuex_info, ...change })
}
