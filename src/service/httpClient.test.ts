// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $u, store } from '@/app/session/store'
import { back, open, relaunch, topPage } from '@/platform/pageStack'
import { $api } from './api'
import { permissionStore } from './permissionStore'

const service = vi.fn<typeof fetch>()
const toast = () => document.querySelector('.van-toast')?.textContent
/**
 * One Response serves the calls until the next answer(), and its body can be read only once: a
 * test that reads two replies has to set a second one.
 */
const answer = (body: unknown, status = 200) =>
  service.mockResolvedValue(new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

// Later checks compare with this start: token T and the bloc page on top.
beforeEach(() => {
  vi.stubGlobal('fetch', service)
  $u.vuex('vuex_token', 'T')
  relaunch('pages/bloc/index')
})

// judgeFailure goes by the code in the body, so the 500 doesn't matter. The token is still T, and
// the session ends.
test('a body that says 401 ends the session, whatever the status', async () => {
  $u.vuex('company_id', 7)
  answer({ code: 401, msg: '登录已失效' }, 500)
  expect(await $api.getUserInfo()).toMatchObject({ code: 401 })
  expect([store.vuex_token, store.company_id, topPage.value?.route]).toEqual(['', '', 'pages/login/login'])
})

// The call has to start before the token changes: a 401 ends the session only if the token it
// began with is still the present one.
test('a late refusal of the former session leaves the new one alone', async () => {
  answer({ code: 401 }, 401)
  const late = $api.getUserInfo()
  $u.vuex('vuex_token', 'new')
  await late
  expect([store.vuex_token, topPage.value?.route]).toEqual(['new', 'pages/bloc/index'])
})

// None of these brings a body with a code, so judgeFailure takes its default branch. An HTTP
// status of 401 alone signs nobody out.
test.each([
  ['status 401 without a body', () => answer('', 401)],
  ['a page of a proxy', () => answer('<html>', 502)],
  ['the page of a Wi-Fi that wants a sign-in', () => answer('<html>')],
  ['no connection', () => service.mockRejectedValue(new TypeError('Failed to fetch'))],
])('%s gives false and keeps the session', async (_, bring) => {
  bring()
  expect(await $api.getUserInfo()).toBe(false)
  await vi.waitFor(() => expect(toast()).toBe('网络请求错误！'))
  expect([store.vuex_token, topPage.value?.route]).toEqual(['T', 'pages/bloc/index'])
})

test('parameters travel in the query of a GET and in the body of a POST, the session in the query of both', async () => {
  answer({ code: 1 })
  const ext_select = [{ field: 'ext1', type: 'in' as const, val: 7 }]
  // addressOf sets its token after the parameters, so T replaces "other"; formEncode drops the
  // undefined cite_id.
  await $api.getFormList({ title: 'A&B=1', ext_select, cite_id: undefined, ...{ token: 'other' } })
  await $api.getCodes('13800000001')
  // Nothing here clears the mock between tests, so only the last two calls are looked at.
  const [list, code] = service.mock.calls.slice(-2) as [string, RequestInit][]
  const query = new URL(list![0]).searchParams
  expect(Object.fromEntries(query)).toEqual({
    title: 'A&B=1',
    ext_select: JSON.stringify(ext_select),
    token: 'T',
    source: 'app',
  })
  expect(new URL(code![0]).search).toBe('?token=T&source=app')
  expect(String(code![1].body)).toBe('mobile=13800000001&event=register')
})

test('some operations have the session among their own parameters, too', async () => {
  answer({ code: 1 })
  await $api.checkPassword({ password: 'secret' })
  const [, { body }] = service.mock.lastCall as [string, RequestInit]
  expect(String(body)).toBe('password=secret&token=T')
})

// The first of held is right 2 in c_auth, the second right 0 in p_auth. [true, false] means the
// answer replaced both texts, [false, true] that the old ones stayed, [false, false] that a reply
// without data emptied them.
test.each([
  { operation: 'getFormList', data: { auth: '0,2' }, held: [true, false] },
  {
    operation: 'getFormList',
    params: { noCheckPermission: true },
    data: { auth: '0,2' },
    held: [false, true],
  },
  {
    operation: 'getLogList',
    params: { noCheckPermission: true },
    data: { auth: '0,2' },
    held: [true, false],
  },
  { operation: 'getFormList', data: undefined, held: [false, false] },
  { operation: 'saveForm', data: { auth: '0,2' }, held: [false, true] },
] as const)(
  'after $operation $params with $data the rights are $held',
  async ({ operation, held, ...call }) => {
    // The reverse of what the answer grants: its auth "0,2" without a project_auth would make
    // c_auth "0,2" and p_auth empty.
    permissionStore.setPermissions({ c_auth: '', p_auth: '0' })
    answer({ code: '1', data: call.data })
    const ask = $api[operation] as (params?: object) => Promise<unknown>
    await ask('params' in call ? call.params : {})
    expect([permissionStore.hasPermission(2, 'c_auth'), permissionStore.hasPermission('0')]).toEqual(held)
  },
)

test('rights belong to the page that asked, however late they come', async () => {
  permissionStore.setPermissions({ c_auth: '', p_auth: '' })
  answer({ code: 1, data: { project_auth: '0' } })
  // expectPermissions runs as the call starts, while the bloc page is on top, so the rights go
  // there and not to the log list.
  const late = $api.getFormList({ title: '施工合同' })
  open('pages/log_list/log_list')
  await late
  expect(permissionStore.hasPermission('0')).toBe(false)
  back()
  expect(permissionStore.hasPermission('0')).toBe(true)
})

test('what a former user has asked for is lost to the next one, who is told nothing', async () => {
  $u.vuex('vuex_info', { user_id: 1 as never })
  answer({ code: 1, data: { username: '马超群' } })
  const late = $api.getUserInfo()
  $u.vuex('vuex_token', 'of the next')
  $u.vuex('vuex_info', { user_id: 2 as never })
  // The answer is a good one with code 1, so false comes from the check that the user is still the
  // same.
  expect(await late).toBe(false)
})

test('a refusal of what a page asks aside is no message', async () => {
  const refuse = (msg: string) => answer({ code: 403, msg }, 403)
  refuse('您不是该项目部的成员')
  await $api.getFormList({ title: '供应合同' })
  await vi.waitFor(() => expect(toast()).toBe('您不是该项目部的成员'))
  refuse('您暂无权限')
  // Asked aside, a 403 goes back to the caller without passing judgeFailure, so the toast keeps
  // the first refusal.
  expect(await $api.getFormList({ title: '收支明细', noCheckPermission: true })).toMatchObject({ code: 403 })
  await nextTick()
  expect(toast()).toBe('您不是该项目部的成员')
})

test('a file comes with its name, and a refusal is never taken for one', async () => {
  const download = () => $api.downloadExamineList({ template_id: 3, is_export: 1 }, '记录.xlsx')
  service.mockResolvedValue(new Response('sheet', { headers: { 'content-type': 'application/xlsx' } }))
  expect(await download()).toMatchObject({ name: '记录.xlsx', size: 5 })
  // This has status 200; its type application/json is what tells it from a file.
  service.mockResolvedValue(Response.json({ code: 0, msg: '您暂无权限' }))
  await expect(download()).rejects.toThrow('您暂无权限')
  service.mockRejectedValue(new TypeError('Failed to fetch'))
  await expect(download()).rejects.toThrow('网络请求错误！')
})

test('an upload gives back the answer, and fails with anything else that came', async () => {
  const send = () => $api.upload({ httpUrl: 'http://service', vuex_token: 'T' }, { filePath: 'blob:picture' })
  answer({ code: 0, msg: '请选择图片' })
  // Once goes before the standing answer: the first fetch gets the picture, the next one the
  // service's reply.
  service.mockResolvedValueOnce(new Response('picture'))
  await expect(send()).resolves.toEqual({ code: 0, msg: '请选择图片' })
  expect(service).toHaveBeenLastCalledWith(
    'http://service/api/common/uploadImg',
    expect.objectContaining({ headers: { token: 'T' } }),
  )
  answer('Too large', 413)
  service.mockResolvedValueOnce(new Response('picture'))
  // Text that isn't JSON is thrown as it came, not wrapped in an Error.
  await expect(send()).rejects.toBe('Too large')
})
