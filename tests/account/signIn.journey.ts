/*
 * Goes through the ways into the app: registering, signing in by password or by code, and coming
 * back after the session has ended. The tests work on the form as a user does and read codes from
 * the service in place of a text message. For an ended session the token is taken out of the app's
 * stored state and logged out behind its back, so the app learns of it only from its next request.
 */
import { button, comeBackToApp, field } from '../screen'
import { expect, test } from '../test'

test('a new user registers with the code from the phone and lands on the page for those without a company', async ({
  page,
  service,
}) => {
  const mobile = '13912345678'
  await page.goto('/')
  // Left empty, it says so at the tap.
  await page.getByPlaceholder('请输入密码').tap()
  await page.getByRole('button', { name: '立即注册' }).tap()
  await page.getByPlaceholder('请输入手机号').fill(mobile)
  await page.getByPlaceholder('请设置密码').fill('Spring-2026')
  await page.getByPlaceholder('请输入姓名').fill('王小明')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await page.getByPlaceholder('请输入验证码').fill(await service.code(mobile, 'register'))
  await page.getByRole('button', { name: '注册' }).tap()
  await expect(page).toHaveURL(/#\/pages\/index\/origin$/)
  // After a reload the page has to follow from what was stored, not from the step before.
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
  // The checkbox is left alone here, so the first tap only brings up the question. Confirming it
  // stands for the consent, and the second tap signs in.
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
  await page.getByRole('checkbox').tap()
  // The consent is given beforehand, so the tap goes straight to the service and its refusal is
  // what shows.
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await expect(page.getByPlaceholder('请输入你的手机号')).toHaveValue(mobile)
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('wrong')
})

test('a code can be asked for again only after a minute, also when the page was closed meanwhile', async ({
  page,
  service,
}) => {
  const { mobile } = service.accounts[1]!
  await page.goto('/')
  await page.getByRole('tab', { name: '验证码登录' }).tap()
  // Ten digits, one short of a mobile number: the tap must bring the message and start no
  // countdown, or the next tap with the full number would ask for no code.
  await page.getByPlaceholder('请输入你的手机号').fill('1380000000')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByText('请输入正确的手机号')).toBeVisible()
  await page.getByPlaceholder('请输入你的手机号').fill(mobile)
  await page.getByRole('button', { name: '获取验证码' }).tap()
  const code = await service.code(mobile, 'mobilelogin')
  // A name given as text matches a part of it, so the seconds in front may be any number.
  await expect(page.getByRole('button', { name: '秒重新获取' })).toBeVisible()

  // The reload empties the form but must not end the countdown. The code asked for before it still
  // signs in, which is why it was read first.
  await page.reload()
  await page.getByRole('tab', { name: '验证码登录' }).tap()
  await page.getByRole('button', { name: '秒重新获取' }).tap()
  await expect(page.getByText('倒计时结束后再发送')).toBeVisible()
  await page.getByPlaceholder('请输入你的手机号').fill(mobile)
  await page.getByPlaceholder('请输入验证码').fill(code)
  await page.getByRole('checkbox').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page).toHaveURL(/#\/pages\/bloc\/index$/)
})

test.describe('a script in an article', () => {
  // The browser reports the handler that it blocks as an error, and here that is what should
  // happen.
  test.use({ expectedErrors: /Executing inline event handler/ })

  test('never runs, and the newest agreement of its kind shows', async ({ page }) => {
    // The image has no data and fails to load, so its handler would run without a tap and set the
    // title to 'broken'. The link would run its script at the tap further down.
    const attack = `<img src="data:," onerror="document.title='broken'"><a href="javascript:alert(1)">条款</a>`
    // Both articles are of kind 1, once as a number and once as text. They have to count as the
    // same kind, of which the later one shows.
    await page.route('**/getSysBaseInfo?*', (route) =>
      route.fulfill({
        json: {
          code: 1,
          data: {
            sys_article: [
              { type: 1, content: '旧版' },
              { type: '1', content: `<h3>新版</h3>${attack}` },
            ],
          },
        },
      }),
    )
    await page.goto('/')
    await page.getByRole('button', { name: '《用户服务协议》' }).tap()
    await expect(page.getByRole('heading', { name: '新版' })).toBeVisible()
    await expect(page.getByText('旧版')).toBeHidden()
    await page.getByText('条款').tap()
    // Checked after the tap, when the handler of the image has had its chance too: the title is
    // still the one that the app gave.
    await expect(page).toHaveTitle('用户协议')
  })
})

test.describe('a session that has ended elsewhere', () => {
  test.use({ expectedErrors: /401|ERR_FAILED/ })

  test('leads to the page whose link was opened, with the home below it', async ({ page, service }) => {
    const link = '/#/pages/project/workbench/construction/index?title=施工合同&dish_id=0'
    const list = page.getByRole('heading', { name: '施工合同', exact: true }).filter({ visible: true })
    await page.goto(link)
    await page.getByPlaceholder('请输入你的手机号').fill(service.accounts[2]!.mobile)
    await page.getByPlaceholder('请输入密码').fill(service.password)
    await page.getByRole('checkbox').tap()
    await page.getByRole('button', { name: '登录', exact: true }).tap()
    await expect(list).toBeVisible()
    // Nothing was opened before the link, so what lies below the list can only have been put there
    // at the sign-in.
    await page.goBack()
    await expect(page).toHaveURL(/#\/pages\/project\/index$/)
    await expect(page.getByText('滨江花园项目部').first()).toBeVisible()
  })

  test('leaves nothing of the former user to the next one', async ({ page, service, signIn }) => {
    await signIn(page, service.accounts[6]!.mobile)
    await page.goto('/#/pages/project/index')
    await button(page, '我的日志').tap()
    await button(page, '写日志').tap()
    await field(page, '内容').fill('只给自己看')
    const { vuex_token } = await page.evaluate(() => JSON.parse(localStorage.getItem('vuex_store')!))
    // Sent by the test itself and not by the page: the app still holds the token and takes itself
    // for signed in.
    await fetch(`${service.url}/api/user/logout?token=${vuex_token}`, { method: 'POST' })
    await comeBackToApp(page)
    // A log without a date is stopped in the form. With one, saving reaches the service, which no
    // longer knows the token.
    await field(page, '日期').tap()
    await button(page, '确认').tap()
    await button(page, '保存').tap()

    // Cuts the next sign-in short at this request, so that it ends with an error and going back is
    // tried from that state.
    await page.route('**/api/common/getNowPosition?*', (route) => route.abort())
    await page.getByPlaceholder('请输入你的手机号').fill(service.accounts[2]!.mobile)
    await page.getByPlaceholder('请输入密码').fill(service.password)
    await page.getByRole('checkbox').tap()
    await page.getByRole('button', { name: '登录', exact: true }).tap()
    await expect(page.getByText('网络请求错误！')).toBeVisible()
    await page.goBack()
    // A hidden field is also one that has not been drawn yet. The pause gives the former user's
    // form time to turn up.
    await page.waitForTimeout(500)
    await expect(field(page, '内容')).toBeHidden()
  })

  test('leads to the login page', async ({ page, service, signIn }) => {
    const { mobile } = service.accounts[2]!
    await signIn(page, mobile)
    await page.goto('/')
    await expect(page).toHaveURL(/#\/pages\/project\/index$/)
    const { vuex_token } = await page.evaluate(() => JSON.parse(localStorage.getItem('vuex_store')!))
    await fetch(`${service.url}/api/user/logout?token=${vuex_token}`, { method: 'POST' })
    await page.reload()
    await expect(page.getByPlaceholder('请输入你的手机号')).toBeVisible()
    // The home must now lead to the login as well, where the same step led to the project before.
    await page.goto('/')
    await expect(page).toHaveURL(/#\/pages\/login\/login$/)
  })
})
