/*
 * Checks how a page scrolls while someone types on a small screen and when the keyboard comes or
 * goes. The keyboard is played by a lower viewport, and the position is read from the visible
 * scroll box.
 */
import type { Page } from '@playwright/test'
import { field } from '../screen'
import { expect, test } from '../test'

// What the keyboard leaves of a phone's screen.
test.use({ viewport: { width: 390, height: 500 } })

const scrolled = (page: Page) =>
  page
    .locator('.page-scroll')
    .filter({ visible: true })
    .evaluate((box) => box.scrollTop)

test('whoever writes a long text sees the line that he writes', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/myLog/creatLog')
  await field(page, '内容').tap()
  for (let line = 1; line <= 20; line++) {
    await page.keyboard.type(`第 ${line} 行`)
    await page.keyboard.press('Enter')
  }
  const before = await scrolled(page)
  // Twenty lines must have moved the page at all, or the comparison below would hold for a page
  // that never scrolls.
  expect(before).toBeGreaterThan(100)
  await page.keyboard.type('写')
  await page.waitForTimeout(100)
  // One more character on the same line may shift the page by less than 3 pixels.
  expect(Math.abs((await scrolled(page)) - before)).toBeLessThan(3)
})

test('the keyboard leaves in sight what is typed into, and hiding it the page where one has scrolled to', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.setViewportSize({ width: 390, height: 844 })
  await page.goto('/#/pages/form/index?title=施工合同')
  const inputs = page.locator('.page input:visible')
  await inputs.first().waitFor()
  const lowest = page.locator('.page textarea:visible').last()
  await lowest.tap()
  await page.setViewportSize({ width: 390, height: 420 })
  await expect(lowest).toBeInViewport()

  await inputs.first().tap()
  const form = page.locator('.page-scroll').filter({ visible: true })
  // The keyboard is hidden first, then the phone is turned. Both times the focused input is out of
  // sight at 300, and the page must not jump back to it.
  for (const [width, height] of [
    [390, 844],
    [844, 390],
  ] as const) {
    await form.evaluate((box) => box.scrollTo(0, 300))
    await expect(inputs.first()).not.toBeInViewport()
    await page.setViewportSize({ width, height })
    await page.waitForTimeout(200)
    expect(await scrolled(page)).toBe(300)
  }
})
