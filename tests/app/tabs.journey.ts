/*
 * Checks that two windows of one browser can be in use at once without upsetting each other's
 * project department, page or session. A page from page.context().newPage() shares localStorage
 * with the first one but has a sessionStorage of its own, so the tests act in one window and then
 * look at the other. Waits for requests and responses are set up before the act that causes them,
 * because Playwright doesn't report those that have already passed.
 */
import { button, comeBackToApp, enterProject, field, openApplication, place } from '../screen'
import { expect, test } from '../test'

test('each window stays in its own project department, and saves there', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  await enterProject(page, '滨江花园项目部')
  // Read before the second window enters its department; the save further down must carry this id
  // and not the one chosen last.
  const own = await page.evaluate(() => sessionStorage.getItem('project_id'))
  const other = await page.context().newPage()
  await enterProject(other, '城东中学项目部')

  await page.reload()
  await expect(place(page)).toContainText('滨江花园项目部')
  await page.goto('/#/pages/form/index?title=施工方案')
  await field(page, '方案名称').fill('脚手架')
  const saving = page.waitForRequest('**/api/form/save*')
  await button(page, '保存').tap()
  expect(new URLSearchParams((await saving).postData()!).get('project_id')).toBe(own)

  await other.reload()
  await expect(place(other)).toContainText('城东中学项目部')
})

test('an application that opens in one window leaves the home in the other as it is', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  const other = await page.context().newPage()
  await enterProject(other, '滨江花园项目部')
  await openApplication(page, '联系单')
  const reading = other.waitForResponse('**/api/**')
  await comeBackToApp(other)
  // An answer has to come in after the return before the tab is looked at; a check made sooner
  // would pass before anything could have changed the home.
  await reading
  await expect(other.getByRole('tab', { name: '协作' })).toHaveAttribute('aria-selected', 'true')

  await page.reload()
  await page.goBack()
  await expect(page.getByRole('tab', { name: '工作台' })).toHaveAttribute('aria-selected', 'true')
})

test('who signs out and in again in one window goes on in the other', async ({ page, service, signIn }) => {
  const { mobile } = service.accounts[2]!
  await signIn(page, mobile)
  await page.goto('/')
  await expect(place(page)).toBeVisible()
  const other = await page.context().newPage()
  await other.goto('/#/pages/personalCenter/setUp/setUp')
  await button(other, '退出登录').tap()
  await other
    .getByRole('dialog')
    .getByRole('button', { name: /退出|确/ })
    .tap()
  await other.getByPlaceholder('请输入你的手机号').fill(mobile)
  await other.getByPlaceholder('请输入密码').fill(service.password)
  await other.getByRole('checkbox').tap()
  await button(other, '登录').tap()
  await expect(place(other)).toBeVisible()

  const reading = page.waitForResponse('**/api/**')
  await comeBackToApp(page)
  // This window was loaded under the session that has just ended, so a 200 shows that it isn't
  // refused for it.
  expect((await reading).status()).toBe(200)
  await expect(place(page)).toBeVisible()
})
