import { closeBelow } from '@/platform/pageStack'
import { $api } from '@/service/api'
import { sameId, succeeded, type Reply } from '@/service/reply'
import type { SessionUser } from '@/service/types/session'
import { $u, store } from './store'
import { leaveWorkspace } from './workspace'

type Profile = Omit<SessionUser, 'token'>

let latest: Promise<Reply<Profile>> = Promise.resolve(false)
let profiles = 0
let changes = 0

/**
 * Keeps the token and the user of a sign-in. Where somebody else worked before is nothing to him. Answers whether he is
 * the one who was signed in before.
 */
export async function beginSession(user: SessionUser): Promise<boolean> {
  const isSameUser = sameId(user.user_id, store.vuex_info.user_id)
  if (!isSameUser) {
    leaveWorkspace()
    // Where nobody was signed in before, the page of a link lies there.
    if (store.vuex_info.user_id) closeBelow()
  }
  $u.vuex('vuex_token', user.token)
  $u.vuex('vuex_info', user)
  await refreshUser()
  return isSameUser
}

/** Reads the user's profile again, for example after a change of his companies. */
export function refreshUser(): Promise<Reply<Profile>> {
  latest = readProfile(++profiles)
  return latest
}

/** Whoever waits for a profile that a newer one has overtaken gets that. */
async function readProfile(turn: number): Promise<Reply<Profile>> {
  const known = changes
  const profile = await $api.getUserInfo()
  if (turn !== profiles) return latest
  if (!succeeded(profile)) return profile
  // He has changed something about himself meanwhile, which this one doesn't have yet.
  if (known !== changes) return refreshUser()
  $u.vuex('vuex_info', { ...store.vuex_info, ...profile.data })
  return profile
}

/** What has changed about the user shows at once wherever he is named. */
export function updateUser(change: Partial<SessionUser>) {
  changes++
  $u.vuex('vuex_info', { ...store.vuex_info, ...change })
}
