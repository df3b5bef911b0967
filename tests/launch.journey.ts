/*
 * Opens the app without signing in, and expects the login route.
 */
import { expect, test } from './test'

test('a new phone starts on the sign-in page', async ({ page }) => {
  await page.goto('/')
  await expect(page).toHaveURL(/#\/pages\/login\/login$/)
})
