/*
 * Checks that two tabs of one browser context, which share the sign-in and local storage, agree on
 * the chosen project department.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './test'

const place = (page: Page) => page.locator('.place-row').filter({ visible: true })

async function enter(page: Page, project: string) {
  await page.goto('/')
  await page.getByRole('button', { name: '切换企业或项目部' }).filter({ visible: true }).tap()
  await page.locator('.drawer').getByRole('button', { name: project }).tap()
  await expect(place(page)).toContainText(project)
}

test('a tab follows to the place that its user chose in another one', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await enter(page, '滨江花园项目部')
  await page.goto('/#/pages/personalCenter/help/help')
  // The first tab stays on the help page meanwhile.
  await enter(await page.context().newPage(), '城东中学项目部')

  // Stands in for the user's return to the first tab, which then has to leave the help page by
  // itself.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(page).toHaveURL(/project\/index$/)
  await expect(place(page)).toContainText('城东中学项目部')
})
