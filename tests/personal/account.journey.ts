/*
 * Drives the personal centre from sign-in to sign-out against the sample service: changing a
 * number, a name, a region, a photo and an e-mail address, sending feedback, and signing out a PC
 * client. The tests tap through the pages as a user would and take codes, links and feedback from
 * what the service prints. The first test uses two phones on one account, so a change on one can
 * be seen to end the session on the other.
 */
import type { Page } from '@playwright/test'
import { photo } from '../photos'
import { button, shown } from '../screen'
import { expect, test } from '../test'

/**
 * Fills in the form and ticks the checkbox before tapping the button. The visible filters matter
 * because pages lower in the stack can stay in the document with matching inputs.
 */
const login = async (page: Page, mobile: string, password: string) => {
  await page.getByPlaceholder('请输入你的手机号').fill(mobile)
  await page.getByPlaceholder('请输入密码').filter({ visible: true }).fill(password)
  await page.getByRole('checkbox').filter({ visible: true }).tap()
  await button(page, '登录').tap()
}

test.describe('a changed number', () => {
  // The other phone learns it by a refused call.
  test.use({ expectedErrors: /401/ })

  test('signs the other phone out, and only the new number signs in', async ({
    page,
    otherPhone,
    service,
    signIn,
  }) => {
    const { mobile } = service.accounts[8]!
    const newMobile = '13955550001'
    await signIn(otherPhone, mobile)
    await otherPhone.goto('/')
    await expect(shown(otherPhone, '工作台').first()).toBeVisible()

    await signIn(page, mobile)
    await page.goto('/')
    await page.getByRole('button', { name: '切换企业或项目部' }).filter({ visible: true }).tap()
    await button(page, '个人中心').tap()
    await button(page, '修改信息').tap()
    await button(page, '绑定手机号 ' + mobile).tap()
    await page.getByPlaceholder('请输入手机号').fill(newMobile)
    await button(page, '获取验证码').tap()
    // The code is fetched now but typed in only after the detour through account cancellation, so
    // it has to stay valid across those pages.
    const code = await service.code(newMobile, 'changemobile')

    // The wait for the next code is the same where the account is cancelled.
    await button(page, '返回').tap()
    await button(page, '账号与安全').tap()
    await button(page, '永久注销账号').tap()
    await button(page, '注销检查').tap()
    // A tap on the button that is still counting down must give the hint instead of another code.
    await page.getByRole('button', { name: '秒重新获取' }).filter({ visible: true }).tap()
    await expect(page.getByText('倒计时结束后再发送')).toBeVisible()
    await button(page, '返回').tap()
    await button(page, '返回').tap()

    await button(page, '绑定手机号 ' + mobile).tap()
    await page.getByPlaceholder('请输入手机号').filter({ visible: true }).fill(newMobile)
    await page.getByPlaceholder('请输入验证码').filter({ visible: true }).fill(code)
    await button(page, '确定').tap()
    await expect(page).toHaveURL(/#\/pages\/login\/login$/)

    // The other phone still shows its old page; this tap leads to the refused call that sends it
    // to login.
    await otherPhone.getByRole('button', { name: '切换企业或项目部' }).filter({ visible: true }).tap()
    await expect(otherPhone.getByPlaceholder('请输入你的手机号')).toBeVisible()
    // The password is unchanged in both attempts, so the number alone decides: the old one is
    // refused and the new one gets in.
    await login(otherPhone, mobile, service.password)
    await expect(otherPhone.getByText('手机号或密码错误')).toBeVisible()
    await login(page, newMobile, service.password)
    await expect(page).toHaveURL(/#\/pages\/project\/index$/)
  })
})

test('a new name shows at once, and an e-mail address once it is confirmed', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[9]!.mobile)
  await page.goto('/#/pages/personalCenter/personalCenter')
  await button(page, '修改信息').tap()
  await button(page, '姓名 何俊杰').tap()
  await page.getByPlaceholder('请输入姓名').fill('何俊')
  await button(page, '确定').tap()
  await expect(button(page, '姓名 何俊')).toBeVisible()

  await button(page, '地区 未知').tap()
  await page.getByRole('option', { name: '河北省' }).tap()
  await page.getByRole('option', { name: '唐山市' }).tap()
  await button(page, '保存').tap()
  await expect(button(page, '地区 河北省 唐山市')).toBeVisible()

  // The wait starts before the tap, because a chooser that opened earlier than the listener would
  // be missed.
  const chooser = page.waitForEvent('filechooser')
  await button(page, '头像').tap()
  await (await chooser).setFiles(photo('我.png'))
  await expect(button(page, '头像').locator('img')).toBeVisible()

  await button(page, '邮箱 未绑定').tap()
  await page.getByPlaceholder('请输入邮箱').fill('he@example.com')
  await button(page, '确定').tap()
  // The pattern captures the link printed after the address, and requesting it confirms the
  // address without leaving the page.
  await page.request.get(await service.read(/确认邮箱 he@example.com (\S+)/g))
  await button(page, '邮箱 he@example.com').tap()
  await button(page, '获取验证码').tap()
  // Unbinding needs a code sent to the e-mail address itself, asked for under its own event name.
  await page.getByPlaceholder('请输入验证码').fill(await service.code('he@example.com', 'unbindEmail'))
  await button(page, '确定').tap()
  await expect(button(page, '邮箱 未绑定')).toBeVisible()
  await button(page, '返回').tap()
  await expect(shown(page, '何俊')).toBeVisible()

  await button(page, '设置').tap()
  await button(page, '退出登录').tap()
  await button(page, '确定').tap()
  await expect(page).toHaveURL(/#\/pages\/login\/login$/)
})

test('feedback arrives with the pictures that are still there when it is sent', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[7]!.mobile)
  await page.goto('/#/pages/personalCenter/personalCenter')
  await page.getByRole('button', { name: '意见反馈' }).tap()
  await button(page, '提交').tap()
  await expect(page.getByText('请填写意见在提交')).toBeVisible()
  await page.getByPlaceholder('请填写10个字以上').fill('日历打不开')
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加图片' }).tap()
  await (await chooser).setFiles(['一.png', '二.png', '三.png'].map(photo))
  await expect(page.getByText('问题截图（3/5）')).toBeVisible()
  // Index 1 is the second of the three pictures, so a middle one goes and its neighbours must both
  // survive.
  await button(page, '删除图片').nth(1).tap()
  await button(page, '提交').tap()
  // The captured group is the comma-separated list of pictures: three chosen less one deleted
  // leaves two entries.
  const images = await service.read(/^意见反馈 .*"日历打不开" (\S+)$/gm)
  expect(images.split(',')).toHaveLength(2)
  await expect(page.getByRole('button', { name: '我的资产' })).toBeVisible()
})

test('a PC client that the phone cannot reach is not said to be signed out', async ({
  page,
  service,
  signIn,
}) => {
  // Each presence socket is closed as soon as it opens, so the sign-out request can't be delivered
  // and the page has to say so and stay where it is.
  await page.routeWebSocket('**/presence?*', (socket) => socket.close())
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/LoggedDevice/LoggedDevice')
  await button(page, '退出登录').tap()
  await expect(page.getByText('未能退出，请检查网络后重试')).toBeVisible()
  await expect(page).toHaveURL(/LoggedDevice$/)
})
