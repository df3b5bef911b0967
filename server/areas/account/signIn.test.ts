/*
 * Tests registration, the two ways to sign in, the forgotten password and the sending of codes,
 * through the same calls the app makes. Codes are read from the test service instead of a message.
 * The tests share one database and mostly use numbers of their own, but the table of refused
 * numbers builds on the first test.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { operations } from '../../../src/service/operations'
import { startTestService, type TestService } from '../../testing/testService'

let service: TestService
beforeAll(async () => {
  service = await startTestService()
})
afterAll(() => service.close())

/**
 * Doubles as the check whether a token still works, since an ended session gets code 401.
 */
const profile = (token: string) => service.call('getUserInfo', {}, token)

describe('accounts', () => {
  test('a person registers, signs in by password and by code, and signs out', async () => {
    const { token } = await service.register('13800000001', '王建国')
    // An account without a company starts at company 0 and project -1, with both lists empty.
    expect((await profile(token)).data).toMatchObject({
      username: '王建国',
      mobile: '13800000001',
      exist_company: 0,
      record_cid: 0,
      record_pid: -1,
      company_list: [],
      project_list: [],
    })

    const mobile = '13800000001'
    const byPassword = await service.call('userPasswordLogin', { mobile, password: 'secret-1' })
    expect(byPassword).toMatchObject({ code: 1, data: { userinfo: { username: '王建国' } } })

    await service.call('getCodes', { mobile, event: 'mobilelogin' })
    const captcha = service.code(mobile, 'mobilelogin')
    expect(await service.call('userMobileLogin', { mobile, captcha })).toMatchObject({ code: 1 })
    // The same code fails the second time because the first sign-in has used it up.
    expect(await service.call('userMobileLogin', { mobile, captcha })).toMatchObject({ code: 0 })

    await service.call('userLogout', {}, token)
    expect(await profile(token)).toMatchObject({ status: 401, code: 401 })
  })

  test('who was added to a company before he registers hears which one it is', async () => {
    const { token } = await service.register('13800000005', '周伟')
    const { company_id } = (await service.call('createCompany', { name: '甲' }, token)).data
    const added = { company_id, mobile: '13800000006', username: '吴敏', type: 0 }
    // The cast only quiets the type check on the parameters; the values are sent as they are.
    await service.call('addCompanyMember', added as never, token)
    // The company took the number first, so registering takes over that account, and the answer
    // names its company. The number after it was never added and gets 0.
    expect(await service.register('13800000006', '吴敏')).toMatchObject({ company_id, exist_company: 1 })
    expect(await service.register('13800000007', '郑强')).toMatchObject({ company_id: 0, exist_company: 0 })
  })

  test('a code serves only its number and purpose, and guessing ends', async () => {
    const mobile = '13800000002'
    await service.register(mobile, '李梅')
    await service.call('getCodes', { mobile, event: 'mobilelogin' })
    const captcha = service.code(mobile, 'mobilelogin')
    // The code was requested for signing in, so it must not reset a password, even for the same
    // number.
    const reset = { mobile, captcha, newpassword: 'other' }
    expect(await service.call('userForgetPassword', reset)).toMatchObject({ code: 0 })

    // The guess has to differ from the real code, which could itself be 0000.
    const wrong = captcha === '0000' ? '0001' : '0000'
    for (let guess = 0; guess < 10; guess++) await service.call('userMobileLogin', { mobile, captcha: wrong })
    // After ten wrong guesses even the right code is refused, so the message matters here and not
    // just the code 0.
    expect(await service.call('userMobileLogin', { mobile, captcha })).toMatchObject({
      code: 0,
      msg: '尝试次数过多，请一小时后再试',
    })
  })

  test('a forgotten password is replaced and ends the sessions that knew the old one', async () => {
    const mobile = '13800000003'
    const { token } = await service.register(mobile, '赵强')
    await service.call('getCodes', { mobile, event: 'forgetPassword' })
    const captcha = service.code(mobile, 'forgetPassword')
    await service.call('userForgetPassword', { mobile, captcha, newpassword: 'new-secret' })
    expect((await profile(token)).code).toBe(401)
    const login = (password: string) => service.call('userPasswordLogin', { mobile, password })
    // Both passwords are tried: the old one must fail and the new one work, or the reset was only
    // half done.
    expect((await login('secret-1')).code).toBe(0)
    expect((await login('new-secret')).code).toBe(1)
  })

  test('what was done although its answer got lost is confirmed at the second tap, on the same phone alone', async () => {
    const mobile = '13800000008'
    // Sends the request itself instead of using service.call, so that the device cookie can be
    // chosen. Two taps with the same cookie count as one phone.
    const tapped = async (
      operation: 'userRegister' | 'userForgetPassword',
      query: Record<string, string>,
      device = 'his',
    ) => {
      const { method, path: url } = operations[operation]
      const sent = { method, url, query: { mobile, ...query }, cookies: { device } }
      return (await service.app.inject(sent)).json<{ msg: string }>().msg
    }
    const WRONG = '验证码错误或已过期'

    await service.call('getCodes', { mobile, event: 'register' })
    const account = { username: '钱进', password: 'secret-1', code: service.code(mobile, 'register') }
    // The second tap repeats a spent code but gets the same success, since device, code and
    // password all match.
    for (let tap = 0; tap < 2; tap++) expect(await tapped('userRegister', account)).toBe('注册成功')
    expect(await tapped('userRegister', account, 'another')).toBe(WRONG)
    // The right phone with another password isn't a repeat of what was done, so the spent code
    // counts as wrong.
    expect(await tapped('userRegister', { ...account, password: 'other' })).toBe(WRONG)

    await service.call('getCodes', { mobile, event: 'forgetPassword' })
    const reset = { newpassword: 'secret-2', captcha: service.code(mobile, 'forgetPassword') }
    for (let tap = 0; tap < 2; tap++) expect(await tapped('userForgetPassword', reset)).toBe('密码重置成功')
    expect(await tapped('userForgetPassword', reset, 'another')).toBe(WRONG)
    // As with registration, a repeat must ask for the very password that was set.
    expect(await tapped('userForgetPassword', { ...reset, newpassword: 'other' })).toBe(WRONG)
  })

  // Each row gives the title, the parameters and the expected message. The taken number is the one
  // the first test registers, so that row fails when run alone. The name toString is one that
  // every plain object inherits, so a careless lookup of purposes would find it.
  test.each([
    ['a number that is no mobile number', { mobile: '12800000000', event: 'register' }, '请输入正确的手机号'],
    ['a number that is taken', { mobile: '13800000001', event: 'register' }, '该手机号已注册，请直接登录'],
    [
      'a number that nobody has',
      { mobile: '13900000000', event: 'mobilelogin' },
      '该手机号尚未注册，请先注册',
    ],
    ['an unknown purpose', { mobile: '13900000000', event: 'toString' }, '验证码用途有误'],
  ])('no code is sent to %s', async (_, params, msg) => {
    // A refusal still travels with HTTP status 200; only the code in the body tells it from a
    // success.
    expect(await service.call('getCodes', params)).toMatchObject({ status: 200, code: 0, msg })
  })
})

test('paths that nobody serves are refused in words', async () => {
  const answer = await service.app.inject('/api/nobody/serves/this')
  expect(answer.json()).toEqual({ code: 0, msg: '服务暂不支持此操作' })
})
