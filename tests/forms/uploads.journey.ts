/*
 * Checks how files get into a form: from the album, as files or through the camera that marks
 * photos, and from there to the store. pick goes through the sheet of sources and answers the
 * browser's file chooser, so no real camera is needed. Routes on the upload addresses hold back,
 * refuse or drop requests to make each state of an upload visible. A 预览 button is taken as the
 * sign that a file has arrived.
 */
import type { FileChooser, Page } from '@playwright/test'
import { utimes, writeFile } from 'node:fs/promises'
import { photo } from '../photos'
import { expect, test } from '../test'

async function pick(page: Page, source: string, files: ReturnType<typeof photo>[]) {
  await page.getByRole('button', { name: '点击上传' }).tap()
  const chooser = page.waitForEvent('filechooser')
  // Names match by part unless exact is set, and '文件' is also a part of '微信文件'.
  await page.getByRole('button', { name: source, exact: true }).tap()
  await (await chooser).setFiles(files)
}
const pickPhotos = (page: Page, ...names: string[]) => pick(page, '相册', names.map(photo))

// The browser logs this for uploads that a route refuses or drops, so it must not fail the tests.
test.use({ expectedErrors: /Failed to load resource/ })

test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto(`/#/pages/form/index?title=${encodeURIComponent('施工合同')}`)
})

test('photos go up three at a time; a cancelled one is never sent, a failed one can be tried again', async ({
  page,
}) => {
  // A set, because 2.png is sent a second time after 重试.
  const sent = new Set<string>()
  let isRefused = true
  let release = () => {}
  // Every upload waits for this promise, so the three that have begun stay in progress until the
  // test has looked at them and cancelled one.
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/files/**/*.png?*', async (route) => {
    const [name] = /\d\.png/.exec(route.request().url())!
    sent.add(name)
    await released
    return name === '2.png' && isRefused ? route.fulfill({ status: 400 }) : route.continue()
  })

  await pickPhotos(page, '1.png', '2.png', '3.png', '4.png', '5.png')
  await expect(page.getByText('正在上传')).toHaveCount(3)
  await expect(page.getByText('等待中')).toHaveCount(2)
  // The last 取消 belongs to 5.png, which is still waiting for a place. It must not show up among
  // the names sent.
  await page.getByRole('button', { name: '取消' }).last().tap()
  release()
  // Of five files one was cancelled and one refused, which leaves 1.png, 3.png and 4.png.
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(3)
  await expect(page.getByText('5.png')).toBeHidden()
  await expect(page.locator('.file', { hasText: '2.png' })).toContainText('上传失败')
  // Three start at once, in no order of their own.
  expect([...sent].sort()).toEqual(['1.png', '2.png', '3.png', '4.png'])

  isRefused = false
  await page.getByRole('button', { name: '重试' }).tap()
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(4)
  // 2.png arrived last but keeps its place, so the list follows the order of picking and not that
  // of completion.
  expect(await page.locator('.file .name').allTextContents()).toEqual(['1.png', '2.png', '3.png', '4.png'])
})

test('a photo that the phone cannot read is not stored, and the sheet greys what a browser lacks', async ({
  page,
}) => {
  // Keeps the name and type of a photo but not its content, so the picture can't be decoded.
  await pick(page, '相册', [{ ...photo('1.png'), buffer: Buffer.from('cut off') }])
  await expect(page.getByText('无法读取照片')).toBeVisible()
  await expect(page.locator('.file')).toContainText('上传失败')
  await page.getByRole('button', { name: '点击上传' }).tap()
  await expect(page.getByRole('button', { name: '微信文件' })).toBeDisabled()
})

test('a lost connection only delays an upload', async ({ page }) => {
  let attempts = 0
  // Only the first attempt is dropped. Nobody taps 重试 in this test, so the app has to try again by
  // itself.
  await page.route('**/files/**', (route) => (++attempts === 1 ? route.abort() : route.continue()))
  await pickPhotos(page, '验收-东侧.png')
  await expect(page.getByRole('button', { name: '预览' })).toBeVisible()
  await expect(page.getByText('验收-东侧.png')).toBeVisible()
})

test('photos go up at the size of a record, long ones readable, and files as they are', async ({ page }) => {
  // An SVG without content still has an exact size, which gives huge pictures at the cost of a few
  // bytes.
  const drawing = (width: number, height: number) => ({
    name: '立面.svg',
    mimeType: 'image/svg+xml',
    buffer: Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" />`),
  })
  await pick(page, '相册', [drawing(6000, 4500), drawing(1080, 20_000)])
  await pick(page, '文件', [drawing(6000, 4500)])
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(3)
  const widths = await page
    .locator('.file img')
    .evaluateAll((images) => images.map((image) => (image as HTMLImageElement).naturalWidth))
  // The album pictures come to about 6.75 million pixels each with their proportions kept: 3000 ×
  // 2250, and roughly 603 × 11180 for the long one. A limit of 3000 on the longer side would leave
  // the long one just 162 wide. The one picked as a file keeps its 6000.
  expect(widths).toEqual([3000, 603, 6000])
})

test('with a mouse, a double click opens one chooser, and a picture is enlarged in a tab of its own', async ({
  page,
}) => {
  await page.getByRole('button', { name: '点击上传' }).click()
  const choosers: FileChooser[] = []
  // Collects choosers instead of waiting for one, so that a second chooser would be noticed. The
  // count is checked again at the end, when a late one would have come.
  page.on('filechooser', (chooser) => choosers.push(chooser))
  await page.getByRole('button', { name: '文件', exact: true }).dblclick()
  await expect.poll(() => choosers.length).toBe(1)
  await choosers[0]!.setFiles(photo('立面.png'))
  await page.getByRole('button', { name: '预览' }).click()

  const viewer = page.locator('.van-image-preview')
  const tab = page.waitForEvent('popup')
  await viewer.getByRole('img').click()
  await tab
  // A point near the corner, beside the picture, where a click closes the viewer instead of
  // opening another tab.
  await viewer.click({ position: { x: 20, y: 60 } })
  await expect(viewer).toBeHidden()
  expect(choosers).toHaveLength(1)
})

test('the camera marks one photo after the other', async ({ page }) => {
  await pick(page, '水印相机', [photo('a.png')])
  await expect(page.getByRole('button', { name: '完成（1）' })).toBeEnabled()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '再拍一张' }).tap()
  await (await chooser).setFiles(photo('b.png'))
  await page.getByRole('button', { name: '完成（2）' }).tap()
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(2)
})

test('an older photo is marked with its own time, unless that is unknown', async ({ page }, test) => {
  // As an iPhone names what it hands over.
  const file = test.outputPath('image.png')
  // The photo has to lie on disk here, because its time of change is what tells when it was taken.
  await writeFile(file, photo('').buffer)
  await page.getByRole('button', { name: '点击上传' }).tap()
  // The first time must appear as it is. The second, one day after the start of 1970, counts as
  // unknown, so the current year is expected in its place.
  for (const [taken, button, shown] of [
    ['2025-03-04T05:06:07+08:00', '水印相机', '2025-03-04 05:06:07'],
    ['1970-01-02T00:00:00Z', '再拍一张', new RegExp(`^${new Date().getFullYear()}`)],
  ] as const) {
    await utimes(file, new Date(taken), new Date(taken))
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: button, exact: true }).tap()
    await (await chooser).setFiles(file)
    await page.getByRole('button', { name: '修改水印' }).tap()
    await expect(page.getByLabel('拍摄时间')).toHaveAttribute('placeholder', shown)
    // Returns from the form of the mark to the camera, where the next round finds 再拍一张.
    await page.goBack()
  }
})

test('a marked photo is stored while the next one is taken, and the way back asks for that one', async ({
  page,
}) => {
  await pick(page, '水印相机', [photo('a.png')])
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '再拍一张' }).tap()
  await (await chooser).setFiles(photo('b.png'))
  // Just one of two photos is stored at this point: taking b.png has confirmed a.png, while b.png
  // itself still awaits a decision.
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(1)
  await page.goBack()
  await page.getByRole('button', { name: '保留', exact: true }).tap()
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(2)
})

test('a photo that is not on the screen yet is kept when the next one is taken', async ({ page }) => {
  // Runs every onload handler that the app sets on an image half a second late. The next photo is
  // thus taken while the one before is still being loaded for display.
  await page.evaluate(() =>
    Object.defineProperty(HTMLImageElement.prototype, 'onload', {
      set(this: HTMLImageElement, show: () => void) {
        this.addEventListener('load', () => setTimeout(show, 500))
      },
    }),
  )
  await pick(page, '水印相机', [photo('a.png')])
  for (const name of ['b.png', 'c.png']) {
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '再拍一张' }).tap()
    await (await chooser).setFiles(photo(name))
  }
  await page.getByRole('button', { name: '完成（3）' }).tap()
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(3)
})

test('a marked photo outlasts a reload of the app while the camera is open for the next one', async ({
  page,
}) => {
  page.on('dialog', (question) => question.accept())
  await pick(page, '水印相机', [photo('a.png')])
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '再拍一张' }).tap()
  // The chooser gets no file, which stands for a camera that is still open when the app is
  // reloaded.
  await chooser
  // The first photo has to be stored before the reload, or the test would check an upload that was
  // cut off.
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(1)
  await page.reload()
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(1)
})

test('leaving the page ends its uploads', async ({ page }) => {
  let sent = 0
  await page.route('**/files/**', (route) => {
    sent++
    // Every attempt fails, so the uploads keep trying and would go on counting if leaving the page
    // didn't end them.
    return route.abort()
  })
  await pickPhotos(page, '1.png', '2.png', '3.png', '4.png')
  await expect(page.getByText('正在上传')).toHaveCount(3)
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(page.getByText('取消上传')).toBeVisible()
  const before = sent
  // Long enough for a further attempt to show, were one still planned.
  await page.waitForTimeout(1500)
  expect(sent).toBe(before)
})

test('the way back closes what covers the form, and nothing typed is lost', async ({ page }) => {
  const name = page.getByPlaceholder('请输入').first()
  await name.fill('滨江二期')
  await page.getByRole('button', { name: '点击上传' }).tap()
  await expect(page.getByText('水印相机')).toBeVisible()
  // The open sheet must use up this step back. The typed name shows that the form below was
  // neither left nor drawn anew.
  await page.goBack()
  await expect(page.getByText('水印相机')).toBeHidden()
  await expect(name).toHaveValue('滨江二期')
})
