import { expect, type Locator, type Page } from '@playwright/test'

// What the user sees: the pages below the one on top stay in the document, too.

export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true })

export const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true })

export const field = (page: Page, label: string) => page.getByLabel(label).filter({ visible: true })

/** The row of a home that names the company or the project department. */
export const place = (page: Page) => page.locator('.place-row').filter({ visible: true })

async function choosePlace(page: Page, name: string) {
  await page.goto('/')
  await page.getByRole('button', { name: '切换企业或项目部' }).filter({ visible: true }).tap()
  await page.locator('.drawer').getByRole('button', { name }).tap()
}

/** Goes to a project department of the user, by the drawer of his home. */
export async function enterProject(page: Page, name: string) {
  await choosePlace(page, name)
  await expect(place(page)).toContainText(name)
}

/** Opens an application from the workbench of a project department that has no records of its own. */
export async function openApplication(page: Page, name: string, project = '城东中学项目部') {
  await enterProject(page, project)
  await page.getByRole('tab', { name: '工作台' }).tap()
  await button(page, name).tap()
}

/** Goes to the user's company, and there to one of the tabs. */
export async function enterCompany(page: Page, tab: string) {
  await choosePlace(page, '超管：')
  await page.getByRole('tab', { name: tab }).tap()
}

/** Takes a row by its handle and moves it up by so much. */
export async function dragUp(page: Page, handle: Locator, distance: number) {
  // A page that is just opening takes no touch yet.
  await handle.hover()
  const { x, y, width, height } = (await handle.boundingBox())!
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  for (const part of [0.25, 0.5, 0.75, 1]) {
    await page.mouse.move(x + width / 2, y + height / 2 - distance * part)
  }
  // The list looks only now and then where the finger is.
  await page.waitForTimeout(300)
  await page.mouse.up()
}

/** Goes to another app and comes back, as the phone tells it. */
export const comeBackToApp = (page: Page) =>
  page.evaluate(async () => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
      document.dispatchEvent(new Event('visibilitychange'))
      await new Promise((resolve) => setTimeout(resolve))
    }
    // A later reload hides the page for real.
    Reflect.deleteProperty(document, 'visibilityState')
  })

/** One finger that goes from here to there, as a phone reports it. */
export async function swipe(page: Page, from: { x: number; y: number }, to: { x: number; y: number }) {
  const phone = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', from)
  for (const part of [0.25, 0.5, 0.75, 1]) {
    await touch('touchMove', { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part })
  }
  await touch('touchEnd')
}

/** Draws a row aside, to what can be done with it. */
export async function drawAside(row: Locator) {
  await row.hover()
  const { x, y, width, height } = (await row.boundingBox())!
  const from = { x: x + width * 0.8, y: y + height / 2 }
  await swipe(row.page(), from, { ...from, x: from.x - 120 })
}
