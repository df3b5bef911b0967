/*
 * Walks between the login page and the register page on top of it: going back finds the login
 * input intact, while a register page opened anew starts empty.
 */
import { expect, test } from './test'

test('a page below keeps what was typed into it, and a reload keeps the way back', async ({ page }) => {
  const mobile = page.getByPlaceholder('请输入你的手机号')
  const goToRegister = page.getByRole('button', { name: '立即注册' })

  await page.goto('/')
  await mobile.fill('138')
  await goToRegister.tap()
  await page.getByPlaceholder('请输入姓名').fill('王小明')
  await page.goBack()
  await expect(mobile).toHaveValue('138')

  await goToRegister.tap()
  await expect(page.getByPlaceholder('请输入姓名')).toHaveValue('')
  // The reload happens on the upper page, so the back button must still find login beneath it.
  await page.reload()
  await expect(page).toHaveURL(/register$/)
  await page.locator('.van-nav-bar__left:visible').tap()
  await expect(page).toHaveURL(/login\/login$/)
  await expect(mobile).toBeVisible()
})
