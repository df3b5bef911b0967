/*
 * Drives the home screens in a real browser: moving between project departments and the company
 * side, the drawer used for it, and what survives a reload, a second phone or the loss of a
 * department. The first account signs in and enters the first department before each test, so the
 * tests begin from a known place. They judge the outcome by the place shown in the page, by the
 * address and by what the browser has stored.
 */
import type { Page } from '@playwright/test'
import { comeBackToApp, enterCompany, enterProject, place, swipe } from '../screen'
import { expect, test } from '../test'

const [first, second] = ['滨江花园项目部', '城东中学项目部']

const drawer = (page: Page) => page.locator('.drawer')
/**
 * Runs inside the page, as localStorage belongs to its origin; a key that isn't there comes back
 * as null.
 */
const stored = (page: Page, key: string) => page.evaluate((name) => localStorage.getItem(name), key)

test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await enterProject(page, first)
})

test('whoever changes the place stays there, however late the service records it', async ({ page }) => {
  // Each record request waits a second before it goes on, so the page has changed place while the
  // service still holds the old one.
  await page.route('**/api/user/recordCompanyProject*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1000))
    await route.continue()
  })
  const answer = (path: string) => page.waitForResponse(`**/api/${path}*`)

  await place(page).tap()
  // The wait is set up before the tap and awaited after it; set up later, it could miss the
  // answer.
  const department = answer('user/recordCompanyProject')
  await drawer(page).getByRole('button', { name: second }).tap()
  await department
  await expect(place(page)).toContainText(second)
  await page.reload()
  await expect(place(page)).toContainText(second)

  await place(page).tap()
  // One tap causes both requests; waiting for them together leaves their order open.
  const company = Promise.all([answer('user/recordCompanyProject'), answer('common/getNowPosition')])
  await drawer(page).getByRole('button', { name: '超管：' }).tap()
  await company
  await expect(page.getByRole('heading', { name: '消息' })).toBeVisible()
  await expect(page).toHaveURL(/pages\/bloc\/index/)
  // On the company side the project id is 0, kept as text because localStorage holds strings.
  expect(await stored(page, 'project_id')).toBe('0')
})

test('who has gone on elsewhere on another phone finds himself there at the next start', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(otherPhone, service.accounts[0]!.mobile)
  await enterProject(otherPhone, second)
  // Unloads the app, so the next address is a fresh start and not a reload.
  await page.goto('about:blank')
  await page.goto('/')
  await expect(place(page)).toContainText(second)
})

test('a reload of the company side stays there, wherever the user is on another phone', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await enterCompany(page, '通讯录')
  await signIn(otherPhone, service.accounts[0]!.mobile)
  await enterProject(otherPhone, second)
  // Waits until the network is quiet, so a late answer that would move the user has had its chance
  // before the checks.
  await page.reload({ waitUntil: 'networkidle' })
  await expect(page).toHaveURL(/pages\/bloc\/index/)
  await expect(place(page)).toContainText('青禾建设')
})

test('coming back from an application shows the workbench', async ({ page }) => {
  await page.getByRole('tab', { name: '工作台' }).tap()
  await page.getByRole('button', { name: '施工合同' }).tap()
  await expect(page).toHaveURL(/construction\/index/)
  await page.reload()
  await page.goBack()
  await expect(page.getByRole('tab', { name: '工作台' })).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByRole('button', { name: '施工合同' })).toBeVisible()
  expect(await stored(page, 'tab')).toBeNull()
})

test('a finger to the right opens the drawer; with a company chosen there its home follows', async ({
  page,
}) => {
  // 10 to the right but 200 down is scrolling, and the drawer stays shut. The next swipe, 80 to
  // the right and 10 down, opens it.
  await swipe(page, { x: 100, y: 300 }, { x: 110, y: 500 })
  await expect(drawer(page)).toBeHidden()
  await swipe(page, { x: 100, y: 400 }, { x: 180, y: 410 })
  await expect(drawer(page)).toBeVisible()

  await drawer(page).getByRole('navigation').getByRole('button').first().tap()
  await expect(drawer(page).getByText('当前登录')).toBeVisible()
  await swipe(page, { x: 300, y: 400 }, { x: 200, y: 400 })
  await expect(page).toHaveURL(/pages\/bloc\/index/)

  await swipe(page, { x: 100, y: 600 }, { x: 180, y: 600 })
  await expect(drawer(page)).toBeVisible()
})

test.describe('after the department was dissolved', () => {
  test.use({ expectedErrors: /status of 403/ })

  test('its members find themselves where the service records them', async ({ page }) => {
    // Read before the reload, as the value to come back to.
    const recorded = await stored(page, 'project_id')
    await page.evaluate(() => sessionStorage.setItem('project_id', '1'))
    await page.reload()
    await expect.poll(() => stored(page, 'project_id')).toBe(recorded)
    await expect(place(page)).toContainText(first)
  })

  test('an open home notices it when the user comes back to the app', async ({ page }) => {
    const profile = '**/api/personal/getUserinfo*'
    await expect(place(page)).toContainText(first)
    await page.route(profile, async (route) => {
      const response = await route.fetch()
      const answer = await response.json()
      const isElsewhere = ({ project_name }: { project_name: string }) => project_name !== first
      // With the first department taken out, the recorded one becomes the first that is left. At
      // least one must remain, or the destructuring below throws.
      const project_list = answer.data.project_list.filter(isElsewhere)
      const [{ project_id }] = project_list
      await route.fulfill({
        json: { ...answer, data: { ...answer.data, project_list, record_pid: project_id } },
      })
    })
    await comeBackToApp(page)
    await expect(place(page)).toContainText(second)
    // A handler still running when the test ends must not fail it.
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  })
})
