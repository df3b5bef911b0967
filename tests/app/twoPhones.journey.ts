/*
 * Checks that what is typed into a form outlasts what interrupts it: another phone's save, a
 * reload, a lost answer or the end of the session. Most tests open a log with openLog, change its
 * content and then look at the field or at the notice that a save brings. Handlers set with
 * page.route hold back, drop or refuse answers, so that the interruption falls at a known moment.
 * The blocks at the end name the errors that they provoke as expected.
 */
import type { Page } from '@playwright/test'
import { button, field } from '../screen'
import { expect, test } from '../test'

// What somebody has typed while others change the same thing, his line breaks or his session ends.

const MANAGER = 2

/** Opens the first of the user's logs to edit it, and gives the address of its editor. */
async function openLog(page: Page): Promise<string> {
  await page.goto('/#/pages/project/myLog/myLog')
  await page.locator('.log').first().tap()
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  // The editor counts as open only when the stored text is in the field; words filled in sooner
  // could be overwritten when the log arrives.
  await expect(field(page, '内容')).not.toHaveValue('')
  return page.url()
}

test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[MANAGER]!.mobile))

test('of two who edit one log, the later keeps his words and what the other has changed', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const address = await openLog(page)
  await signIn(otherPhone, service.accounts[MANAGER]!.mobile)
  // The second phone goes to the address of the first one's editor, so both have the same log open
  // before either saves.
  await otherPhone.goto(address)
  await field(otherPhone, '日期').tap()
  await otherPhone.locator('.van-picker-column').first().locator('li').nth(1).tap()
  await button(otherPhone, '确认').tap()
  // The date is read back and not assumed, so the comparison further down holds on whatever day
  // the test runs.
  const day = await field(otherPhone, '日期').inputValue()
  await button(otherPhone, '保存').tap()
  await expect(otherPhone.getByText('保存成功')).toBeVisible()

  await field(page, '内容').fill('浇筑三层')
  // This save only brings the notice that the log has changed. The form then holds the other
  // phone's date beside this phone's words, and the second save goes through.
  await button(page, '保存').tap()
  await expect(page.getByText('已修改过此内容')).toBeVisible()
  await expect(field(page, '日期')).toHaveValue(day)
  await expect(field(page, '内容')).toHaveValue('浇筑三层')
  await button(page, '保存').tap()
  await expect(page.getByText('保存成功')).toBeVisible()
})

test('a save that is on its way is waited for, and a reload asks first', async ({ page }) => {
  await openLog(page)
  await field(page, '内容').fill('浇筑七层')
  const asked = page.waitForEvent('dialog')
  // Not awaited here, because the dialog holds the page until it is dismissed; awaiting the call
  // before that could leave the test stuck.
  const reload = page.evaluate(() => location.reload())
  const question = await asked
  expect(question.type()).toBe('beforeunload')
  await question.dismiss()
  await reload

  // Once the save reaches the handler, answer becomes the function that lets it go on. Until the
  // test calls it the save stays on its way, so the tap on the back button falls in between.
  let answer = () => {}
  await page.route('**/createUserLog*', async (route) => {
    await new Promise<void>((done) => (answer = done))
    await route.continue()
  })
  await button(page, '保存').tap()
  // With force, Playwright skips its check that nothing covers the button, which could otherwise
  // keep the tap waiting until the save is over.
  await button(page, '返回').tap({ force: true })
  await expect(page.getByText('正在保存')).toBeVisible()
  await expect(field(page, '内容')).toHaveValue('浇筑七层')
  answer()
  await expect(page.getByRole('heading', { name: '日志详情' })).toBeVisible()
  await expect(page.getByText('浇筑七层').filter({ visible: true })).toBeVisible()
})

for (const [name, route, label] of [
  ['a form', 'pages/project/remind/creatRemind', '事项名称'],
  ['a record', 'pages/form/index?title=联系单', '主题'],
] as const) {
  test(`${name} is whole again when the phone has reloaded the app on a page above it`, async ({ page }) => {
    // Accepting the question about leaving lets the reload go ahead; dismissing it would keep the
    // page as it is.
    page.on('dialog', (question) => question.accept())
    await page.goto(`/#/${route}`)
    await field(page, label).fill('屋面防水')
    // Only the part after the # changes, so the app isn't loaded anew here. The reload then
    // happens one page above the form, which has to be rebuilt on the way back.
    await page.goto('/#/pages/snapshootList/snapshootList')
    await expect(field(page, label)).toBeHidden()
    await page.reload()
    await page.goBack()
    await expect(field(page, label)).toHaveValue('屋面防水')
    // The restored text must still count as unsaved, or the way back would lose it without a
    // question.
    await button(page, '返回').tap()
    await expect(page.getByText('内容还没有保存')).toBeVisible()
  })
}

test('what was typed is there though the phone has reloaded the app again before the form came', async ({
  page,
}) => {
  page.on('dialog', (question) => question.accept())
  await openLog(page)
  await field(page, '内容').fill('浇筑八层')
  const asked = page.waitForRequest('**/getLogDetail*')
  // The handler leaves the request unanswered, so the first reload never gets its form. With
  // times: 1 the request of the second reload passes, and the words must have outlasted both.
  await page.route('**/getLogDetail*', () => {}, { times: 1 })
  await page.reload()
  await asked
  await page.reload()
  await expect(field(page, '内容')).toHaveValue('浇筑八层')

  // What is saved doesn't come back.
  await button(page, '保存').tap()
  await expect(page.getByRole('heading', { name: '日志详情' })).toBeVisible()
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await page.reload()
  // A leftover draft would count as unsaved and bring up a question on the way back; reaching the
  // heading shows that there is none.
  await button(page, '返回').tap()
  await expect(page.getByRole('heading', { name: '日志详情' })).toBeVisible()
})

test.describe('on a broken line', () => {
  test.use({ expectedErrors: /ERR_FAILED|Failed to fetch/ })

  test('who corrects a save whose answer got lost changes what it has stored', async ({ page }) => {
    await openLog(page)
    await field(page, '内容').fill('浇筑四层')
    await page.route('**/createUserLog*', async (route) => {
      // fetch() has the service carry out the save, and abort() then keeps its answer from the
      // page, which takes for failed what is in fact stored.
      await route.fetch()
      await route.abort()
    })
    await button(page, '保存').tap()
    await expect(page.getByText('网络请求错误')).toBeVisible()
    await page.unroute('**/createUserLog*')
    await field(page, '内容').fill('浇筑五层')
    // The service already holds the first text by now, so this save differs from both what the
    // page opened and what was stored since. It must succeed all the same and not end as a
    // conflict.
    await button(page, '保存').tap()
    await expect(page.getByText('保存成功')).toBeVisible()
  })

  test('a save that a reload of the app has cut off is made once', async ({ page }) => {
    page.on('dialog', (question) => question.accept())
    await page.goto('/#/pages/project/remind/creatRemind')
    await field(page, '事项名称').fill('屋面闭水试验')
    // Resolves when the service has answered the save. The page's own request is left open, so the
    // reload cuts it off after the work is done.
    const stored = new Promise<void>((resolve) => {
      void page.route('**/createRemind*', async (route) => {
        await route.fetch()
        resolve()
      })
    })
    await button(page, '保存').tap()
    await stored
    await page.reload()
    await page.unroute('**/createRemind*')
    // Sends again what the service has already carried out; the list at the end must show the
    // title once, not twice.
    await button(page, '保存').tap()
    await expect(page.getByText('保存成功')).toBeVisible()
    await page.goto('/#/pages/project/remind/remind')
    await expect(page.getByText('屋面闭水试验').filter({ visible: true })).toHaveCount(1)
  })
})

test.describe('without a session', () => {
  test.use({ expectedErrors: /401/ })

  // Ends the session at the service with the token from localStorage, past the app's own way of
  // signing out. The page isn't told, so it only learns of it from the save that follows.
  const signOut = (page: Page) =>
    page.evaluate(async () => {
      const { vuex_token } = JSON.parse(localStorage.getItem('vuex_store')!) as { vuex_token: string }
      await fetch(`/api/user/logout?token=${vuex_token}`, { method: 'POST' })
    })
  async function signInAgain(page: Page, mobile: string, password: string) {
    await page.getByPlaceholder('请输入你的手机号').fill(mobile)
    await page.getByPlaceholder('请输入密码').fill(password)
    // setChecked leaves a ticked box as it is; a tap on the second try could take the tick away
    // again.
    await page.getByRole('checkbox').setChecked(true)
    await button(page, '登录').tap()
  }

  test('who signs in again comes back to what he was writing', async ({ page, service }) => {
    await openLog(page)
    await field(page, '内容').fill('浇筑六层')
    await signOut(page)
    await button(page, '保存').tap()
    await signInAgain(page, service.accounts[MANAGER]!.mobile, service.password)
    await expect(field(page, '内容')).toHaveValue('浇筑六层')
    await button(page, '保存').tap()
    await expect(page.getByText('保存成功')).toBeVisible()
  })

  test('somebody else who signs in never comes to that, even if he needs two tries', async ({
    page,
    service,
  }) => {
    const [, other] = service.accounts
    await openLog(page)
    await field(page, '内容').fill('浇筑六层')
    await signOut(page)
    await button(page, '保存').tap()
    const position = '**/getNowPosition*'
    // Answers one request with code 0, so that the first sign-in fails after the password. The
    // second try starts only when that answer is in, and passes since the handler is used up.
    await page.route(position, (route) => route.fulfill({ json: { code: 0, msg: '' } }), { times: 1 })
    const refused = page.waitForResponse(position)
    await signInAgain(page, other!.mobile, service.password)
    await refused
    await signInAgain(page, other!.mobile, service.password)
    // The address must be that of the home and not of the editor, which the former user would come
    // back to.
    await expect(page).toHaveURL(/#\/pages\/bloc\/index$/)
  })
})
