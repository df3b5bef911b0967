/*
 * Checks where the focus is as pages and sheets come and go, which is what a screen reader
 * follows. A new page gives it to its heading, and going back returns it to the row or button it
 * came from.
 */
import type { Page } from '@playwright/test'
import { button, field } from '../screen'
import { expect, test } from '../test'

const title = (page: Page, name: string) => page.getByRole('heading', { name, level: 1, exact: true })

test('a new page is said and takes the focus, and the page below gives it back to where one was', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/project/workbench/construction/index?title=施工合同&dish_id=0')
  await expect(title(page, '施工合同')).toBeFocused()
  const row = page.getByRole('link', { name: '充电桩工程施工合同' })
  await row.click()
  await expect(title(page, '施工合同详情')).toBeFocused()
  await page.goBack()
  await expect(row).toBeFocused()
  // The row was opened with a pointer, so the returned focus stays invisible. After the keyboard
  // has been used further down, the same row has to show its outline.
  await expect(row).toHaveCSS('outline-style', 'none')

  await page.keyboard.press('Enter')
  await expect(title(page, '施工合同详情')).toBeFocused()
  // One step back from the heading is the back button, so the keyboard reaches it without going
  // through the page.
  await page.keyboard.press('Shift+Tab')
  await expect(button(page, '返回')).toBeFocused()
  await page.keyboard.press('Enter')
  await expect(row).toBeFocused()
  await expect(row).toHaveCSS('outline-style', 'solid')
  const box = page.locator('.page-scroll:visible')
  const before = await box.evaluate(({ scrollTop }) => scrollTop)
  // Space does not open a link but scrolls the box around the focus, which works only if the focus
  // is really inside that box.
  await page.keyboard.press('Space')
  await expect.poll(() => box.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(before + 100)
})

test('a message is said, and a sheet takes the focus of who does not type', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/myLog/creatLog')
  await button(page, '保存').tap()
  await expect(page.getByRole('alert')).toHaveText('请选择日期')
  await page.getByRole('button', { name: '日期' }).tap()
  await expect(page.getByRole('dialog')).toBeFocused()
  await button(page, '取消').tap()
  await expect(page.getByRole('button', { name: '日期' })).toBeFocused()
  await field(page, '内容').tap()
  await expect(field(page, '内容')).toBeFocused()
})
