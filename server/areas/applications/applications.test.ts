/*
 * Checks the workbench through a running service with sample data: favourites and their limit,
 * hiding, pausing, and applications closed for want of rights. All tests use the same service, and
 * marks outlast the test that sets them, so the two tests that fill up favourites sign in as
 * different people.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { MenuItem } from '../../../src/service/types/application'
import { startTestService, type TestService } from '../../testing/testService'

let service: TestService
beforeAll(async () => {
  service = await startTestService({ sample: true })
})
afterAll(() => service.close())

/** Somebody of the sample company, working where the service has recorded it. */
async function workbench(mobile: string) {
  const { data } = await service.call('userPasswordLogin', { mobile, password: 'sample' })
  const { token, record_cid, record_pid } = data.userinfo
  const place = { company_id: record_cid, project_id: record_pid }
  return {
    async list() {
      // is_hidden asks for the workbench view, which leaves out paused applications and the groups
      // shown on the home.
      const answer = await service.call('getApplicationList', { ...place, is_hidden: 1 }, token)
      return answer.data.itemResource.flatMap((group) => group.list)
    },
    // Type 0 stands for favourite and 1 for hidden. Each call flips the mark, so sending the same
    // one twice restores the old state.
    flip: ({ id }: MenuItem, type: 0 | 1) => service.call('menuSet', { ...place, menu_id: id, type }, token),
    pause: ({ id }: MenuItem) =>
      service.call('setApplicationStatus', { ...place, menu_id: id, status: 2 }, token),
  }
}

test('each user arranges the workbench alone, with at most eight favourites', async () => {
  const [mine, others] = [await workbench('13800000003'), await workbench('13800000007')]
  const applications = await mine.list()
  // Eight favourites are set, so the ninth is refused. Flipping the first again takes it off,
  // which leaves seven and makes room for the ninth.
  for (const application of applications.slice(0, 8)) await mine.flip(application, 0)
  const [first, ninth] = [applications[0]!, applications[8]!]
  expect(await mine.flip(ninth, 0)).toMatchObject({ code: 0, msg: '常用设置最多设置8个' })
  expect(await mine.flip(first, 0)).toMatchObject({ code: 1 })
  expect(await mine.flip(ninth, 0)).toMatchObject({ code: 1 })
  // Hides the ninth, which remains a favourite: the two marks are independent, so it appears in
  // both lists expected below.
  await mine.flip(ninth, 1)

  const marked = (list: MenuItem[]) => [
    list.filter(({ is_menu_use }) => is_menu_use).map(({ title }) => title),
    list.filter(({ is_menu_show }) => !is_menu_show).map(({ title }) => title),
  ]
  expect(marked(await mine.list())).toEqual([
    applications.slice(1, 9).map(({ title }) => title),
    [ninth.title],
  ])
  // The other user sees no marks at all.
  expect(marked(await others.list())).toEqual([[], []])
})

test('a favourite that is paused leaves its place to another', async () => {
  const { list, flip, pause } = await workbench('13800000004')
  const applications = await list()
  for (const application of applications.slice(0, 8)) await flip(application, 0)
  // Pausing brings the counted favourites from eight to seven. The ninth application fills the
  // place, and the tenth is refused again.
  expect(await pause(applications[0]!)).toMatchObject({ code: 1 })
  expect(await flip(applications[8]!, 0)).toMatchObject({ code: 1 })
  expect(await flip(applications[9]!, 0)).toMatchObject({ code: 0 })
})

test('an application is closed to those without a right on it', async () => {
  // Gives the titles of the applications that are listed but marked as not permitted.
  const closed = async (mobile: string) =>
    (await (await workbench(mobile)).list()).filter(({ no_auth }) => no_auth).map(({ title }) => title)
  expect(await closed('13800000003')).toEqual([])
  expect(await closed('13800000007')).toEqual(['收支明细', '保证金/押金'])
})
