/*
 * Takes the line away at different moments and checks that the app recovers without a restart,
 * keeps working with what it has loaded, and sends nothing that the user has given up. Being
 * offline is played in two ways: the whole context is cut off, or chosen requests are aborted
 * while the rest still load. Since lifting the abort tells the page nothing, a short switch to
 * offline and back follows.
 */
import { photo } from '../photos'
import { button, enterProject, field, shown } from '../screen'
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
  // The code of this page has not been loaded yet, so it is the page itself that fails to open and
  // not its data.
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
  // The browser announces a returned line only after it was gone. This switch is what makes the
  // app ask again.
  await context.setOffline(true)
  await context.setOffline(false)
  await expect(album).toBeVisible()

  // Only the reduced pictures fail, so the album opens and its photos stay empty.
  await page.route(/resize/, (route) => route.abort())
  await album.click()
  await photo.waitFor()
  // Time for a picture to load if it could; without the pause the check would also hold for one
  // merely slow.
  await page.waitForTimeout(500)
  expect(await hasCome()).toBe(false)
  await page.unroute(/resize/)
  await context.setOffline(true)
  await context.setOffline(false)
  await expect.poll(hasCome).toBe(true)
})

test('a form that got lost with the line comes when it is back', async ({
  page,
  context,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  for (const [address, heading] of [
    ['form/index?title=施工合同', '其他信息'],
    ['project/settlement/project_overview/index', '参建单位'],
  ] as const) {
    // The app itself still loads and only its data is refused, for a form and for an overview in
    // turn.
    await page.route(/\/api\//, (route) => route.abort())
    await page.goto(`/#/pages/${address}`)
    await expect(page.getByText('网络请求错误！')).toBeVisible()
    await expect(shown(page, heading)).toBeHidden()
    await page.unroute(/\/api\//)
    await context.setOffline(true)
    await context.setOffline(false)
    await expect(shown(page, heading)).toBeVisible()
  }
})

test('a sign-in asks for the consent also without a line', async ({ page, context }) => {
  await page.goto('/#/pages/login/login')
  await page.getByPlaceholder('请输入你的手机号').fill('13800000003')
  await page.getByPlaceholder('请输入密码').fill('secret')
  // Cut off only after the page has loaded: the question has to come from what is already there.
  await context.setOffline(true)
  await button(page, '登录').tap()
  await expect(page.getByText('请阅读并同意')).toBeVisible()
})

test('photos get their mark also in a basement', async ({ page, context, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  // Listens before the project is entered, as the code of the camera is loaded in advance there.
  const camera = page.waitForResponse(/WaterMarkCamera.+js/)
  await enterProject(page, '滨江花园项目部')
  // The file has to be complete before the line goes, or the camera could not open.
  await (await camera).finished()
  await context.setOffline(true)
  const chooser = page.waitForEvent('filechooser')
  await button(page, '水印相机').tap()
  await (await chooser).setFiles(photo('1.png'))
  await expect(page.getByRole('dialog', { name: '水印相机' })).toBeVisible()
})

test('a page that did not come can be asked for again without losing the app', async ({
  page,
  signIn,
  service,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/')
  await page.route('**', (route) => route.abort())
  // Changing the hash opens another page without loading the document again, so the app stays
  // alive while every request fails.
  await page.evaluate(() => (location.hash = '#/pages/aboutTovrel/aboutTovrel'))
  // This try fails too and must end in a message. Loading the document anew would end in the
  // browser's error page, and the second try would find no button.
  await button(page, '重新打开').tap()
  await expect(page.getByText('没有打开，请检查网络后重试')).toBeVisible()
  await page.unroute('**')
  await button(page, '重新打开').tap()
  await expect(page.getByText('软件介绍')).toBeVisible()
})

test('whoever goes back is not held up by what the page he has left still waits for', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/')
  // Requests are not answered but collected, in the order they were made, so that the test can
  // answer each one when it likes.
  const answers: (() => Promise<void>)[] = []
  await page.route('**/searchCompany?*', (route) =>
    answers.push(() => route.fulfill({ json: { code: 1, data: {} } })),
  )
  const isCovered = () => page.locator('.van-toast--loading').isVisible()
  async function search() {
    await page.evaluate(() => (location.hash = '#/pages/administrator/JoinEnterprise/JoinEnterprise'))
    await page.getByLabel('企业ID').fill('12345')
    await page.getByLabel('超管账号').fill('13800000001')
    await button(page, '查找').tap()
    // The covering message is awaited, so the request is under way before anything else happens.
    await expect.poll(isCovered).toBe(true)
  }
  await search()
  await page.goBack()
  await expect.poll(isCovered).toBe(false)
  await search()
  // This is the answer to the search that was left. It must not lift the cover of the second
  // search, which still waits for its own.
  await answers[0]!()
  await page.waitForTimeout(300)
  expect(await isCovered()).toBe(true)
  await answers[1]!()
  await expect.poll(isCovered).toBe(false)
})

test('whoever does not wait for a task to begin is asked, and then it is not sent', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await enterProject(page, '滨江花园项目部')
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/auth/getProjectMemberList?*', async (route) => {
    await answered
    await route.continue()
  })
  const user = await page.evaluate(() => {
    const { vuex_info } = JSON.parse(localStorage.getItem('vuex_store')!) as {
      vuex_info: { user_id: number }
    }
    return vuex_info.user_id
  })
  const sent: string[] = []
  page.on('request', (request) => sent.push(request.url()))
  await page.goto(`/#/pages/task/project/task_form/index?user_id=${user}`)
  await field(page, '任务名称').fill('复测梁底标高')
  // The list of members is held, so saving cannot finish yet and waits for it.
  await button(page, '保存').tap()
  await page.goBack()
  await button(page, '离开').tap()
  await expect(field(page, '任务名称')).toHaveCount(0)
  answer()
  await page.waitForResponse('**/auth/getProjectMemberList?*')
  // Once the list has come, a save that was still waiting would go out. The pause gives it time,
  // so that an empty result means it was dropped.
  await page.waitForTimeout(300)
  expect(sent.filter((url) => url.includes('/task/add'))).toEqual([])
})
