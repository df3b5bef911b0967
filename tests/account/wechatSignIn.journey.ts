/*
 * Signs in with WeChat in a plain browser, with both the shell around the app and the service
 * replaced. The tests follow the path from the tap to the form for the missing account data, and
 * compare what was sent with what was typed.
 */
import { expect, test } from '../test'

const company = { company_id: 7, name: '青禾建设', logo: '' }
const user = { user_id: 5, exist_company: 1, company_list: [company], record_cid: 7, record_pid: -1 }

test('a first sign-in with WeChat asks for the rest of the account', async ({ page }) => {
  // The code 10003 comes with a token and yet leads to the form for the rest; only 'second' comes
  // from the completed account.
  const answers: Record<string, unknown> = {
    'user/appWxLogin': { code: 10003, msg: '', data: { token: 'first' } },
    'personal/getUserinfo': { code: 1, data: user },
    'sms/send': { code: 1, msg: '' },
    'user/perfectUserInfo': { code: 1, msg: '提交成功', data: { token: 'second' } },
  }
  const sent: Record<string, string> = {}
  await page.route('**/api/**', (route) => {
    const path = new URL(route.request().url()).pathname.replace('/api/', '')
    sent[path] = route.request().postData() ?? ''
    // Operations without an answer above get code 0, so nothing reaches a real service.
    return route.fulfill({ json: answers[path] ?? { code: 0 } })
  })
  // Runs before the scripts of the page, so the app finds the shell as soon as it looks for it.
  await page.addInitScript(() => {
    Object.assign(window, {
      wechatShell: { isInstalled: async () => true, authorise: async () => 'wechat-code' },
    })
  })

  await page.goto('/')
  await page.getByRole('checkbox').tap()
  await page.getByRole('button', { name: '微信登录' }).tap()
  await expect(page.getByText('请完善账号信息')).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill('13912345678')
  await page.getByPlaceholder('请设置密码').fill('Spring-2026')
  await page.getByPlaceholder('请输入姓名').fill('王小明')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByText('验证码已发送')).toBeVisible()
  await page.getByPlaceholder('请输入验证码').fill('0123')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page).toHaveURL(/#\/pages\/bloc\/index$/)

  expect(sent['user/appWxLogin']).toBe('code=wechat-code')
  expect(sent['sms/send']).toContain('event=perfectUserInfo')
  // The one typed code goes out twice, as `code` and as `captcha`, and keeps its leading zero,
  // which a number would lose. The event differs from the one that the code was asked for with.
  expect(sent['user/perfectUserInfo']).toContain('code=0123&event=register&captcha=0123')
})

test('without the WeChat app nothing is asked for', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '微信登录' }).tap()
  await expect(page.getByText('请安装微信并登录后使用')).toBeVisible()
})
