/*
 * Sets the browser to São Paulo at a time when China has the next day, and writes a log and a
 * reminder there. It then reads both in a second browser context set to Shanghai. A log keeps the
 * date and time as written, while a reminder stands for a moment and is shown in the reader's
 * time.
 */
import type { Page } from '@playwright/test'
import { signedInStorage } from '../session'
import { button, field, shown } from '../screen'
import { expect, test } from '../test'

// Half past four in the afternoon, when it is the next day in China.
const NOW = new Date('2027-01-05T16:30-03:00')
const CHOSEN = /^2027-01-05 +16:30:00$/

test.use({ timezoneId: 'America/Sao_Paulo' })

const row = (page: Page, text: string) => page.locator('article').filter({ hasText: text, visible: true })

test('days stay as they were chosen abroad, and a reminder is due at one moment everywhere', async ({
  page,
  browser,
  baseURL,
  service,
  signIn,
}) => {
  const { mobile } = service.accounts[6]!
  await signIn(page, mobile)
  // Installed before the form opens, so that its picker starts from this time.
  await page.clock.install({ time: NOW })
  await page.goto('/#/pages/project/myLog/creatLog')
  await field(page, '日期').tap()
  await button(page, '确认').tap()
  await expect(field(page, '日期')).toHaveValue(CHOSEN)
  await field(page, '内容').fill('基坑抽水')
  await button(page, '保存').tap()
  await expect(shown(page, '发布成功')).toBeVisible()

  await page.goto('/#/pages/project/workbench/calendar/index?type=1')
  // The day marked is the 5th, though it is already the 6th in China.
  await expect(page.locator('.today.marked')).toHaveText('5')
  await expect(row(page, '基坑抽水')).toBeVisible()

  await page.goto('/#/pages/project/remind/creatRemind')
  await field(page, '事项名称').fill('关水泵')
  await page.getByRole('switch', { name: '是否提醒' }).tap()
  await field(page, '提醒时间').tap()
  await button(page, '确认').tap()
  await expect(field(page, '提醒时间')).toHaveValue(CHOSEN)
  await button(page, '保存').tap()
  await expect(shown(page, '保存成功')).toBeVisible()
  await page.goto('/#/pages/project/remind/remind')
  await expect(row(page, '关水泵')).toContainText('2027-01-05 16:30')

  const inChina = await browser.newContext({
    baseURL,
    timezoneId: 'Asia/Shanghai',
    storageState: await signedInStorage(service.url, mobile, service.password),
  })
  const colleague = await inChina.newPage()
  await colleague.goto('/#/pages/project/remind/remind')
  // 16:30 at three hours behind UTC is 19:30 UTC, which is 03:30 on the 6th at eight hours ahead.
  await expect(row(colleague, '关水泵')).toContainText('2027-01-06 03:30')
  await colleague.goto('/#/pages/project/workbench/staff_log/index')
  await expect(row(colleague, '基坑抽水')).toContainText('2027-01-05 16:30:00')
  await inChina.close()
})
