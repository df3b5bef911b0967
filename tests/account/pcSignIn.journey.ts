/*
 * Plays the app and a PC page side by side, the latter in `otherPhone`, and checks that what is
 * answered on one shows on the other. The setup signs the app in and opens in it the link that the
 * PC page shows, so each test begins at the question.
 */
import { expect, test } from '../test'

const help = '/#/pages/personalCenter/help/help'

test.beforeEach(async ({ page, service, signIn, otherPhone: pc }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/')
  await expect(page).toHaveURL(/#\/pages\/project\/index$/)
  // Puts the help page below the question, so that the tests can tell by its address that the
  // question has closed.
  await page.goto(help)
  await pc.goto(`${service.url}/pc`)
  await page.goto((await pc.getByRole('link').getAttribute('href'))!)
})

test('the app signs the PC client in, learns that it is online, and signs it out', async ({
  page,
  otherPhone: pc,
}) => {
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(pc.getByText('已登录')).toBeVisible()
  await expect(page).toHaveURL(help)
  await page.goBack()
  await page.getByText('电脑端已登录，点击查看').tap()
  await expect(page.getByText('通过扫码登录')).toBeVisible()
  await page.getByRole('button', { name: '退出登录' }).tap()
  await expect(pc.getByText('已退出登录')).toBeVisible()
  await expect(page.getByText('电脑端已登录，点击查看')).toBeHidden()
})

test('the app refuses the PC client', async ({ page, otherPhone: pc }) => {
  await page.getByRole('button', { name: '取消登录' }).tap()
  await expect(pc.getByText('登录已取消')).toBeVisible()
  await expect(page).toHaveURL(help)
})

test('a sign-in that the PC client gives up closes the question', async ({ page, otherPhone: pc }) => {
  await pc.getByRole('button', { name: '取消登录' }).click()
  await expect(page.getByText('用户取消登录')).toBeVisible()
  await expect(page).toHaveURL(help)
})
