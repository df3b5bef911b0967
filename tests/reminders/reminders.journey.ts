/*
 * Checks reminders on a phone with a calendar plugin and on one without. Each test starts on the
 * reminder page as the same user, creates an item through the form and follows it in the list.
 */
import type { Page } from '@playwright/test'
import { button, drawAside, field, shown } from '../screen'
import { expect, test } from '../test'

const card = (page: Page, name: string) => page.locator('article').filter({ hasText: name, visible: true })

test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/index')
  // Its badge says how many there are.
  await page.getByRole('button', { name: '提醒事项' }).tap()
})

test('a reminder without a calendar to go to is stored once, done and deleted', async ({ page }) => {
  await button(page, '新建事项').tap()
  await field(page, '事项名称').fill('取回试块报告')
  await page.getByRole('switch', { name: '是否提醒' }).tap()
  await page.getByRole('switch', { name: '同步到手机日历' }).tap()
  await button(page, '保存').tap()
  // With the reminder switched on, saving is refused until a time has been picked.
  await expect(page.getByText('请选择提醒时间')).toBeVisible()
  await field(page, '提醒时间').tap()
  await button(page, '确认').tap()
  await button(page, '保存').tap()
  await expect(page.getByText('没能写入手机日历')).toBeVisible()
  // The failed calendar entry left the form open. With syncing off the same input can be saved,
  // and the count of 1 shows that the earlier attempt stored nothing.
  await page.getByRole('switch', { name: '同步到手机日历' }).tap()
  await button(page, '保存').tap()

  await expect(card(page, '取回试块报告')).toHaveCount(1)
  await card(page, '取回试块报告').getByRole('button', { name: '添加到完成' }).tap()
  await button(page, '确认').tap()
  await expect(card(page, '取回试块报告')).toHaveCount(0)
  await shown(page, '已完成事项').tap()
  await expect(card(page, '取回试块报告')).toBeVisible()

  // The delete button is reached by drawing the card sideways.
  await drawAside(card(page, '取回试块报告'))
  await button(page, '删除').first().tap()
  await button(page, '确认').tap()
  await expect(card(page, '取回试块报告')).toHaveCount(0)
})

test('a phone with a calendar gets the entry', async ({ page }) => {
  await page.evaluate(() => {
    const entries: unknown[] = []
    const insertCalendar = (event: unknown, answered: (answer: object) => void) => {
      entries.push(event)
      answered({ code: 0, calendatId: 'E1' })
    }
    Object.assign(window, { entries, nativePlugins: { 'html5app-Calendar': { insertCalendar } } })
  })
  await button(page, '新建事项').tap()
  await field(page, '事项名称').fill('验收脚手架')
  await page.getByRole('switch', { name: '是否提醒' }).tap()
  await page.getByRole('switch', { name: '同步到手机日历' }).tap()
  await field(page, '提醒时间').tap()
  await button(page, '确认').tap()
  await button(page, '保存').tap()
  await expect(card(page, '验收脚手架')).toHaveCount(1)
  // The array lives in the browser, so a copy is fetched for the comparison.
  const entries = await page.evaluate(() => (window as unknown as { entries: unknown[] }).entries)
  expect(entries).toMatchObject([{ title: '验收脚手架', minutes: [-540, 0] }])
})
