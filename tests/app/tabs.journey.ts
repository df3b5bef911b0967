import { enterProject, place } from '../screen'
import { expect, test } from '../test'

test('a tab follows to the place that its user chose in another one', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await enterProject(page, '滨江花园项目部')
  await page.goto('/#/pages/personalCenter/help/help')
  await enterProject(await page.context().newPage(), '城东中学项目部')

  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(page).toHaveURL(/project\/index$/)
  await expect(place(page)).toContainText('城东中学项目部')
})
