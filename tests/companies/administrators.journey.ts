/*
 * Checks how administrators are picked from a company's members: what is sent, what happens when
 * the service refuses, and how one choice on the project form affects another. The first account
 * signs in before each test. Two tests open the picker directly and replace an API answer with a
 * refusal; the third reaches it through the form's fields.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../test'

const picker = 'pages/manage/enterprise/add_administrator/index'
const member = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name })
const confirm = (page: Page) => page.getByRole('button', { name: '确定' })

test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[0]!.mobile))

test('an administrator whom the search hides stays one', async ({ page }) => {
  // The save is refused on purpose, so that the picker stays open and the member can still be seen
  // in it afterwards.
  await page.route('**/api/auth/edit_admin*', (route) =>
    route.fulfill({ json: { code: 0, msg: '稍后再试' } }),
  )
  const members = page.waitForResponse('**/api/company/getCompanyMember*')
  await page.goto(`/#/${picker}?type=1`)
  const { data } = (await (await members).json()) as {
    data: { data: { user_id: number; username: string }[] }
  }
  const idOf = (name: string) => data.data.find(({ username }) => username === name)!.user_id

  await page.getByPlaceholder('搜索').fill('马')
  await expect(member(page, '林晓燕')).toBeHidden()
  await member(page, '马超群').tap()
  const sent = page.waitForRequest('**/api/auth/edit_admin*')
  await confirm(page).tap()
  // The present administrator, hidden by the search, must still be in the set, before the newly
  // ticked member and parted from him by a comma.
  const set = new URLSearchParams((await sent).postData()!).get('user_id')
  expect(set).toBe(`${idOf('林晓燕')},${idOf('马超群')}`)

  await expect(page.getByText('稍后再试')).toBeVisible()
  await expect(member(page, '马超群')).toBeVisible()
})

test('nobody can be confirmed before the members are known', async ({ page }) => {
  await page.route('**/api/company/getCompanyMember*', (route) =>
    route.fulfill({ json: { code: 0, msg: '稍后再试' } }),
  )
  const refused = page.waitForResponse('**/api/company/getCompanyMember*')
  await page.goto(`/#/${picker}?type=1`)
  // The button is hidden before any answer too, so the check counts for something once the refusal
  // has come.
  await refused
  await expect(page.getByPlaceholder('搜索')).toBeVisible()
  await expect(confirm(page)).toBeHidden()
})

test("another super administrator for a new project department empties its administrators' list", async ({
  page,
}) => {
  const superAdmin = page.getByLabel('项目超管')
  const admins = page.getByLabel('管理员', { exact: true })
  const choose = async (name: string) => {
    await member(page, name).tap()
    await confirm(page).tap()
  }
  await page.goto('/#/pages/manage/enterprise/create_project_form/index')
  await admins.tap()
  await choose('孙丽')
  await expect(admins).toHaveValue('孙丽')

  await superAdmin.tap()
  // Confirming the same super administrator is no change, so the list of administrators must
  // survive it.
  await confirm(page).tap()
  await expect(admins).toHaveValue('孙丽')

  await superAdmin.tap()
  await choose('马超群')
  await expect(superAdmin).toHaveValue('马超群')
  await expect(admins).toHaveValue('')
  await admins.tap()
  await expect(member(page, '孙丽').locator('.checked')).toBeHidden()
})
