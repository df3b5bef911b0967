/*
 * Drives the app with mouse and keyboard in a window without touch, so the steps click, drag, turn
 * the wheel and press keys where the phone journeys tap. Each test signs in with a sample account,
 * opens a hash route directly and builds what it needs itself; two of them answer single requests
 * with made-up data. Locators retry until a page has caught up, while values read once, such as a
 * count or a selection, need a wait before them.
 */
import { button } from '../screen'
import { expect, test } from '../test'

test.use({ viewport: { width: 1280, height: 800 }, hasTouch: false, isMobile: false })

test('with a mouse a search is emptied, and rows are removed that a phone draws aside', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/index')
  await page.getByRole('button', { name: '提醒事项' }).click()
  const reminder = page.locator('article', { hasText: '塔吊限位器复检' })
  await expect(reminder).toBeVisible()
  // The button is searched in the wrapper around this very article, so that another reminder is
  // not removed by mistake.
  await page.locator('.reminder', { has: reminder }).getByRole('button', { name: '删除' }).click()
  await button(page, '确认').click()
  await expect(reminder).toHaveCount(0)

  await button(page, '返回').click()
  await button(page, '关注').click()
  const follows = page.locator('.follow')
  // count() does not wait, so the second row must show first. With two rows or more, the single
  // hit below is a real change.
  await expect(follows.nth(1)).toBeVisible()
  const count = await follows.count()
  await page.getByPlaceholder('搜索').fill('停水')
  await page.keyboard.press('Enter')
  await expect(follows).toHaveCount(1)
  // A Vant field by default shows its clear icon just while it has focus and a value.
  await page.getByPlaceholder('搜索').click()
  await page.locator('.van-field__clear').click()
  await expect(follows).toHaveCount(count)

  await button(page, '移除').first().click()
  await button(page, '确定').click()
  await expect(follows).toHaveCount(count - 1)
})

test('a text that is marked with the mouse can be copied, and the row opens by a click alone', async ({
  page,
  service,
  signIn,
}) => {
  const list = /construction\/index/
  const marked = () => page.evaluate(() => getSelection()!.toString().trim())
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/project/workbench/construction/index?title=施工合同&dish_id=0')
  const number = page
    .getByText(/SGHT-2026-0\d+/)
    .filter({ visible: true })
    .nth(1)
  const { x, y, width, height } = (await number.boundingBox())!
  await page.mouse.move(x + 1, y + height / 2)
  await page.mouse.down()
  // Several steps send moves in between, as a real drag does. The line from one pixel inside the
  // left edge to one inside the right marks the number.
  await page.mouse.move(x + width - 1, y + height / 2, { steps: 5 })
  await page.mouse.up()
  expect(await marked()).toContain('SGHT-2026-0')
  // The address is right already, so the check below would pass at once. The pause gives a row
  // that opens late the time to show itself.
  await page.waitForTimeout(300)
  await expect(page).toHaveURL(list)

  // Text is marked before the click, and a click without a drag must open the row even then.
  await page.keyboard.press('Control+A')
  await number.click()
  await expect(page).toHaveURL(/construction\/details/)
  await page.keyboard.press('Control+A')
  await button(page, '返回').click()
  await expect(page).toHaveURL(list)
  expect(await marked()).toBe('')
})

test('arrow keys lead through the pictures of an album', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/snapshot/snapshot')
  await page.getByRole('link', { name: '塔吊月检' }).click()
  await page.locator('.photos img').filter({ visible: true }).first().click()
  const place = page.locator('.van-image-preview__index')
  await expect(place).toHaveText('1 / 4')
  await page.keyboard.press('ArrowRight')
  await expect(place).toHaveText('2 / 4')
  await page.keyboard.press('ArrowLeft')
  await expect(place).toHaveText('1 / 4')
})

test('the numbers of a company are marked with the mouse, or copied whole by a long press', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/administrator/administrator')
  await page.getByRole('button', { name: '青禾建设' }).click()
  await button(page, '更多企业信息').click()
  const number = page.getByText('91330100MA2SAMPLE1')
  const message = page.getByText('已复制: 91330100MA2SAMPLE1')
  // Hovering scrolls the number into view before it is measured, because the mouse below moves by
  // window coordinates.
  await number.hover()
  const { x, y } = (await number.boundingBox())!

  // Presses 10 pixels inside the number, moves by the distance and holds for 600 ms before letting
  // go. 60 marks text and must copy nothing; 0 stays in place and counts as a long press.
  async function hold(distance: number) {
    await page.mouse.move(x + 10, y + 10)
    await page.mouse.down()
    await page.mouse.move(x + 10 + distance, y + 10, { steps: 4 })
    await page.waitForTimeout(600)
    await page.mouse.up()
  }
  await hold(60)
  expect(await page.evaluate(() => String(getSelection()))).toContain('330100')
  await expect(message).toBeHidden()
  await page.getByRole('heading', { name: '更多企业信息' }).click()
  await hold(0)
  await expect(message).toBeVisible()
})

test('a home that is higher than its messages goes on by itself', async ({ page, service, signIn }) => {
  await page.setViewportSize({ width: 1280, height: 1600 })
  const source = (source_id: number) => ({ source: 2, source_id, base_info: { name: `项目部${source_id}` } })
  let pages = 0
  await page.route('**/getMessageList*', (route) => {
    // The first answer holds ten messages, 0 to 9, the second three, 10 to 12. So 项目部12 appears
    // only if the page asks again, though the test does not scroll.
    const data = Array.from({ length: pages ? 3 : 10 }, (_, place) => source(pages * 10 + place))
    pages++
    return route.fulfill({ json: { code: 1, data: { data } } })
  })
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/bloc/index')
  await expect(page.getByText('项目部12')).toBeVisible()
})

test('a long page is printed to its end, and a short one on one sheet', async ({ page, service, signIn }) => {
  // Latin-1 keeps one character for each byte of the PDF. The word boundary leaves out the /Pages
  // node, so that just sheets are counted.
  const sheets = async () => (await page.pdf({ format: 'A4' })).toString('latin1').match(/\/Type \/Page\b/g)
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/project/index')
  await expect(button(page, '发布任务')).toBeVisible()
  expect(await sheets()).toHaveLength(1)

  await page.goto('/#/pages/project/myLog/myLog')
  await expect(page.locator('article').nth(9)).toBeVisible()
  expect(await sheets()).toHaveLength(2)

  await page.locator('article').first().click()
  await button(page, '更多').click()
  expect(await sheets()).toHaveLength(1)
  const operation = { username: '马超群', info: '编辑了日志', createtime: '2026-07-01 08:00' }
  await page.route('**/getOperateRecord?*', (route) =>
    route.fulfill({ json: { code: 1, data: { data: Array(30).fill(operation), last_page: 1 } } }),
  )
  await button(page, '操作记录').click()
  await expect(page.locator('.operation').nth(29)).toBeVisible()
  expect(await sheets()).toHaveLength(2)
})

test.describe('in a window that is enlarged four times', () => {
  // A quarter of 1280 by 800, which is what remains of the window at fourfold zoom.
  test.use({ viewport: { width: 320, height: 200 } })

  test('no bar covers an application, and the decision comes after it', async ({ page, service, signIn }) => {
    await signIn(page, service.accounts[1]!.mobile)
    await page.goto('/#/pages/approve/approvalList/index?is_self=1')
    await page.getByRole('link').first().click()
    const agree = button(page, '同意')
    await expect(agree).toBeVisible()
    await expect(agree).not.toBeInViewport()
    // The wheel acts on what lies under the pointer, so the pointer goes to the middle of the
    // window first.
    await page.mouse.move(160, 100)
    await page.mouse.wheel(0, 150)
    await expect(button(page, '返回')).not.toBeInViewport()
    await agree.scrollIntoViewIfNeeded()
    await expect(agree).toBeInViewport({ ratio: 1 })
  })
})
