import { storageGet, storageRemove, storageSet } from '@/platform/storage'
import { $api } from '@/service/api'
import { sameId, type Id, type Reply } from '@/service/reply'
import type { HomePosition } from '@/service/types/session'
import { store } from './store'
import { rememberUser } from './whoAsks'

// The service knows where each user works, so that his next start leads there, also on another phone.

interface Place {
  company_id: Id
  project_id: Id
}

/** What the service hasn't heard yet: it is stored, because the line may come back after a restart. */
const MISSED = 'unrecorded_place'
const missedPlace = () => storageGet<Place>(MISSED) || undefined
export const forgetPlace = () => storageRemove(MISSED)

let recording: Promise<unknown> = Promise.resolve()
let isRecorderHere = rememberUser()

/** The recordings of this user that are under way; those of a former one hold nobody up. */
function ownRecording(): Promise<unknown> {
  if (!isRecorderHere()) {
    recording = Promise.resolve()
    isRecorderHere = rememberUser()
  }
  return recording
}

export function recordPlace(place: Place): Promise<Reply> {
  storageSet(MISSED, place)
  return send(place)
}

/** Recordings go out one after another, so that the last one stands. */
function send(place: Place): Promise<Reply> {
  const isHisStill = rememberUser()
  const recorded = ownRecording().then(async () => {
    const reply = isHisStill() && (await $api.getHomeRecordId(place))
    const missed = missedPlace()
    const isLatest =
      sameId(missed?.company_id, place.company_id) && sameId(missed?.project_id, place.project_id)
    if (reply && isLatest) forgetPlace()
    return reply
  })
  recording = recorded
  return recorded
}

/** Records where the user has gone while there was no line. */
export async function recordMissed() {
  await ownRecording()
  const missed = missedPlace()
  if (missed && store.vuex_token) await send(missed)
}

/**
 * The recorded position; a recording that is still under way, or begins meanwhile, finishes first. There is no answer while
 * the service doesn't know where the user has gone.
 */
export async function recordedPosition(): Promise<Reply<HomePosition>> {
  await recordMissed()
  if (missedPlace()) return false
  const latest = recording
  const position = await $api.getHomeGainId()
  return latest === recording ? position : recordedPosition()
}
