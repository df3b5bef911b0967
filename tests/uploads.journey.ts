/*
 * Uploads photos from a record form while page.route holds back, refuses or breaks off the
 * requests to /files/. That makes the states in between last long enough to be checked. The last
 * journey leaves the network alone and tests the way back.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './test'

const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg=='
const photo = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(dot, 'base64') })

async function pickPhotos(page: Page, ...names: string[]) {
  await page.getByRole('button', { name: '点击上传' }).tap()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '相册', exact: true }).tap()
  await (await chooser).setFiles(names.map(photo))
}

// The browser logs this for a refused or broken request, and the context fixture would fail the
// test for it.
test.use({ expectedErrors: /Failed to load resource/ })

test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto(`/#/pages/form/index?title=${encodeURIComponent('施工合同')}`)
})

test('photos go up three at a time; a cancelled one is never sent, a failed one says so', async ({
  page,
}) => {
  let sent = 0
  // Replaced at once, as a promise runs its function immediately; calling it lets all held
  // requests go on.
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/files/**', async (route) => {
    if (route.request().method() !== 'PUT') return route.continue()
    // Counted before the wait, so the number follows the order of arrival.
    const isSecond = ++sent === 2
    await released
    return isSecond ? route.fulfill({ status: 400 }) : route.continue()
  })

  await pickPhotos(page, '1.png', '2.png', '3.png', '4.png', '5.png')
  await expect(page.getByText('正在上传')).toHaveCount(3)
  await expect(page.getByText('等待中')).toHaveCount(2)
  // The last one is 5.png, which is still waiting. Of the four that are sent, the second is
  // refused, which leaves three previews.
  await page.getByRole('button', { name: '取消' }).last().tap()
  release()
  await expect(page.getByRole('button', { name: '预览' })).toHaveCount(3)
  await expect(page.getByText('5.png')).toBeHidden()
  await expect(page.locator('.file', { hasText: '2.png' })).toContainText('上传失败')
  expect(sent).toBe(4)
})

test('a lost connection only delays an upload', async ({ page }) => {
  let attempts = 0
  // Only the first request breaks off, so a preview appears only if the app tries again by itself.
  await page.route('**/files/**', (route) => (++attempts === 1 ? route.abort() : route.continue()))
  await pickPhotos(page, '验收-东侧.png')
  await expect(page.getByRole('button', { name: '预览' })).toBeVisible()
  await expect(page.getByText('验收-东侧.png')).toBeVisible()
})

test('the way back closes what covers the form, and nothing typed is lost', async ({ page }) => {
  const name = page.getByPlaceholder('请输入').first()
  await name.fill('滨江二期')
  await page.getByRole('button', { name: '点击上传' }).tap()
  await expect(page.getByText('水印相机')).toBeVisible()
  // Must close the sheet and stay on the form.
  await page.goBack()
  await expect(page.getByText('水印相机')).toBeHidden()
  await expect(name).toHaveValue('滨江二期')
})
