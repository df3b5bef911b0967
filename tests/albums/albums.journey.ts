/*
 * Works with photo albums from the page of a project: uploading, attaching to a log, saving to the
 * phone, picking from the drive and editing by two people. Each test starts on the list of albums,
 * signed in as the same user. Uploads and pictures are held or refused at the network, so that a
 * test decides when they go on, and results are checked on the page, in part after a reload.
 */
import { pickFromPhone } from '../photos'
import { button, comeBackToApp, field, shown } from '../screen'
import { expect, test } from '../test'

// Refused uploads and pictures are reported by the browser as errors, which these tests bring
// about on purpose.
test.use({ expectedErrors: /Failed to load resource/ })

const names = ['1.png', '2.png', '3.png', '4.png', '5.png']

test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/index')
  await button(page, '随手拍').tap()
})

test('of five photos the second fails and is tried again; none is lost or there twice', async ({ page }) => {
  await button(page, '添加').tap()
  await field(page, '相册名称').fill('屋面防水')
  await button(page, '保存').tap()
  await expect(page.getByRole('heading', { name: '随手拍详情' })).toBeVisible()

  let isRefused = true
  let release = () => {}
  // Holds every upload until `release` is called. Without it the photos could be through before
  // the page is left.
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/files/**/*.png?*', async (route) => {
    await released
    const isSecond = route.request().url().includes('2.png')
    // Only '2.png' is refused, and only while `isRefused` is set; the flag is read at each
    // request, so the later try goes through.
    return isSecond && isRefused ? route.fulfill({ status: 400 }) : route.continue()
  })
  await button(page, '添加').tap()
  await pickFromPhone(page, ...names)
  // With all uploads held, two of five wait: three are on their way at a time.
  await expect(page.getByText('等待中')).toHaveCount(2)
  // The page is left while uploads are under way, and they have to be found again from the list.
  await page.goBack()
  await button(page, '继续上传').tap()
  release()
  const failed = page.getByRole('button', { name: '上传失败' })
  await expect(failed).toBeVisible()
  // Four have arrived although the second failed, so one failure does not stop those behind it.
  await expect(shown(page, '照片 4')).toBeVisible()

  isRefused = false
  await failed.tap()
  await expect(shown(page, '照片 5')).toBeVisible()

  // Nothing is on its way any more: what others have added meanwhile shows.
  const readAgain = page.waitForRequest(/snapshot\/info/)
  await comeBackToApp(page)
  await readAgain
  await page.reload()
  // Read from the service after the reload: a photo sent twice would make six, a lost one four.
  await expect(page.getByRole('button', { name: /^图片/ })).toHaveCount(5)
})

test('photos of an album are attached to a log, each once', async ({ page }) => {
  await page.goto('/#/pages/project/myLog/creatLog')
  // The second round picks photo 1 again together with 2. The log then holds two and not three, so
  // the expected count is the length of the round: 1, then 2.
  for (const photos of [[1], [1, 2]]) {
    await button(page, '点击上传').tap()
    await button(page, '随手拍·相册').tap()
    await page.getByRole('link', { name: '塔吊月检' }).filter({ visible: true }).tap()
    // The message is short, and may be gone once the tap is over.
    await Promise.all([page.getByText('请先选择照片').waitFor(), button(page, '确定').tap()])
    for (const place of photos) await page.getByRole('checkbox', { name: `选择图片 ${place}` }).tap()
    await button(page, '确定').tap()
    await expect(shown(page, '随手拍：塔吊月检')).toHaveCount(photos.length)
  }
})

test('chosen photos are saved to the phone', async ({ page }) => {
  await page.getByRole('link', { name: '临边防护整改前后' }).tap()
  await button(page, '下载').tap()
  await button(page, '批量下载').tap()
  await expect(page.getByText('请选择要下载的图片')).toBeVisible()
  await button(page, '全选').tap()
  await button(page, '批量下载').tap()
  await expect(page.getByText('成功: 2张，失败: 0张')).toBeVisible()
})

test('pictures of the drive join an album', async ({ page }) => {
  await page.getByRole('link', { name: '临边防护整改前后' }).tap()
  await expect(shown(page, '照片 2')).toBeVisible()
  await button(page, '添加').tap()
  await button(page, '霁匣').tap()
  await shown(page, '现场照片').tap()
  await page.getByRole('checkbox', { name: '3号楼封顶.png' }).tap()
  await page.getByRole('button', { name: '确定（1）' }).tap()
  await expect(shown(page, '照片 3')).toBeVisible()
})

test('pictures of a page that was left hold up no other, and go on when one comes back', async ({ page }) => {
  const tiles = page.locator('article img')
  // A picture has no natural width until it has loaded. For an empty list this is true as well, so
  // the first tile is awaited before it is asked.
  const areDrawn = () =>
    tiles.evaluateAll((all: HTMLImageElement[]) => all.every((tile) => tile.naturalWidth))
  const waiting = new Set<string>()
  page.on('requestfailed', (request) => waiting.delete(request.url()))
  // Neither answers nor passes on the request, so it stays open until the page gives it up; that
  // shows as a failed request and takes it out of the set.
  await page.route('**/files/**', (route) => void waiting.add(route.request().url()))
  await page.reload()
  await expect.poll(() => waiting.size).toBeGreaterThan(3)

  await page.goto('/#/pages/project/myLog/creatLog')
  // Leaving the page must cancel what it still waits for, or those requests would take up the
  // connections of the next page.
  await expect.poll(() => waiting.size).toBe(0)
  await page.unroute('**/files/**')
  await page.goBack()
  await expect(tiles.first()).toBeVisible()
  await expect.poll(areDrawn).toBe(true)
})

test('two people edit one album: nothing of the first is lost, and new photos do not go unseen', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(otherPhone, service.accounts[2]!.mobile)
  await otherPhone.goto('/#/pages/project/snapshot/snapshot')
  // Both phones open the form before either saves, so each starts from the same state of the
  // album.
  for (const phone of [page, otherPhone]) {
    await phone.getByRole('link', { name: '塔吊月检' }).tap()
    await button(phone, '更多').tap()
    await button(phone, '编辑').tap()
  }
  await field(otherPhone, '相册名称').fill('塔吊月检 1 月')
  await button(otherPhone, '保存').tap()
  await expect(otherPhone.getByRole('heading', { name: '塔吊月检 1 月' })).toBeVisible()

  await field(page, '描述').fill('含附墙')
  await button(page, '保存').tap()
  // The first save is held back because the album has changed. The form takes over the other's
  // name, which was not touched here, and keeps the description typed here; the second save then
  // goes through.
  await expect(page.getByText('周志强已修改过此内容')).toBeVisible()
  await expect(field(page, '相册名称')).toHaveValue('塔吊月检 1 月')
  await expect(field(page, '描述')).toHaveValue('含附墙')
  await button(page, '保存').tap()
  await expect(page.getByText('描述：含附墙')).toBeVisible()

  // This form is opened before the photo is added, so its knowledge of the album is out of date
  // when it deletes.
  await button(otherPhone, '更多').tap()
  await button(otherPhone, '编辑').tap()
  await expect(field(otherPhone, '描述')).toHaveValue('含附墙')
  await button(page, '添加').tap()
  await pickFromPhone(page, '附墙.png')
  await expect(page.getByText('添加成功')).toBeVisible()
  await button(otherPhone, '删除').tap()
  await expect(otherPhone.getByText('马超群已修改过此内容')).toBeVisible()
  // Only the second tap deletes, once the message has told of the change.
  await button(otherPhone, '删除').tap()
  await expect(otherPhone.getByRole('link', { name: '塔吊月检' })).toBeHidden()
})

test('a phone is turned to see a photo larger', async ({ page }) => {
  await page.getByRole('link', { name: '塔吊月检' }).tap()
  await page.getByRole('button', { name: /^图片/ }).first().tap()
  const photo = page.locator('.van-image-preview img').first()
  await expect(photo).toBeVisible()
  // Width and height change places, as when a phone is turned, and the photo must then fill the
  // full height of 390.
  await page.setViewportSize({ width: 844, height: 390 })
  await expect.poll(async () => (await photo.boundingBox())!.height).toBe(390)
})
