/*
 * Goes through the registration and sign-in forms themselves, without the signIn fixture that puts
 * a finished session into the browser. As the service belongs to the one test, an account
 * registered here is not there for the next.
 */
import { expect, test } from './test'

test('a new user registers with the code from the phone and lands on the page for those without a company', async ({
  page,
  service,
}) => {
  const mobile = '13912345678'
  await page.goto('/')
  await page.getByRole('button', { name: '立即注册' }).tap()
  await page.getByPlaceholder('请输入手机号').fill(mobile)
  await page.getByPlaceholder('请设置密码').fill('Spring-2026')
  await page.getByPlaceholder('请输入姓名').fill('王小明')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  // Stands in for the text message: the code comes from what the service has printed, so it has to
  // be requested first.
  await page.getByPlaceholder('请输入验证码').fill(await service.code(mobile, 'register'))
  await page.getByRole('button', { name: '注册' }).tap()
  await expect(page).toHaveURL(/#\/pages\/index\/origin$/)
  // Starts the app anew at the same address, where the session can no longer come from the page's
  // memory.
  await page.reload()
  await expect(page).toHaveURL(/#\/pages\/index\/origin$/)
})

test('signing in asks for consent first and returns to the recorded project department', async ({
  page,
  service,
}) => {
  const manager = service.accounts.find((account) => account.role.startsWith('项目超管'))!
  await page.goto('/')
  await page.getByPlaceholder('请输入你的手机号').fill(manager.mobile)
  await page.getByPlaceholder('请输入密码').fill(service.password)
  // The first tap brings up the consent dialog, so the button is tapped again once that is
  // confirmed. The name is exact because Playwright otherwise matches parts of names, too.
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page).toHaveURL(/#\/pages\/project\/index$/)
  await expect(page.getByText('滨江花园项目部').first()).toBeVisible()
})

test('a wrong password leaves the form as it was', async ({ page, service }) => {
  const { mobile } = service.accounts[0]!
  await page.goto('/')
  await page.getByPlaceholder('请输入你的手机号').fill(mobile)
  await page.getByPlaceholder('请输入密码').fill('wrong')
  // Consent given beforehand keeps the dialog away, and the next tap submits at once.
  await page.getByRole('checkbox').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await expect(page.getByPlaceholder('请输入你的手机号')).toHaveValue(mobile)
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('wrong')
})
