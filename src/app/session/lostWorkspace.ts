import { relaunch } from '@/platform/pageStack'
import { succeeded } from '@/service/reply'
import type { HomePosition } from '@/service/types/session'
import { enterRecordedWorkspace } from './enterWorkspace'
import { recordedPosition } from './recordedPlace'
import { refreshUser } from './session'
import { store } from './store'
import { enterCompany, knownCompany, leaveWorkspace, takePosition } from './workspace'

// What follows when the user has dissolved, left or handed over a place where he may have been working.

/** Opens the home of the place that the service records for him now. */
export async function enterAnotherWorkspace() {
  leaveWorkspace()
  await refreshUser()
  await enterRecordedWorkspace()
}

/** Takes over the place that the service records for him now, while he stays on his page. */
export async function followPosition() {
  await refreshUser()
  const position = await recordedPosition()
  if (succeeded(position)) takePosition(position.data, store.vuex_info)
}

/**
 * Makes the company current that the service names after a dissolution. Whoever has none left lands where one can be
 * made or joined; the answer is false then.
 */
export async function enterRemainingCompany({ record_cid }: HomePosition): Promise<boolean> {
  await refreshUser()
  const isLeft = Number(record_cid) > 0
  if (isLeft) await enterCompany(knownCompany(record_cid))
  else {
    leaveWorkspace()
    relaunch('pages/index/origin')
  }
  return isLeft
}
