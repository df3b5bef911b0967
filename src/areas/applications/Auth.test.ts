// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { storageSet } from '@/platform/storage'
import { $api } from '@/service/api'
import Auth from './Auth.vue'
import type { AuthForm, AuthInfo, AuthKind } from './authForms'

// Mocks are hoisted above the imports, so Auth.vue already gets these. Leaving does nothing and
// callbacks of onPageShow never run; the page has no layers and no lost saves.
vi.mock('@/platform/pageHooks', () => ({
  useLeave: () => () => {},
  onPageShow: () => {},
  usePageContext: () => ({ page: { layers: [] }, lostSaves: new Map() }),
}))
vi.mock('@/service/api', () => ({
  $api: { setPermissions: vi.fn(), updateCompanyAuth: vi.fn(), getApplicationList: vi.fn() },
}))

const company_id = 3
const project_id = 5

// A fresh main takes the rows of the previous test out of the document, so that row and save find
// only those of the current one.
beforeEach(() => {
  vi.useFakeTimers()
  document.body.innerHTML = '<main></main>'
  storageSet('company_id', company_id)
  storageSet('project_id', project_id)
  // Folder 11 is in this list and 12 isn't: below, 11 is sent with the company alone, 12 with the
  // project too.
  const groups = [{ id: 1, title: '自建应用', list: [{ id: 11, title: '制度文件' }] }]
  const answer = { code: 1, data: { resource: groups, itemResource: [] } }
  vi.mocked($api.getApplicationList).mockResolvedValue(answer as never)
})

function open(form: AuthForm, authType: AuthKind, appInfo: AuthInfo, listeners = {}) {
  createApp(() => h(Auth, { form, authType, appInfo, show: true, ...listeners })).mount('main')
}

/**
 * The first row that contains the label wins, so a label must not be part of an earlier row's
 * text.
 */
const row = (label: string) =>
  [...document.querySelectorAll<HTMLElement>('[role=checkbox]')].find((each) =>
    each.textContent.includes(label),
  )!

async function tap(...labels: string[]) {
  for (const label of labels) {
    row(label).click()
    // The next tap must meet the rendered result of this one, above all when the same row is
    // tapped twice.
    await nextTick()
  }
}

async function save() {
  const buttons = [...document.querySelectorAll('button')]
  buttons.find(({ textContent }) => textContent === '保存')!.click()
  // Lets pending promises run without moving the clock, so that a delay which starts after the
  // reply is still whole.
  await vi.advanceTimersByTimeAsync(0)
}

const member = { user_id: 9, username: '马超群' }
const place = { company_id, project_id }

// [form, kind, what it is about, taps, what is sent]
test.each<[AuthForm, AuthKind, AuthInfo, string[], object]>([
  [
    'company',
    2,
    { user_id: 9, id: 1, type: ['0', '1'] },
    ['新增'],
    { company_id, menu_id: 1, auth: '0,1,2' },
  ],
  [
    'company',
    2,
    { user_id: 9, id: 1, type: ['0', '1'] },
    ['新增', '新增'],
    { company_id, menu_id: 1, auth: '' },
  ],
  ['company', 2, { user_id: 9, id: 1, type: ['0', '1'] }, ['查看'], { company_id, menu_id: 1, auth: '0' }],
  [
    'project',
    2,
    { user_id: 9, id: 35, type: [] },
    ['修改'],
    { ...place, menu_id: 35, project_auth: '2,0,3,5' },
  ],
  ['application', 2, { ...member, menu_id: 1 }, ['新增'], { company_id, menu_id: 1, auth: '0,1,2' }],
  ['application', 3, { ...member, menu_id: 35 }, ['新增'], { ...place, menu_id: 35, project_auth: '2,0' }],
  ['application', 1, { ...member, menu_id: 11 }, ['可编辑'], { company_id, menu_id: 11, build_auth: 2 }],
  ['application', 1, { ...member, menu_id: 12 }, ['管理员'], { ...place, menu_id: 12, build_auth: 1 }],
])('on the page of a %s, kind %i of %o after %j sends %o', async (form, kind, info, taps, sent) => {
  // The codes are compared as text, order included. From '0,1' a tap on 新增 gives '0,1,2', while a
  // second tap gives an empty text rather than '0,1' again.
  vi.mocked($api.setPermissions).mockResolvedValue({ code: 1, data: undefined })
  open(form, kind, info)
  await tap(...taps)
  await save()
  const isDrive = kind === 1
  // Earlier calls aren't cleared here, so the last one counts. For kind 1 a type in the call would
  // fail the test.
  expect($api.setPermissions).toHaveBeenLastCalledWith({
    ...sent,
    user_ids: 9,
    before: expect.any(String) as string,
    is_build: isDrive ? 1 : 0,
    ...(!isDrive && { type: 'edit' }),
    request_id: expect.any(String) as string,
  })
})

test('the new level is reported once its message could be read, and a refused one never', async () => {
  const bookAuth = vi.fn()
  const close = vi.fn()
  const asked = vi.mocked($api.updateCompanyAuth)
  asked.mockResolvedValue({ code: 0, msg: '您暂无权限', data: undefined })
  open('project', 0, { user_id: 9, name: '企业通讯录', value: 0 }, { onBookAuth: bookAuth, onClose: close })
  await tap('仅查看名单')
  await save()
  // Far longer than the delay that a success takes below, so a report that is merely late would
  // show.
  await vi.advanceTimersByTimeAsync(2000)
  expect(bookAuth).not.toHaveBeenCalled()

  asked.mockResolvedValue({ code: 1, data: undefined })
  // Without a new tap: the refused choice is still selected and goes out again as 1.
  await save()
  expect(asked).toHaveBeenLastCalledWith(expect.objectContaining({ ...place, user_id: 9, auth: 1 }))
  // The report is due more than 700 and at most 800 ms after the reply.
  await vi.advanceTimersByTimeAsync(700)
  expect(bookAuth).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(100)
  expect(bookAuth).toHaveBeenCalledExactlyOnceWith(1)
  expect(close).not.toHaveBeenCalled()
})
