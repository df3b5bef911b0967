/*
 * Tests the PC sign-in and the presence socket together against a running test service. The
 * helpers play the PC client over plain HTTP and the phone over a socket, while service.call plays
 * the app. Frames are compared in the order of their arrival, so an unexpected frame makes the
 * next comparison fail.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestService, type TestService } from '../../testing/testService'

/**
 * All tests here share one service and its database, so each registers mobile numbers of its own.
 */
let service: TestService
beforeAll(async () => {
  service = await startTestService()
})
afterAll(() => service.close())

async function newPcCode() {
  const response = await service.app.inject({ method: 'POST', url: '/pc/code' })
  return response.json<{ code: string; secret: string }>()
}

/**
 * The body is a string of form fields, so the content type has to be named for the server to parse
 * it.
 */
async function pcState(values: { code: string; secret: string }) {
  const headers = { 'content-type': 'application/x-www-form-urlencoded' }
  const payload = new URLSearchParams(values).toString()
  const response = await service.app.inject({ method: 'POST', url: '/pc/state', headers, payload })
  return response.json<{ state: string; token?: string }>()
}

/** Opens the socket; the frames that arrive are read in turn. */
async function connect(token: string) {
  // Frames that came before anybody asked wait here, and readers that asked too early wait in the
  // list below. At most one of the two lists holds anything at a time.
  const frames: unknown[] = []
  const waiting: ((frame: unknown) => void)[] = []
  const socket = await service.app.injectWS(`/presence?token=${token}`)
  socket.on('message', (data) => {
    const frame: unknown = JSON.parse(String(data))
    // The reader that has waited longest gets the frame, which keeps the order.
    const next = waiting.shift()
    if (next) next(frame)
    else frames.push(frame)
  })
  const next = () =>
    frames.length ? Promise.resolve(frames.shift()) : new Promise((resolve) => waiting.push(resolve))
  return { next, send: (frame: unknown) => socket.send(JSON.stringify(frame)) }
}

test('the app confirms a PC sign-in, sees the PC online and signs it out', async () => {
  const { token, id } = await service.register('13800000001', '王建国')
  const stranger = await service.register('13800000002', '李梅')
  const pc = await newPcCode()
  const unqiue = pc.code
  expect(await service.call('checkAppUnqiue', { unqiue }, token)).toMatchObject({ code: 1 })
  // Code 0 means here that the sign-in still waits, not that the call failed.
  expect(await service.call('checkCancelLogin', { unqiue }, token)).toMatchObject({ code: 0 })
  expect(await pcState(pc)).toEqual({ state: 'waiting' })
  expect(await service.call('confirmLogin', { unqiue, type: 1 }, token)).toMatchObject({
    code: 1,
  })
  // A wrong secret reads as expired but leaves the row alone, so the real PC still gets its token
  // in the next step.
  expect(await pcState({ ...pc, secret: 'guessed' })).toEqual({ state: 'expired' })
  const signedIn = await pcState(pc)

  const phone = await connect(token)
  phone.send({ from: 'APP', user_id: id, send: 'online' })
  // With no PC connected ext is 0. It turns to 1 when the computer connects, without the phone
  // asking again.
  expect(await phone.next()).toEqual({ send: 'online', ext: 0 })
  const computer = await connect(signedIn.token!)
  expect(await phone.next()).toEqual({ send: 'online', ext: 1 })

  const other = await connect(stranger.token)
  // This frame names somebody else's account and must have no effect. The next frame names the
  // stranger's own, and its answer shows that the socket still works.
  other.send({ from: 'APP', user_id: id, send: 'out' })
  other.send({ from: 'APP', user_id: stranger.id, send: 'online' })
  expect(await other.next()).toEqual({ send: 'online', ext: 0 })

  // The id goes out as a string on purpose of coverage: the server compares it as a number, so
  // both forms count.
  phone.send({ from: 'APP', user_id: String(id), send: 'out' })
  expect(await computer.next()).toEqual({ send: 'out' })
  expect(await phone.next()).toEqual({ send: 'online', ext: 0 })
  // The PC's session has ended in the database too, not just on its socket.
  expect(await service.call('getUserInfo', {}, signedIn.token)).toMatchObject({
    code: 401,
  })
})

test('whose rights change hears it at once, whatever changed them', async () => {
  const [owner, member] = [
    await service.register('13800000005', '陈静'),
    await service.register('13800000006', '高洋'),
  ]
  const { data } = await service.call('createCompany', { name: '甲公司' }, owner.token)
  const { company_id } = data
  // The membership is written directly with id 1, which addProjectMember then names in member_ids.
  service.db.run(
    'insert into company_members (id, company_id, user_id) values (1, ?, ?)',
    company_id,
    member.id,
  )
  // Both sockets are open before the first change, so no frame can be missed.
  const phones = { owner: await connect(owner.token), member: await connect(member.token) }
  const user_id = member.id
  const { data: project } = await service.call(
    'createProject',
    { company_id, project_name: '一号楼', project_department_name: '一号楼', super_admin_id: owner.id },
    owner.token,
  )
  // The changes are functions, so each runs only in its turn and the frame read after it belongs
  // to it.
  for (const change of [
    () =>
      service.call(
        'addProjectMember',
        { company_id, project_id: project.project_id, member_ids: 1 },
        owner.token,
      ),
    () => service.call('setCompanyAdmin', { company_id, user_id }, owner.token),
    () => service.call('updateCompanyAuth', { company_id, user_id, auth: 1 }, owner.token),
    () => service.call('setApplicationStatus', { company_id, menu_id: 1, status: 2 }, owner.token),
  ]) {
    expect(await change()).toMatchObject({ code: 1 })
    expect(await phones.member.next()).toEqual({ send: 'rights' })
  }
  // The first frame the owner reads is the answer to this one, which proves that none of the four
  // changes sent the owner a rights frame.
  phones.owner.send({ from: 'APP', user_id: owner.id, send: 'online' })
  expect(await phones.owner.next()).toEqual({ send: 'online', ext: 0 })
})

test('a refused PC sign-in reads as cancelled, an unknown one as settled', async () => {
  const { token } = await service.register('13800000003', '赵强')
  const { code: unqiue } = await newPcCode()
  await service.call('confirmLogin', { unqiue, type: -1 }, token)
  expect((await service.call('checkCancelLogin', { unqiue }, token)).code).toBe(10001)
  // A cancelled sign-in can't be confirmed afterwards.
  expect((await service.call('confirmLogin', { unqiue, type: 1 }, token)).code).toBe(0)
  expect((await service.call('checkCancelLogin', { unqiue: 'other' }, token)).code).toBe(10002)
})

test('a PC sign-in that was confirmed counts no more when the phone has been signed out', async () => {
  const { token } = await service.register('13800000004', '周伟')
  const pc = await newPcCode()
  await service.call('confirmLogin', { unqiue: pc.code, type: 1 }, token)
  const change = { password: 'secret-1', newpassword: 'secret-2', confirmPassword: 'secret-2' }
  expect(await service.call('resetpwd', change, token)).toMatchObject({ code: 1 })
  // The new password ended the phone's session, and /pc/state passes over a confirmation whose
  // session has ended.
  expect(await pcState(pc)).toEqual({ state: 'expired' })
})
