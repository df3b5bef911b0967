/*
 * Sends real requests to one service and checks where it stops: guesses at passwords and codes,
 * codes sent, the size of a body and the number of its parameters. The helper send() posts a form
 * and sets the address and the cookie, by which the tests play several people and devices. All
 * tests share the service and what it has counted so far, so each takes mobile numbers of its own.
 * The expected counts are limits that the service enforces, and change with them.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestService, type TestService } from '../testing/testService'

const TOO_MANY = '尝试次数过多，请一小时后再试'

let service: TestService
beforeAll(async () => {
  service = await startTestService()
})
afterAll(() => service.close())

/** Sends a form from a network address, with the cookie of a device. */
async function send(url: string, form: Record<string, string>, address = '10.0.0.1', cookie = '') {
  const response = await service.app.inject({
    method: 'POST',
    url,
    headers: { 'content-type': 'application/x-www-form-urlencoded', 'x-forwarded-for': address, cookie },
    payload: new URLSearchParams(form).toString(),
  })
  return { ...response.json<{ code: number; msg: string }>(), status: response.statusCode, response }
}

const signIn = (mobile: string, password: string) => send('/api/user/passwordlogin', { mobile, password })

test('passwords guessed at once end like others', async () => {
  const mobile = '13800000001'
  await service.register(mobile, '王建国')
  // All twelve start before any has ended, so attempts have to be counted before a password is
  // checked, not after. Ten get the usual answer and two are refused; after that even the right
  // password is refused.
  const guesses = await Promise.all(Array.from({ length: 12 }, () => signIn(mobile, 'guess')))
  expect(guesses.filter(({ msg }) => msg === TOO_MANY)).toHaveLength(2)
  expect(await signIn(mobile, 'secret-1')).toMatchObject({ msg: TOO_MANY })
})

test('a stranger who guesses locks nobody out who was there before', async () => {
  const mobile = '13800000004'
  await service.register(mobile, '周伟')
  // Asks for a code and signs in with the right one, so a refusal here can only come from earlier
  // guesses.
  const enter = async (address: string, cookie?: string) => {
    await send('/api/sms/send', { mobile, event: 'mobilelogin' }, address, cookie)
    const captcha = service.code(mobile, 'mobilelogin')
    return send('/api/user/mobilelogin', { mobile, captcha }, address, cookie)
  }
  const guess = async (address: string) => {
    // A code has to be waiting, or the guesses would not count. It is requested from another
    // address than the one that guesses.
    await send('/api/sms/send', { mobile, event: 'mobilelogin' }, '10.0.0.8')
    for (let guesses = 0; guesses < 10; guesses++)
      await send('/api/user/mobilelogin', { mobile, captcha: 'no' }, address)
  }
  // The first sign-in gives the device its cookie, by which it is known again at the end.
  const { name, value } = (await enter('10.0.0.9')).response.cookies[0]!

  await guess('10.0.0.1')
  // Ten wrong codes shut out the address they came from, even with the right code, while another
  // address still gets in.
  expect(await enter('10.0.0.1')).toMatchObject({ msg: TOO_MANY })
  expect(await enter('10.0.0.2')).toMatchObject({ code: 1 })
  await guess('10.0.0.3')
  await guess('10.0.0.4')
  // This address has never guessed. After ten guesses each from two more addresses the account is
  // closed to all unknown devices, but the one with the cookie still gets in, even from the first
  // address that guessed.
  expect(await enter('10.0.0.5')).toMatchObject({ msg: TOO_MANY })
  expect(await enter('10.0.0.1', `${name}=${value}`)).toMatchObject({ code: 1 })
})

test('whoever sets a new password by a code gets in with it, wherever the old one was guessed at', async () => {
  const mobile = '13800000005'
  await service.register(mobile, '孙丽')
  const enter = (password: string, address: string, cookie?: string) =>
    send('/api/user/passwordlogin', { mobile, password }, address, cookie)
  const [here, elsewhere, away] = ['10.0.0.1', '10.0.0.2', '10.0.0.3']
  const { name, value } = (await enter('secret-1', away)).response.cookies[0]!
  const ownPhone = `${name}=${value}`
  // Uses up the attempts in three places: at two addresses without a cookie, and on the known
  // device.
  for (let guesses = 0; guesses < 10; guesses++) {
    for (const address of [here, elsewhere]) await enter('guess', address)
    await enter('guess', away, ownPhone)
  }
  await send('/api/sms/send', { mobile, event: 'forgetPassword' }, here)
  const code = service.code(mobile, 'forgetPassword')
  const reset = (captcha: string) =>
    send('/api/user/forgetPassword', { mobile, captcha, newpassword: 'secret-2' }, here)

  // A reset with a wrong code must lift nothing: the old password, though right, is still refused
  // in both places. Only the reset with the real code opens all three, also those it wasn't sent
  // from.
  await reset('no')
  expect(await enter('secret-1', here)).toMatchObject({ msg: TOO_MANY })
  expect(await enter('secret-1', away, ownPhone)).toMatchObject({ msg: TOO_MANY })
  expect(await reset(code)).toMatchObject({ code: 1 })
  expect(await enter('secret-2', here)).toMatchObject({ code: 1 })
  expect(await enter('secret-2', away, ownPhone)).toMatchObject({ code: 1 })
  expect(await enter('secret-2', elsewhere)).toMatchObject({ code: 1 })
})

test('codes are not guessed at many accounts in turn, nor sent without end', async () => {
  const mobiles = Array.from({ length: 250 }, (_, number) => String(13_900_000_000 + number))
  for (const mobile of mobiles) {
    // Gives the accounts the ids 1 to 250: 13900000000 becomes 1 and 13900000249 becomes 250.
    // These lie far below the ids that registered users get, so they can't collide.
    service.db.run(`insert into users (id, mobile, password) values (?1 - 13900000000 + 1, ?1, 'x')`, mobile)
  }
  const refusedFrom = async (address: string) => {
    const guesses = await Promise.all(
      mobiles.map((mobile) => send('/api/user/mobilelogin', { mobile, captcha: 'no' }, address)),
    )
    return guesses.filter(({ msg }) => msg === TOO_MANY).length
  }
  // Where no code was sent, there is nothing to guess.
  expect(await refusedFrom('10.0.0.5')).toBe(0)
  for (const mobile of mobiles) await send('/api/sms/send', { mobile, event: 'mobilelogin' }, '10.0.0.7')
  // Each account is guessed at just once, so no limit for a single account applies. Of 250 guesses
  // from one address 60 are let through, and the other 190 are refused.
  expect(await refusedFrom('10.0.0.6')).toBe(190)

  const codes = await Promise.all(
    Array.from({ length: 12 }, () => send('/api/sms/send', { mobile: '13900000999', event: 'register' })),
  )
  expect(codes.filter(({ msg }) => msg === TOO_MANY)).toHaveLength(2)
})

test('a sign-in that is being checked while the password changes fails', async () => {
  const mobile = '13800000002'
  await service.register(mobile, '李梅')
  // Not awaited, so that the password can change between the start of the check and its end. The
  // short wait lets the request get that far.
  const late = signIn(mobile, 'secret-1')
  await wait(5)
  service.db.run(`update users set password = 'changed' where mobile = ?`, mobile)
  expect(await late).toMatchObject({ code: 0 })
})

test('only who has signed in may send much', async () => {
  const { token } = await service.register('13800000003', '赵强')
  const large = { remark: 'x'.repeat(200_000) }
  // The same body meets three answers: too large where no session is needed, 401 where one is
  // needed but missing, and accepted with a token.
  expect(await send('/api/index/getSysBaseInfo', large)).toMatchObject({ status: 413 })
  expect(await send('/api/personal/getUserinfo', large)).toMatchObject({ status: 401 })
  expect(await send(`/api/personal/getUserinfo?token=${token}`, large)).toMatchObject({ code: 1 })
  // Reading a million names would take seconds.
  const names = Object.fromEntries(Array.from({ length: 300 }, (_, number) => [`name${number}`, '']))
  // The real name comes after 300 others, and the answer is the one for a missing name: parameters
  // that far back are not read.
  const late = await send(`/api/company/createCompany?token=${token}`, { ...names, name: '甲' })
  expect(late).toMatchObject({ code: 0, msg: '请输入企业或组织名称' })
})
