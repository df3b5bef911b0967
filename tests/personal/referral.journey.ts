/*
 * Follows an invitation from poster to registration, and the money from red packet to withdrawal.
 * The first test decodes the poster's QR code on one phone and opens the result on the other, then
 * returns to the inviter's list. The remaining tests use a single account whose balance is checked
 * to the cent, so that a double tap or a lost answer would show up as a wrong sum or an extra row.
 */
import type { Page } from '@playwright/test'
import { decodeQR } from 'qr/decode.js'
import { button, field, shown } from '../screen'
import { expect, test } from '../test'

/** Reads the code on the poster in front, as the phone of the person invited does. */
async function readPoster(page: Page): Promise<string> {
  const poster = page.getByRole('img', { name: '邀请海报 1' })
  // This callback runs in the browser, and its result has to be serialised on the way back. The
  // pixels therefore travel as a plain array and become bytes again for the decoder.
  const picture = await poster.evaluate(async (image: HTMLImageElement) => {
    // Until decoding is done the natural size may be zero, and the canvas would be empty.
    await image.decode()
    const canvas = document.createElement('canvas')
    // Each assignment both sizes the canvas and yields the number. This comes before drawing,
    // since resizing a canvas clears it.
    const [width, height] = [(canvas.width = image.naturalWidth), (canvas.height = image.naturalHeight)]
    const context = canvas.getContext('2d')!
    context.drawImage(image, 0, 0)
    return { width, height, data: [...context.getImageData(0, 0, width, height).data] }
  })
  return decodeQR({ ...picture, data: Uint8Array.from(picture.data) })
}

test('somebody registers on an invitation, and then shows among the invited', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/personalCenter/personalCenter')
  await page.getByRole('button', { name: '我的资产' }).tap()
  await page.getByRole('button', { name: '推荐赚现金' }).tap()

  const mobile = '13955550002'
  await otherPhone.goto(await readPoster(page))
  await expect(otherPhone.getByText('周志强 邀请您注册')).toBeVisible()
  await otherPhone.getByPlaceholder('请输入姓名').fill('新人小李')
  await otherPhone.getByPlaceholder('请输入手机号').fill(mobile)
  await button(otherPhone, '获取验证码').tap()
  await otherPhone.getByPlaceholder('请输入验证码').fill(await service.code(mobile, 'register'))
  // The first tap comes before the box is ticked, to see registration refused; the second one goes
  // through with the same input.
  await button(otherPhone, '立即注册').tap()
  await expect(otherPhone.getByText('请同意用户协议和隐私政策')).toBeVisible()
  await otherPhone.getByRole('checkbox').tap()
  await button(otherPhone, '立即注册').tap()
  await button(otherPhone, '下载栎川助手APP').tap()
  await otherPhone.getByRole('link', { name: '打开应用' }).tap()
  await expect(otherPhone.getByPlaceholder('请输入你的手机号')).toBeVisible()

  await page.goto('/#/pages/myInvite/myinvite')
  // The list masks the middle of the number: 13955550002 becomes 139****0002.
  await expect(page.getByText('新人小李 139****0002')).toBeVisible()
  await button(page, '领红包').tap()
  await expect(page.getByText('好友加入企业后才能领取红包')).toBeVisible()
})

test('a red packet opens once, and the whole balance is withdrawn once', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/personalCenter/personalCenter')
  await page.getByRole('button', { name: '我的邀请' }).tap()
  // A locator is looked up anew at each use, so the same one finds the button first and the amount
  // later.
  const ready = page.locator('.money-row').filter({ hasText: '方志远' })
  await ready.getByRole('button', { name: '领红包' }).tap()
  await button(page, '开').tap()
  await expect(page.getByText('恭喜你获得')).toBeVisible()
  await button(page, '关闭').tap()
  await expect(ready).toContainText('￥8.80')

  await button(page, '返回').tap()
  await page.getByRole('button', { name: '我的资产' }).tap()
  await expect(shown(page, '157.20')).toBeVisible()
  await button(page, '去提现').tap()
  await field(page, '账号').fill('13800000001')
  await field(page, '姓名').fill('陈建华')
  await button(page, '申请提现').tap()
  await expect(page.getByText('提现金额需大于0元')).toBeVisible()
  await button(page, '全部提现').tap()
  await button(page, '申请提现').tap()
  // The exact match keeps out longer placeholders that begin with the same words, such as the one
  // for the sum.
  const password = page.getByPlaceholder('请输入', { exact: true })
  await password.fill('给别人看到的')
  await button(page, '取消').tap()
  await button(page, '申请提现').tap()
  // Cancelling must clear the password, so nothing typed earlier is waiting when the dialog opens
  // again.
  await expect(password).toHaveValue('')
  await password.fill(service.password)
  // Two quick clicks must make one request; the single row of 157.20 at the end proves it.
  await button(page, '确定').dblclick()
  await expect(shown(page, '等待平台审核')).toBeVisible()
  await button(page, '完成').tap()
  await expect(shown(page, '可提现余额 0.00 元')).toBeVisible()
  await button(page, '返回').tap()
  await page.getByRole('tab', { name: '提现明细' }).tap()
  await expect(page.locator('.money-row').filter({ hasText: '157.20' })).toHaveCount(1)
})

test.describe('an answer that gets lost', () => {
  test.use({ expectedErrors: /ApplyForWithdrawal/ })

  test('a sum that is corrected afterwards is not withdrawn as well', async ({ page, service, signIn }) => {
    await signIn(page, service.accounts[0]!.mobile)
    await page.goto('/#/pages/myProperty/withdraw/withdraw')
    await field(page, '账号').fill('13800000001')
    await field(page, '姓名').fill('陈建华')
    const withdraw = async (sum: string) => {
      await page.getByPlaceholder('请输入提现金额').fill(sum)
      await button(page, '申请提现').tap()
      await page.getByPlaceholder('请输入', { exact: true }).fill(service.password)
      await button(page, '确定').tap()
    }
    // The request does reach the service, but its answer is dropped, so the page sees a network
    // failure for a withdrawal that was made. Only the first request is treated this way.
    await page.route(
      '**/ApplyForWithdrawal*',
      async (route) => {
        await route.fetch()
        await route.abort()
      },
      { times: 1 },
    )
    await withdraw('10')
    await expect(page.getByText('网络')).toBeVisible()
    await button(page, '取消').tap()
    await withdraw('20')
    await expect(page.getByText('刚才的申请已经提交，请在提现明细中核对')).toBeVisible()
    // The balance of 148.40 has lost the first 10 and not the corrected 20, which leaves 138.40.
    await expect(shown(page, '可提现余额 138.40 元')).toBeVisible()
  })
})
