/*
 * Runs the account operations against a real test service: changing number and password, ending an
 * account, confirming an e-mail address, and signing in with WeChat. The tests share one service
 * and its database, so each uses mobile numbers and WeChat openids of its own. Most go through
 * service.call() with a token; some write rows directly for states that would take long to reach.
 * Codes and links are read back from the service instead of from a phone or mailbox.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { startTestService, type TestService } from '../../testing/testService'

let service: TestService
beforeAll(async () => {
  service = await startTestService({ wechatAppId: 'app', wechatSecret: 'secret' })
})
// WeChat's answers are faked through fetch; undone here, one test's openid can't sign somebody in
// during the next.
afterEach(() => vi.unstubAllGlobals())
afterAll(() => service.close())

const profile = (token: string) => service.call('getUserInfo', {}, token)
/**
 * The code is kept by number and event, so the event has to be the one that the later operation
 * expects.
 */
const sendCode = async (mobile: string, event: string) => {
  await service.call('getCodes', { mobile, event })
  return service.code(mobile, event)
}

test('a changed number or password signs out everywhere', async () => {
  const first = await service.register('13800000001', '王建国')
  const mobile = '13800000002'
  const captcha = await sendCode(mobile, 'changemobile')
  expect((await service.call('changemobile', { mobile, captcha }, first.token)).code).toBe(1)
  // The token was good for the change itself and is refused right after it.
  expect((await profile(first.token)).code).toBe(401)

  // Signs in with the new number, which also shows that the password has outlived the change of
  // number.
  const login = (password: string) => service.call('userPasswordLogin', { mobile, password })
  const { token } = (await login('secret-1')).data.userinfo
  const change = { newpassword: 'secret-2', confirmPassword: 'secret-2' }
  const wrong = await service.call('resetpwd', { ...change, password: 'guess' }, token)
  expect(wrong).toMatchObject({ code: 0, msg: '旧密码错误' })
  // Both tries send the same request_id and the same token. The first ends that token, so the
  // second can't succeed, but its message tells the user that the password has been changed.
  const correct = () => service.call('resetpwd', { ...change, password: 'secret-1', request_id: 'a' }, token)
  expect((await correct()).code).toBe(1)
  // The answer may have got lost; then the user tries again.
  expect(await correct()).toMatchObject({ code: 401, msg: '密码已修改，请用新密码登录' })
  expect((await login('secret-2')).code).toBe(1)
})

test('a number that a company had added and let go can be bound, and one that it has or that somebody uses cannot', async () => {
  const boss = await service.register('13800000010', '陈建华')
  const { company_id } = (await service.call('createCompany', { name: '丙' }, boss.token)).data
  // Returns the member_id, needed to remove the member again, and the user_id, by which the test
  // follows the record behind the number.
  const add = async (mobile: string) => {
    const added = { company_id, mobile, username: '周伟', type: 0 }
    return (await service.call('addCompanyMember', added as never, boss.token)).data
  }
  const { token } = await service.register('13800000011', '周伟')
  const mobile = '13800000012'
  // Reads the code at each call, so it takes whichever was sent last.
  const change = () =>
    service.call('changemobile', { mobile, captcha: service.code(mobile, 'changemobile') }, token)
  const [TAKEN, USED] = ['该手机号已被企业添加为成员，请联系企业管理员移除后再更改', '该手机号已被使用']

  const first = await add(mobile)
  // A number that a company holds is refused before any code is sent.
  expect(await service.call('getCodes', { mobile, event: 'changemobile' })).toMatchObject({ msg: TAKEN })
  await service.call('delCompanyMember', { company_id, member_id: first.member_id }, boss.token)
  expect(await service.call('getCodes', { mobile, event: 'changemobile' })).toMatchObject({ code: 1 })
  // Before he enters the code, the company adds the number again.
  const again = await add(mobile)
  // The code was sent while the number was free, so the number has to be checked again when the
  // code is entered.
  expect(await change()).toMatchObject({ msg: TAKEN })
  await service.call('delCompanyMember', { company_id, member_id: again.member_id }, boss.token)
  // No new code is requested after the refusal: the refused try must not have used up the old one.
  expect(await change()).toMatchObject({ code: 1 })
  // The record from the first adding keeps its name but loses the number, which now belongs to the
  // account.
  expect(service.db.get('select mobile, username from users where id = ?', first.user_id)).toEqual({
    mobile: null,
    username: '周伟',
  })
  // Adding the number once more must not lead back to the record that gave it up.
  expect((await add(mobile)).user_id).not.toBe(first.user_id)

  // Without a password, but with all that he has done since he signed in with WeChat.
  vi.stubGlobal('fetch', async () => Response.json({ openid: 'o3', access_token: 'a' }))
  // This account comes from WeChat alone, so it has neither number nor password until the change
  // below gives it a number.
  const wechat = await service.call('appWxLogin', { code: 'x' })
  const used = '13800000013'
  const captcha = await sendCode(used, 'changemobile')
  expect(await service.call('changemobile', { mobile: used, captcha }, wechat.data.token)).toMatchObject({
    code: 1,
  })
  // No company has added this number, hence the other message: an account uses it.
  expect(await service.call('getCodes', { mobile: used, event: 'changemobile' })).toMatchObject({ msg: USED })
})

test('an account ends only outside of companies, and frees its number', async () => {
  const mobile = '13800000003'
  const { token, id } = await service.register(mobile, '李梅')
  const company = await service.call('createCompany', { name: '甲' }, token)
  // Asks for a fresh code each time, so the second try doesn't depend on what the refused first
  // one did with its code.
  const cancel = async () => {
    const code = await sendCode(mobile, 'cancelUser')
    return service.call('userCancelUser', { mobile, password: 'secret-1', code }, token)
  }
  // Refused while he still has the company that he created.
  expect((await cancel()).code).toBe(0)
  await service.call('checkPassword', { password: 'secret-1' }, token)
  await service.call('dissolveCompany', { company_id: company.data.company_id }, token)
  // Written directly, this leaves him with a mere application to join a company. That must not
  // hold the account back, and it has to vanish with the account.
  service.db.run(`insert into companies (id, company_code, name) values (1, 'x', '乙')`)
  service.db.run('insert into join_applications (company_id, user_id) values (1, ?)', id)
  expect((await cancel()).code).toBe(1)
  // The old token is still recognised well enough to say why it no longer works.
  expect(await profile(token)).toMatchObject({ code: 401, msg: '账号已注销' })
  expect(service.db.all('select * from join_applications')).toEqual([])
  expect((await service.register(mobile, '李梅')).id).toBeGreaterThan(0)
})

test('an e-mail address counts once its mail is confirmed', async () => {
  const { token } = await service.register('13800000004', '赵强')
  await service.call('bindEmailTwo', { email: 'zhao@example.com' }, token)
  // Until the link is opened, the profile shows no address.
  expect((await profile(token)).data.email).toBe('')
  // Takes the latest matching line that the service printed; split at spaces, its third part,
  // index 2, is the link.
  const link = service.printed.findLast((line) => line.startsWith('确认邮箱'))!.split(' ')[2]!
  expect((await service.app.inject(link)).body).toBe('邮箱绑定成功')
  // The link works once; opened again, it reports that it has expired and changes nothing, as the
  // profile below shows.
  expect((await service.app.inject(link)).body).toBe('链接已失效，请重新绑定')
  expect((await profile(token)).data.email).toBe('zhao@example.com')

  // The call names no address: the code goes to the confirmed one and is found under it.
  await service.call('emsSendEmail', {}, token)
  const code = service.code('zhao@example.com', 'unbindEmail')
  expect((await service.call('unbindEmail', { code }, token)).code).toBe(1)
  expect((await profile(token)).data.email).toBe('')
})

test('who was added by number finds the company after registering, also through WeChat', async () => {
  const boss = await service.register('13800000005', '陈建华')
  const company = await service.call('createCompany', { name: '乙' }, boss.token)
  const { company_id } = company.data
  // The keys serve as ids of both the user and the membership. The first number registers by form,
  // the second through WeChat.
  const added = { 1: '13800000006', 2: '13800000007' }
  for (const [id, mobile] of Object.entries(added)) {
    service.db.run('insert into users (id, mobile, username) values (?, ?, ?)', id, mobile, '新人')
    service.db.run(
      'insert into company_members (id, company_id, user_id) values (?, ?, ?)',
      id,
      company_id,
      id,
    )
  }
  // Registering takes over the waiting record: the new name replaces the one given at adding, and
  // the membership stays.
  const registered = await service.register('13800000006', '孙丽')
  expect((await profile(registered.token)).data).toMatchObject({
    username: '孙丽',
    company_list: [{ company_id }],
  })

  vi.stubGlobal('fetch', async () => Response.json({ openid: 'o1', access_token: 'a', nickname: '老周' }))
  const wechat = await service.call('appWxLogin', { code: 'x' })
  // The answer is 10003 as long as the account lacks its details; the same sign-in at the end of
  // the test gives 1.
  expect(wechat.code).toBe(10003)
  const mobile = '13800000007'
  const captcha = await sendCode(mobile, 'perfectUserInfo')
  const form = { mobile, username: '周伟', password: 'p', captcha }
  // Each try reuses the captcha and the token from the first sign-in, so only the password tells a
  // repetition from a different request.
  const complete = (password: string) =>
    service.call('perfectUserInfo', { ...form, password }, wechat.data.token)
  const completed = await complete('p')
  expect(completed).toMatchObject({
    code: 1,
    data: { username: '周伟', nickname: '老周', is_bindwx: 1, company_list: [{ company_id }] },
  })
  // The answer may have got lost; then the user tries again.
  expect(await complete('p')).toEqual(completed)
  // Another password makes it a different request, which the used code can't carry.
  expect(await complete('q')).toMatchObject({ code: 0 })
  // The refused try must not have signed out the session from the successful one.
  expect((await profile(completed.data.token)).code).toBe(1)
  expect((await service.call('appWxLogin', { code: 'x' })).code).toBe(1)
})

test('WeChat binds to one account, an uncompleted one from a first sign-in aside', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ openid: 'o2', access_token: 'a' }))
  const bind = async (mobile: string) => {
    const { token } = await service.register(mobile, '吴敏')
    return service.call('bindweChat', { code: 'x' }, token)
  }
  // Comes first on purpose: it leaves an uncompleted account with this openid, which the next
  // binding has to get past.
  expect((await service.call('appWxLogin', { code: 'x' })).code).toBe(10003)
  expect((await bind('13800000008')).code).toBe(1)
  // The same openid now leads to the registered account, so the answer is 1 and no longer 10003.
  expect((await service.call('appWxLogin', { code: 'x' })).code).toBe(1)
  // This time the openid belongs to a completed account, so a second one can't take it.
  expect((await bind('13800000009')).msg).toBe('该微信已绑定其他账号')
})
