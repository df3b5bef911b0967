/*
 * Signs people in to a service started with sample data and checks which workplaces each of them
 * may enter. One service is shared by the whole file, started before the test and closed after it.
 * The test takes its ids from the sign-in replies, tries to enter with different tokens, and then
 * reads back the position that the service has recorded for the manager.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestService, type TestService } from '../../testing/testService'

interface Profile {
  token: string
  company_list: { company_id: number }[]
  project_list: { project_id: number }[]
}

let service: TestService
beforeAll(async () => {
  service = await startTestService({ sample: true })
})
afterAll(() => service.close())

async function signIn(mobile: string): Promise<Profile> {
  const params = { mobile, password: 'sample' }
  return (await service.call('userPasswordLogin', params)).data.userinfo
}

test('everybody works where they belong, and nowhere else', async () => {
  const boss = await signIn('13800000001')
  const manager = await signIn('13800000003')
  const stranger = await service.register('13900000001', '外人')
  const company_id = boss.company_list[0]!.company_id
  // The check below pins the manager to the first project alone, so `own` is open to both people
  // and `other` only to the boss.
  const [own, other] = boss.project_list.map((project) => project.project_id)
  expect(manager.project_list.map((project) => project.project_id)).toEqual([own])

  const enter = async (token: string, project_id: number | string | undefined) => {
    const { status, code } = await service.call(
      'getHomeRecordId',
      { company_id, project_id: project_id ?? '' },
      token,
    )
    return { status, code }
  }
  const allowed = { status: 200, code: 1 }
  const forbidden = { status: 403, code: 403 }
  expect(await enter(boss.token, other)).toEqual(allowed)
  expect(await enter(manager.token, own)).toEqual(allowed)
  expect(await enter(manager.token, other)).toEqual(forbidden)
  // No project is named here, so the refusal rests on the company alone.
  expect(await enter(stranger.token, '')).toEqual(forbidden)
  expect(await enter('forged', own)).toEqual({ status: 401, code: 401 })

  // The refused attempt at `other` has left no trace: the record still names the last place the
  // manager was let into.
  const position = await service.call('getHomeGainId', {}, manager.token)
  expect(position.data).toEqual({ record_cid: company_id, record_pid: own })
  // Entering with -1 leads to the company itself, which is recorded as project 0.
  await enter(manager.token, -1)
  const onCompanySide = await service.call('getHomeGainId', {}, manager.token)
  expect(onCompanySide.data).toEqual({ record_cid: company_id, record_pid: 0 })
})
