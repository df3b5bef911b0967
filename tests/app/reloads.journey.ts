/*
 * Reloads the app or brings it back at moments when a user has work on the screen, and checks what
 * survives. Half-filled forms and the place in a series of applications must return, a password
 * must not. The overnight group moves the clock between these steps, to see which dates follow the
 * calendar and which stay.
 */
import type { Page } from '@playwright/test'
import { button, comeBackToApp, field } from '../screen'
import { expect, test } from '../test'

// Phones reload the app by themselves when they need room, and it often stays open overnight.

test.beforeEach(({ page }) => void page.on('dialog', (question) => question.accept()))

test('the application on the screen is the same after a reload, and back leads to the list', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/approve/approvalList/index?is_self=1')
  const cards = page.locator('article').filter({ visible: true })
  await cards.first().waitFor()
  // Reading the texts doesn't wait, hence the wait for the first card. The order of the names is
  // the order in which next and previous must lead.
  const names = await cards.locator('h2').allTextContents()
  const shows = (name: string) =>
    expect(page.locator('header', { hasText: name }).filter({ visible: true })).toBeVisible()
  const opinion = page.getByPlaceholder('填写审批意见')

  await cards.first().tap()
  // Typed on the first application and looked for again after two steps on, a reload and two steps
  // back.
  await opinion.fill('金额无误')
  // The first card is open already, so two taps lead to the second and third names, and the reload
  // happens on the third.
  for (const name of names.slice(1, 3)) {
    await button(page, '下一条').tap()
    await shows(name)
  }
  await page.reload()
  await shows(names[2]!)
  await button(page, '上一条').tap()
  await shows(names[1]!)
  await button(page, '上一条').tap()
  await expect(opinion).toHaveValue('金额无误')
  // Nothing asks on the way back any more, so that the page has only one entry in the history again.
  await opinion.fill('')
  await button(page, '下一条').tap()
  await shows(names[1]!)
  await page.reload()
  await shows(names[1]!)
  // A single back must reach the list, however many applications were leafed through before.
  await page.goBack()
  await expect(cards).toHaveCount(names.length)
})

test('what was typed before the code came is there when the phone has reloaded the app', async ({ page }) => {
  await page.goto('/#/pages/login/register/register')
  await page.getByPlaceholder('请输入手机号').fill('13912345678')
  await page.getByPlaceholder('请设置密码').fill('Spring-2026')
  await page.getByPlaceholder('请输入姓名').fill('王小明')
  await page.reload()
  await expect(page.getByPlaceholder('请输入手机号')).toHaveValue('13912345678')
  await expect(page.getByPlaceholder('请输入姓名')).toHaveValue('王小明')
  // Checked after the other two fields have come back, since an empty field alone could just mean
  // that nothing was restored yet.
  await expect(page.getByPlaceholder('请设置密码')).toHaveValue('')
})

test.describe('overnight', () => {
  // The fixed offset names the same instant whatever time zone the test machine has.
  const at = (page: Page, time: string) => page.clock.setSystemTime(new Date(`${time}+08:00`))

  test.beforeEach(async ({ page, service, signIn }) => {
    await signIn(page, service.accounts[2]!.mobile)
    await page.clock.install({ time: new Date('2026-03-05T18:30+08:00') })
  })

  test('the work of a day is stored under that day', async ({ page }) => {
    await page.goto('/#/pages/project/workbench/employment_ledger/index')
    await page.locator('article').first().tap()
    await button(page, '十 添加记录').tap()
    const day = field(page, '使用日期')
    await expect(day).toHaveValue('2026-03-05')

    await at(page, '2026-03-06T07:30')
    await comeBackToApp(page)
    // Nothing is typed yet, so the day moves on to the 6th. Once the quantity is filled in, the
    // reload on the 7th must keep the 6th.
    await expect(day).toHaveValue('2026-03-06')
    await field(page, '数量').fill('5')
    await at(page, '2026-03-07T07:30')
    await page.reload()
    await expect(field(page, '数量')).toHaveValue('5')
    await expect(day).toHaveValue('2026-03-06')
  })

  test('an expense keeps its date', async ({ page }) => {
    await page.goto('/#/pages/form/index?title=收支明细')
    await page.getByRole('radio', { name: '支出' }).tap()
    await field(page, '支出说明').fill('打印纸')
    await at(page, '2026-03-06T07:30')
    await page.reload()
    await expect(field(page, '支出说明')).toHaveValue('打印纸')
    // The text was typed on the 5th, so the date stays there although the reload happens on the
    // 6th.
    await expect(field(page, '支出日期')).toHaveText('2026-03-05')
  })

  test('the last seven days reach until today', async ({ page }) => {
    await page.goto('/#/pages/approve/approvalList/index?is_self=1')
    await button(page, '到达日期').tap()
    await page.getByText('近7日').tap()
    await button(page, '确认').tap()
    await at(page, '2026-03-06T07:30')
    // The wait is set up before the app comes back, or a quick request would be missed. Address
    // and body are searched together, as the date may travel in either.
    const asked = page.waitForRequest((request) =>
      `${request.url()}${request.postData()}`.includes('endtime=2026-03-06'),
    )
    await comeBackToApp(page)
    await asked
  })
})
