/*
 * Lengthens the names in the answers of the service by a word that cannot wrap, and checks that
 * arrows and headings stay within the screen.
 */
import { expect, test } from '../test'

/** Users name things after standards and part numbers, which have no place to break. */
const LONG_WORD = 'GB50204-2015XKZ1234567890ABCDEFGHWWWWWWWWWW'

test('a long word in a name pushes nothing out of the screen', async ({ page, signIn }) => {
  await page.route(/group_list|snapshot/i, async (route) => {
    const response = await route.fetch()
    const body = await response.text()
    // Keeps what was matched and adds the word before the closing quote: "name":"A" becomes
    // "name":"A" with the word behind the A. Empty names do not match and stay empty.
    await route.fulfill({ response, body: body.replace(/"(name|title)":"[^"]+/g, `$&${LONG_WORD}`) })
  })
  await signIn(page, '13800000003')

  await page.goto('/#/pages/approve/approve_rule/approve_rule')
  await expect(page.locator('.van-cell .van-icon-arrow').first()).toBeInViewport({ ratio: 1 })

  await page.goto('/#/pages/snapshootList/snapshootList')
  await page.getByText(LONG_WORD).filter({ visible: true }).first().tap()
  await expect(page).toHaveURL(/snapshootDetail/)
  const title = page.getByRole('heading', { name: LONG_WORD }).filter({ visible: true })
  await expect(title).toBeVisible()
  // Text wider than its box would make this difference greater than 0.
  expect(await title.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0)
})
