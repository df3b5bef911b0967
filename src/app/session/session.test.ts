// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { relaunch } from '@/platform/pageStack'
import { $api } from '@/service/api'
import type { Reply } from '@/service/reply'
import type { SessionUser } from '@/service/types/session'
import { beginSession, refreshUser, updateUser } from './session'
import { forgetSession, store } from './store'
import { recordedPosition } from './recordedPlace'
import { currentCompanyId, enterCompany, workspaceNames } from './workspace'

type Profile = Omit<SessionUser, 'token'>
/**
 * One entry for each profile request, in the order of the calls, so a test can answer them in any
 * order.
 */
const answers: ((username: string) => Promise<void>)[] = []
const user = (user_id: number) => ({ user_id, token: `T${user_id}` }) as unknown as SessionUser

beforeEach(() => {
  answers.length = 0
  vi.restoreAllMocks()
  relaunch('pages/login/login')
  vi.spyOn($api, 'getUserInfo').mockImplementation(
    () =>
      new Promise<Reply<Profile>>((resolve) =>
        answers.push(async (username) => {
          resolve({ code: 1, data: { username } as Profile })
          // Waiting for a timer lets the promise steps of `readProfile` finish, so the store is
          // settled when the test looks at it.
          await new Promise((done) => setTimeout(done))
        }),
      ),
  )
})

// The second call raises `profiles` to 2, so the first answer, with turn 1, is not stored. Its
// caller gets `latest` instead, which is why `first` ends with "new".
test('an older profile never takes the place of a newer one, nor of what the user has just changed', async () => {
  const first = refreshUser()
  void refreshUser()
  await answers[1]!('new')
  await answers[0]!('old')
  expect(store.vuex_info.username).toBe('new')
  expect(await first).toMatchObject({ data: { username: 'new' } })

  void refreshUser()
  // The change raises `changes` while the third request is under way. Its answer is therefore
  // dropped and `refreshUser` asks a fourth time, which `answers[3]` serves.
  updateUser({ username: 'his own' })
  await answers[2]!('new')
  expect(store.vuex_info.username).toBe('his own')
  await answers[3]!('his own')
  expect(store.vuex_info.username).toBe('his own')
})

test('the next user begins without the place of the former one, whose recordings hold him up no more', async () => {
  // This request never ends, so whatever is queued behind it waits for good.
  const record = vi.spyOn($api, 'getHomeRecordId').mockReturnValue(new Promise(() => {}))
  vi.spyOn($api, 'getHomeGainId').mockResolvedValue({ code: 1, data: { record_cid: 9, record_pid: 0 } })
  // `beginSession` isn't awaited, as its profile request stays unanswered; token and user are
  // already set before that wait.
  void beginSession(user(1))
  void enterCompany({ company_id: 7, name: '青禾建设' })
  void enterCompany({ company_id: 8, name: '海棠建设' })
  // Gives the first recording time to reach its request before the sign-out.
  await new Promise((done) => setTimeout(done))
  forgetSession()
  void beginSession(user(2))
  expect([currentCompanyId(), workspaceNames.company_name]).toEqual(['', ''])
  // The new user gets a fresh queue; behind the former one's recording this would never resolve.
  expect(await recordedPosition()).toMatchObject({ data: { record_cid: 9 } })
  // Company 8 was still waiting behind company 7, so a single request went out.
  expect(record).toHaveBeenCalledTimes(1)
})

test('a place that was changed without a line is recorded before the recorded one is asked for', async () => {
  void beginSession(user(3))
  const record = vi.spyOn($api, 'getHomeRecordId').mockResolvedValue(false)
  const ask = vi.spyOn($api, 'getHomeGainId').mockResolvedValue({ code: 1, data: {} as never })
  await enterCompany({ company_id: 7 })
  // The failed recording leaves the place stored. It is sent again here, fails again, and the
  // service isn't asked for a position that would be out of date.
  expect(await recordedPosition()).toBe(false)
  expect(ask).not.toHaveBeenCalled()

  record.mockResolvedValue({ code: 1, data: undefined as never })
  expect(await recordedPosition()).toMatchObject({ code: 1 })
  expect(record).toHaveBeenLastCalledWith({ company_id: 7, project_id: 0 })
  await recordedPosition()
  // One request from `enterCompany`, one from the failed retry and one that succeeded. That one
  // removed the stored place, so the last call sends nothing.
  expect(record).toHaveBeenCalledTimes(3)
})
