/*
 * Runs invitations, red packets, withdrawals and account cancellation through a test service. One
 * service lasts for the whole file, while a fresh inviter is registered before each test and his
 * token kept in a shared variable. The helpers build on one another: invite registers somebody
 * with the inviter's code, earn also has that person found a company and opens the packet,
 * withdraw asks for money, and review decides on it. After earn the balance is 8.80.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { operations } from '../../../../src/service/operations'
import { startTestService, type TestService } from '../../../testing/testService'

let service: TestService
let token: string
/**
 * Counted up for each new user, so that no two tests share a number by accident.
 */
let people = 13_800_000_000
beforeAll(async () => {
  service = await startTestService({ invitePassword: 'shared' })
})
beforeEach(async () => {
  token = (await service.register(String(++people), '陈建华')).token
})
afterAll(() => service.close())

const balances = async () => (await service.call('getUserInfo', {}, token)).data
/**
 * Starts 20 requests without waiting for the first answer, to show what happens when they overlap.
 */
const atOnce = (send: () => Promise<{ code: number }>) => Promise.all(Array.from({ length: 20 }, send))
const accepted = (replies: { code: number }[]) => replies.filter(({ code }) => code === 1).length

/** Somebody registers with the code on the poster. */
async function invite(mobile = String(++people)) {
  // A poster's address ends in the code and the picture's name, so the last part but one is the
  // code.
  const [poster] = (await service.call('getRegisterPoster', {}, token)).data
  const invite_code = poster!.url.split('/').at(-2)!
  await service.call('getCodes', { mobile, event: 'register' })
  const code = service.code(mobile, 'register')
  const form = { mobile, code, username: '孙丽', password: 'p', invite_code }
  return (await service.call('userRegister', form)).data.userinfo
}

/**
 * Takes the first invitation in the list, which is the newest. It calls invite once, so people
 * moves up by one and the inviter's number is people - 1 afterwards.
 */
async function earn() {
  const invited = await invite()
  await service.call('createCompany', { name: '乙' }, invited.token)
  const [invitation] = (await service.call('getInvite', {}, token)).data.data
  return service.call('getRedPacket', { invite_id: invitation!.id }, token)
}

/** Decides on the newest withdrawal, as whoever runs the service does. */
async function review(decision: '打款' | '拒绝') {
  // The console line puts each address right after its word, separated by spaces, so the word's
  // position leads to the address.
  const words = service.printed.findLast((line) => line.startsWith('提现审核'))!.split(' ')
  return (await service.app.inject(words[words.indexOf(decision) + 1]!)).body
}

/**
 * Sends a valid Alipay request by default; more replaces single fields or adds some, such as
 * request_id.
 */
const withdraw = (money: string, more: object = {}) =>
  service.call(
    'getApplyForWithdrawal',
    { type: 2, money, account: 'a@b.cn', realname: '陈建华', password: 'secret-1', ...more },
    token,
  )

test('a packet opens once its task is done, and once', async () => {
  const invited = await invite()
  const row = async () => (await service.call('getInvite', {}, token)).data.data[0]!
  expect(await row()).toMatchObject({ status: 0, type: 0, status_str: '待加入企业' })
  const claim = () => service.call('getRedPacket', { invite_id: 1001 }, token)
  const { id } = await row()
  const open = () => service.call('getRedPacket', { invite_id: id }, token)
  expect((await open()).code).toBe(0)
  expect((await claim()).code).toBe(0)

  await service.call('createCompany', { name: '乙' }, invited.token)
  // The packet can now be opened but hasn't been, so status is 1 while type is still 0.
  expect(await row()).toMatchObject({ status: 1, type: 0 })
  // The person invited can't open the packet; it belongs to the inviter.
  expect((await service.call('getRedPacket', { invite_id: id }, invited.token)).code).toBe(0)
  expect(accepted(await atOnce(open))).toBe(1)
  expect(await row()).toMatchObject({ status: 1, type: 1, money: '8.80' })
  expect(await balances()).toMatchObject({ free_balance: '8.80', all_balance: '8.80', out_balance: '0.00' })
})

test('who cancels his account and registers again is no new invitation', async () => {
  const { mobile } = await invite()
  const enter = (password: string) => service.call('userPasswordLogin', { mobile, password })
  const codeFor = async (event: string) => {
    await service.call('getCodes', { mobile, event })
    return service.code(mobile, event)
  }
  // All who are invited are sent in with one password, which nobody may enter with.
  expect(await enter('p')).toMatchObject({ code: 0, msg: expect.stringContaining('还没有设置密码') })
  // Since the password sent at registration doesn't let him in, he has to set his own before he
  // can cancel the account.
  const captcha = await codeFor('forgetPassword')
  await service.call('userForgetPassword', { mobile, captcha, newpassword: 'own' })
  const { token: invited } = (await enter('own')).data.userinfo
  const code = await codeFor('cancelUser')
  expect(await service.call('userCancelUser', { password: 'own', code }, invited)).toMatchObject({ code: 1 })
  // Registers the same number with the same code again. The total stays 1, because the number's
  // hash is already in an invitation.
  await invite(mobile)
  expect((await service.call('getInvite', {}, token)).data.total).toBe(1)
})

test('who is invited gets in although the answer got lost, with the same code on the same phone alone', async () => {
  const mobile = String(++people)
  await service.call('getCodes', { mobile, event: 'register' })
  const code = service.code(mobile, 'register')
  // Sent by inject rather than call, so that the device cookie can be chosen.
  const register = async (device: string, sent = code) => {
    const { method, path: url } = operations.userRegister
    const query = { mobile, code: sent, username: '孙丽', password: 'p', invite_code: '' }
    return (await service.app.inject({ method, url, query, cookies: { device } })).json<{ code: number }>()
      .code
  }
  // Picks a code that is sure to differ from the right one.
  const wrong = code === '0000' ? '0001' : '0000'
  expect(await register('his')).toBe(1)
  // Repeating the right code works on the first phone alone, and the wrong code tried in between
  // doesn't spoil it.
  expect([await register('another'), await register('his', wrong), await register('his')]).toEqual([0, 0, 1])
})

test('the password that all invitations had before opens nothing any more', async () => {
  const mobile = String(++people)
  await service.register(mobile, '孙丽', 'shared')
  const reply = await service.call('userPasswordLogin', { mobile, password: 'shared' })
  expect(reply).toMatchObject({ code: 0, msg: expect.stringContaining('还没有设置密码') })

  await service.call('getCodes', { mobile, event: 'forgetPassword' })
  const captcha = service.code(mobile, 'forgetPassword')
  const choose = (newpassword: string) => service.call('userForgetPassword', { mobile, captcha, newpassword })
  // The same captcha serves both attempts, so a refused password must not use it up.
  expect(await choose('shared')).toMatchObject({ code: 0, msg: '该密码不安全，请设置其他密码' })
  expect(await choose('own')).toMatchObject({ code: 1 })
})

test('an account is not cancelled while money is in it or on its way', async () => {
  await earn()
  const mobile = String(people - 1)
  await service.call('getCodes', { mobile, event: 'cancelUser' })
  // One code is requested for three attempts, so a refusal must leave it valid. The account is
  // held first by the 8.80 in it, then by the withdrawal in review, and can go once that is paid.
  const cancel = () =>
    service.call('userCancelUser', { password: 'secret-1', code: service.code(mobile, 'cancelUser') }, token)
  expect(await cancel()).toMatchObject({ msg: expect.stringContaining('8.80元') })
  await withdraw('8.80')
  expect(await cancel()).toMatchObject({ msg: expect.stringContaining('正在审核') })
  await review('打款')
  expect(await cancel()).toMatchObject({ code: 1 })
})

test('the whole balance leaves once, however often it is asked for at once', async () => {
  await earn()
  // Each request alone would fit the balance, so a check made apart from the insert could let
  // several through.
  expect(accepted(await atOnce(() => withdraw('8.80')))).toBe(1)
  expect(await balances()).toMatchObject({ free_balance: '0.00', all_balance: '8.80' })
  expect((await service.call('getWithdrawalList', {}, token)).data.total).toBe(1)
})

test('a request that is sent again because its answer got lost withdraws nothing more', async () => {
  await earn()
  const send = (money: string, more = {}) => withdraw(money, { request_id: 'a', ...more })
  // Both answers report success, but there is one withdrawal: 8.80 - 2.00 leaves 6.80. The same
  // request_id with another amount or account is refused rather than taken as a repeat.
  expect(accepted([await send('2'), await send('2')])).toBe(2)
  expect((await send('3')).code).toBe(0)
  expect((await send('2', { account: 'right@b.cn' })).code).toBe(0)
  expect((await balances()).free_balance).toBe('6.80')
})

test('a refused withdrawal comes back, a paid one counts as withdrawn', async () => {
  await earn()
  await withdraw('5')
  expect(await review('拒绝')).toBe('已拒绝')
  expect(await balances()).toMatchObject({ free_balance: '8.80', out_balance: '0.00' })
  await withdraw('5')
  expect(await review('打款')).toBe('已到账')
  // Deciding once ends both addresses, so a paid withdrawal can't be refused afterwards.
  expect(await review('拒绝')).toBe('该提现已审核')
  expect(await balances()).toMatchObject({ free_balance: '3.80', out_balance: '5.00' })
})

test('amounts and receivers that make no sense are refused', async () => {
  await earn()
  // 8.81 is well formed but one cent above the balance; the others fail as amounts.
  for (const money of ['-5', '0', '', '1.234', '1e1', '8.81']) expect((await withdraw(money)).code).toBe(0)
  expect((await withdraw('1', { password: 'guess' })).msg).toBe('支付密码错误')
  expect((await withdraw('1', { type: 1 })).msg).toBe('请绑定微信账号')
  expect((await withdraw('1', { account: ' ' })).msg).toBe('请输入支付宝账号')
  expect((await balances()).free_balance).toBe('8.80')
})
