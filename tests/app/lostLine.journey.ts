import { button, shown } from '../screen'
import { expect, test } from '../test'

test.use({ expectedErrors: /ERR_INTERNET_DISCONNECTED|ERR_FAILED/ })

test('pages, lists and pictures that got lost with the line come when it is back', async ({
  page,
  context,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/index')
  await expect(button(page, '我的日志')).toBeVisible()
  await context.setOffline(true)
  await button(page, '我的日志').tap()
  await expect(shown(page, '页面没有打开，请检查网络')).toBeVisible()
  await context.setOffline(false)
  await expect(button(page, '写日志')).toBeVisible()

  const album = page.getByRole('link', { name: '塔吊月检' })
  const photo = page.locator('.photos img').filter({ visible: true }).first()
  const hasCome = () => photo.evaluate((picture: HTMLImageElement) => picture.naturalWidth > 0)
  await page.route(/\/api\/|\/files\//, (route) => route.abort())
  await page.goto('/#/pages/project/snapshot/snapshot')
  await expect(page.getByText('网络请求错误！')).toBeVisible()
  await expect(album).toBeHidden()
  await page.unroute(/\/api\/|\/files\//)
  await context.setOffline(true)
  await context.setOffline(false)
  await expect(album).toBeVisible()

  await page.route(/resize/, (route) => route.abort())
  await album.click()
  await photo.waitFor()
  await page.waitForTimeout(500)
  expect(await hasCome()).toBe(false)
  await page.unroute(/resize/)
  await context.setOffline(true)
  await context.setOffline(false)
  await expect.poll(hasCome).toBe(true)
})
