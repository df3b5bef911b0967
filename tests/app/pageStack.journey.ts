/*
 * Checks that the history of the browser and the stack of pages in the app agree. Tests go forward
 * by taps or by the hash, then back by the browser, by jumps over several entries or by the arrow
 * of the page, partly with a reload in between. What lies over a page and unsaved input get the
 * first say on a way back. The group at the end shares a scrolled list of records, prepared before
 * each of its tests.
 */
import type { Page } from '@playwright/test'
import { button } from '../screen'
import { expect, test } from '../test'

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
  // What was typed stays in a page below, but a page that was left by going back starts empty when
  // opened again.
  await expect(page.getByPlaceholder('请输入姓名')).toHaveValue('')
  await page.reload()
  await expect(page).toHaveURL(/register$/)
  await button(page, '返回').tap()
  await expect(page).toHaveURL(/login\/login$/)
  await expect(mobile).toBeVisible()
})

test('the back gesture closes what lies over a page before the page itself', async ({ page }) => {
  const question = page.getByRole('dialog')
  await page.goto('/')
  await page.getByRole('button', { name: '立即注册' }).tap()
  await page.goBack()
  await page.getByPlaceholder('请输入你的手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('any')
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await question.getByText('隐私政策').tap()
  await expect(page).toHaveURL(/privacyPolicy$/)
  await expect(question).toBeHidden()
  // The dialog belongs to the login page, so it returns together with that page. The second back
  // closes the dialog and leaves the address as it was.
  await page.goBack()
  await expect(question).toBeVisible()
  await page.goBack()
  await expect(question).toBeHidden()
  await expect(page).toHaveURL(/login\/login$/)
})

test('a back that passes over an unsaved form asks first, also after a reload', async ({
  page,
  service,
  signIn,
}) => {
  const text = page.getByRole('textbox', { name: '内容' })
  const question = page.getByRole('dialog').getByText('内容还没有保存，确定离开吗？')
  // history.go() returns before the move has happened, so the checks after a jump must be ones
  // that retry.
  const jump = (distance: number) => page.evaluate((far) => history.go(far), distance)
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/index')
  await button(page, '我的日志').tap()
  await button(page, '写日志').tap()
  await text.fill('闭水试验')
  await page.getByRole('button', { name: '日期' }).tap()
  await expect(button(page, '确认')).toBeVisible()
  // With the date picker open, even a jump of two closes just the picker. The form stays and
  // nothing is asked until the next jump.
  await jump(-2)
  await expect(button(page, '确认')).toBeHidden()
  await expect(question).toBeHidden()
  await jump(-2)
  await expect(question).toBeVisible()
  await button(page, '继续填写').tap()
  await expect(question).toBeHidden()
  await expect(text).toHaveValue('闭水试验')

  // Registered before the reload, which would hang on a browser dialog that nobody answers.
  page.once('dialog', (dialog) => dialog.accept())
  await page.reload()
  await expect(text).toHaveValue('闭水试验')
  await jump(-2)
  await expect(question).toBeVisible()
  await button(page, '离开').tap()
  // A form that asks holds a second history entry, so two back is the list directly below it. The
  // project page takes one more step.
  await expect(button(page, '写日志')).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL(/project\/index$/)
})

test('more pages than the browser remembers are left one by one', async ({ page }) => {
  // Chromium keeps 50 entries, so with 60 pages the earliest ones are gone from its history.
  const pages = 60
  const arrow = button(page, '返回')
  await page.goto('/')
  await page.evaluate(async (last) => {
    for (let number = 1; number <= last; number++) {
      // The listener is set before the hash changes, and each change is awaited, so that every
      // page gets its own entry.
      const opened = new Promise((resolve) => window.addEventListener('hashchange', resolve, { once: true }))
      location.hash = `/pages/login/register/register?number=${number}`
      await opened
    }
  }, pages)

  // Goes from 60 back to 59, then on down to 2. The end anchor keeps number=5 from matching
  // number=59.
  for (let number = pages - 1; number > 1; number--) {
    await page.evaluate(() => history.back())
    await expect(page).toHaveURL(new RegExp(`number=${number}$`))
  }
  // The arrow takes the last two steps, to page 1 and to the login page. Opening and leaving a
  // page must work normally after that.
  await arrow.tap()
  await expect(page).toHaveURL(/number=1$/)
  await arrow.tap()
  await page.getByRole('button', { name: '立即注册' }).tap()
  await expect(page).toHaveURL(/register$/)
  await page.goBack()
  await expect(page).toHaveURL(/login\/login$/)
})

test.describe('among records', () => {
  const list = '/#/pages/project/workbench/construction/index?title=施工合同&dish_id=0'
  const isList = /construction\/index/
  const isRecord = /construction\/details/
  const scroller = (page: Page) => page.locator('.page-scroll:visible')
  const scrollTop = (page: Page) => scroller(page).evaluate((element) => element.scrollTop)

  /** A page that still moves into place takes no taps. */
  const settled = (page: Page) =>
    scroller(page).evaluate((element) => {
      const animations = element.parentElement!.getAnimations({ subtree: true }) as CSSAnimation[]
      // Transitions have no animationName and drop out. Animations of other names are left aside,
      // as one that repeats forever would never settle.
      const own = animations.filter(({ animationName }) => animationName?.startsWith('page-'))
      // One that was broken off is over, too.
      return Promise.allSettled(own.map(({ finished }) => finished))
    })

  test.beforeEach(async ({ page, service, signIn }) => {
    await signIn(page, service.accounts[2]!.mobile)
    await page.goto(list)
    // Enough rows must be attached first, or the list would be too short to scroll to 600.
    await expect(page.getByText('合同').filter({ visible: true }).nth(20)).toBeAttached()
    await scroller(page).evaluate((element) => element.scrollTo(0, 600))
    await settled(page)
  })

  test('jumps and reloads lead to the page that the user expects, where he left it', async ({ page }) => {
    // A tap by coordinates doesn't scroll, unlike one on a locator, so the 600 expected on return
    // stays valid.
    await page.touchscreen.tap(150, 400)
    await expect(page).toHaveURL(isRecord)
    await page.locator('.navbar-button:visible').last().tap()
    await page.getByRole('button', { name: '编辑' }).tap()
    await expect(page).toHaveURL(/form\/index/)
    await page.evaluate(() => history.go(-2))
    await expect(page).toHaveURL(isList)
    expect(await scrollTop(page)).toBe(600)

    await page.evaluate(() => history.go(2))
    await expect(page).toHaveURL(/form\/index/)
    await page.reload()
    await page.getByRole('button', { name: '返回' }).filter({ visible: true }).tap()
    await expect(page).toHaveURL(isRecord)
    await page.goBack()
    await expect(page).toHaveURL(isList)
  })

  test.describe('with its animations', () => {
    test.use({ contextOptions: { reducedMotion: 'no-preference' } })

    test('a double tap on the way back leaves one page only', async ({ page }) => {
      await page.touchscreen.tap(150, 400)
      await expect(page).toHaveURL(isRecord)
      await settled(page)
      // Both taps come from the page itself: a busy machine would draw them apart.
      await page.evaluate(async () => {
        // The element is looked up at each tap, so the second one hits whatever lies there 100 ms
        // later. If it counted too, the list would be left as well.
        const tap = () => (document.elementFromPoint(20, 20) as HTMLElement).click()
        tap()
        await new Promise((resolve) => setTimeout(resolve, 100))
        tap()
      })
      await expect(page).toHaveURL(isList)
    })
  })
})
