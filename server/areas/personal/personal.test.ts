/*
 * Checks signed-in devices, the choice of a region and the notice of new versions through a
 * running test service. The three tests share that service, so each registers mobile numbers of
 * its own where it needs users.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestService, type TestService } from '../../testing/testService'

let service: TestService
beforeAll(async () => {
  service = await startTestService()
})
afterAll(() => service.close())

test('a deleted device is signed out, and nobody deletes those of others', async () => {
  const mobile = '13800000001'
  const own = await service.register(mobile, '陈建华')
  // A second login of the same user, whose token must stop working once the device is deleted.
  const other = await service.call('userPasswordLogin', {
    mobile,
    password: 'secret-1',
    equipment: 'iPad',
    type: 'pad',
  })
  const stranger = await service.register('13800000002', '孙丽')
  const devices = async () => (await service.call('getLoginEquipment', {}, own.token)).data
  // The device in use has is_online 1 and sorts first, which leaves the iPad as the second.
  const [current, pad] = Object.values((await devices()).online).sort((a, b) => b.is_online - a.is_online)
  expect(pad).toMatchObject({ equipment: 'iPad', type: '平板', is_online: 0 })

  const remove = (id: number, token: string) => service.call('delLoginStatus', { id }, token)
  expect((await remove(pad!.id, stranger.token)).code).toBe(0)
  // The device that sends the request can't delete itself either.
  expect((await remove(current!.id, own.token)).code).toBe(0)
  expect((await remove(pad!.id, own.token)).code).toBe(1)
  expect((await service.call('getUserInfo', {}, other.data.userinfo.token)).code).toBe(401)
  expect(Object.keys((await devices()).online)).toEqual([String(current!.id)])
})

test('a region is a province with one of its cities', async () => {
  const { token } = await service.register('13800000003', '李梅')
  const choose = (province: string, city: string) =>
    service.call('changeUserInfo', { type: 3, province, city }, token)
  // 320100 begins with 32 and so doesn't belong to 330000; 330100 does.
  expect((await choose('330000', '320100')).code).toBe(0)
  expect((await choose('330000', '330100')).code).toBe(1)
  expect((await service.call('getUserInfo', {}, token)).data).toMatchObject({
    province: '330000',
    city: '330100',
  })
})

test('only an older version hears of a newer one', async () => {
  const newer = async (version: string) =>
    Boolean((await service.call('getVersionInfo', { version })).data.info)
  const newest = (await service.call('getVersionUpdate')).data.data[0]!.title
  // The newest version itself hears of nothing. As text '10.0.0' would sort before '2.0.0', so the
  // parts have to be compared as numbers.
  expect([await newer('0.0.9'), await newer(newest), await newer('10.0.0')]).toEqual([true, false, false])
})
