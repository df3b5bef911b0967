/*
 * Drives the album operations through a running test service, as a worker, a manager and somebody
 * without rights. The tests share one service and its database, so albums of an earlier test are
 * still there in the next. They cover which photos survive edits and repeated requests, when a
 * retried creation is refused, and what is shown without the right to view.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

let service: Awaited<ReturnType<typeof startTestRecords>>

beforeAll(async () => {
  service = await startTestRecords()
  // Rights on the applications are taken away before any test runs; the last test needs somebody
  // who has none.
  service.db.run(
    `delete from application_members where user_id = (select id from users where mobile = '13800000010')`,
  )
})
afterAll(() => service.close())

const photosIn = async (id: number) =>
  (await service.as('worker', 'snapshotInfo', { id })).data.snapshot_img_arr
const visits = async (who: Who) => (await service.as(who, 'getSnapshotAuth')).data.is_visit

it('photos come and go, and those that stay keep their ids', async () => {
  const album = { id: '', title: '防水', content: '', imgs: '/1.png,/2.png' }
  const { data } = await service.as('worker', 'snapshotAdd', album)
  const id = data.id
  const [first, second] = await photosIn(id)

  const sent = { id, imgs: '/3.png', request_id: 'photo-3' }
  await service.as('worker', 'snapshotAddImg', sent)
  // The same request_id again stands for a repeated request, so /3.png may be stored only once.
  await service.as('worker', 'snapshotAddImg', sent)
  await service.as('worker', 'snapshotAddImg', { id, imgs: '/5.png' })
  // The album holds 1, 2, 3 and 5 by now. Deleting the first and adding /4.png leaves 2, 3, 5, 4,
  // as new photos go to the end.
  const edit = { ...album, id, title: '屋面防水', imgs: '/4.png', del_img_ids: String(first!.id) }
  await service.as('manager', 'snapshotEdit', edit)
  const photos = await photosIn(id)
  expect(photos.map(({ img }) => img)).toEqual(['/2.png', '/3.png', '/5.png', '/4.png'])
  expect(photos[0]).toEqual(second)

  const { data: list } = await service.as('worker', 'snapshotList', { pagesize: 1 })
  expect(list.data).toMatchObject([{ id, title: '屋面防水', username: '周志强' }])
  const { data: history } = await service.as('worker', 'getOperateRecord', { unique: id })
  // Newest first. /3.png and /5.png were added by two separate requests, yet they share one entry.
  expect(history.data.map(({ info }) => info)).toEqual(['编辑了随手拍', '添加了照片', '新建了随手拍'])
})

it('a corrected new album keeps the photos that others have added since, and undoes no change of theirs', async () => {
  // Each save sends the same request_id, which makes the later ones retries of the first and not
  // new albums.
  const save = (title: string) =>
    service.as('worker', 'snapshotAdd', { id: '', title, content: '', imgs: '/1.png', request_id: 'album' })
  const { id } = (await save('地下室')).data
  await service.as('manager', 'snapshotAddImg', { id, imgs: '/2.png' })
  expect(await save('地下室防水')).toMatchObject({ code: 1, data: { id } })
  // The retry names only /1.png, but the manager has changed the album since, so his photo stays,
  // and /1.png isn't added twice.
  expect((await photosIn(id)).map(({ img }) => img)).toEqual(['/1.png', '/2.png'])

  const described = { id, title: '地下室防水', content: '东侧渗水', imgs: '', del_img_ids: '' }
  expect(await service.as('manager', 'snapshotEdit', described)).toMatchObject({ code: 1 })
  // Added photos didn't stand in the way of the retry above, but an edited text does.
  expect(await save('地下室渗水')).toMatchObject({ code: 0, msg: expect.stringContaining('又作了修改') })
  expect((await service.as('worker', 'snapshotInfo', { id })).data).toMatchObject({ content: '东侧渗水' })
})

it('without the right there are no albums', async () => {
  expect([await visits('worker'), await visits('other')]).toEqual([1, 0])
  // With is_auth the list demands the right to view; without it the list falls back to the
  // caller's own albums, of which there are none.
  expect((await service.as('other', 'snapshotList', { is_auth: 1 })).code).toBe(403)
  expect((await service.as('other', 'snapshotList')).data.data).toEqual([])
  const album = { id: '', title: '防水', content: '', imgs: '' }
  expect((await service.as('other', 'snapshotAdd', album)).code).toBe(0)
})
