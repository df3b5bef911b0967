/*
 * Follows files and folders of the shared drive: uploading, moving, deleting and restoring, rights
 * on a single folder, reuse in an application, refusals and changes that collide. The helpers act
 * on visible rows, so after a navigation they find those of the page now shown. The tests rely on
 * spaces and folders with fixed names, and the first creates its own space as the target of a
 * move. Where timing or failure matters, a request is intercepted and answered at a chosen moment.
 */
import type { Page } from '@playwright/test'
import { button, enterCompany, field, shown } from '../screen'
import { expect, test } from '../test'

const BOSS = '13800000001'
/** 方志远 belongs to no project department, so that his home is the company's. */
const ENGINEER = '13800000124'
const READER = '13800000007'
/**
 * The space, #, & and % have a meaning in addresses, so a name that isn't encoded on its way would
 * come out damaged.
 */
const NAME = '验收 #1 & 50%.txt'

const row = (page: Page, name: string) => page.locator('.folder', { hasText: name }).filter({ visible: true })
const open = (page: Page, name: string) => row(page, name).getByText(name).tap()
const menu = (page: Page, name: string) => row(page, name).getByRole('button', { name: '更多' }).tap()
const add = (page: Page) => button(page, '添加').tap()

async function openDrive(page: Page) {
  await page.goto('/')
  await shown(page, '公共资源').tap()
  await shown(page, '进入霁匣').tap()
}

async function createSpace(page: Page, name: string) {
  await button(page, '创建共享空间').tap()
  await field(page, '空间名称').fill(name)
  await button(page, '添加人员').tap()
  await page.getByRole('checkbox', { name: '许敏' }).tap()
  await button(page, '确定').tap()
  // Somebody who is added starts with the right to download, without a choice being made.
  await expect(shown(page, '仅下载')).toBeVisible()
  await button(page, '确定').tap()
}

async function upload(page: Page, name: string) {
  await add(page)
  // The wait must begin before the tap that opens the chooser, or the event is missed. The upload
  // itself may still be running when this function returns.
  const chooser = page.waitForEvent('filechooser')
  await button(page, '文件').tap()
  await (await chooser).setFiles({ name, mimeType: 'text/plain', buffer: Buffer.from('合格') })
}

test('a file is uploaded, moved into another space, deleted and brought back', async ({ page, signIn }) => {
  await signIn(page, ENGINEER)
  await openDrive(page)
  await createSpace(page, '资料归档')
  await open(page, '工程技术资料')
  await upload(page, NAME)
  // The content 合格 is two characters of three bytes each in UTF-8, hence 6 B.
  await expect(row(page, NAME)).toContainText('6 B 方志远 创建')

  await menu(page, NAME)
  await button(page, '移动').tap()
  await open(page, '资料归档')
  await add(page)
  await button(page, '新建文件夹').tap()
  await page.getByPlaceholder('请输入文件夹名称').fill('竣工验收')
  await button(page, '确定').tap()
  await open(page, '竣工验收')
  await button(page, '移动到此处').tap()
  // Past all pages on which the place was looked for.
  await expect(page.getByRole('heading', { name: '工程技术资料' }).filter({ visible: true })).toBeVisible()
  // No rows would also be true on a page without the list, so the heading is awaited first.
  await expect(row(page, NAME)).toHaveCount(0)

  await button(page, '返回').tap()
  await open(page, '资料归档')
  await open(page, '竣工验收')
  await menu(page, NAME)
  await button(page, '删除').tap()
  await button(page, '确定').tap()
  await expect(shown(page, '你还没有上传文件')).toBeVisible()

  await page.goto('/#/pages/recycle_bin/recycle_bin?type=2')
  await expect(row(page, NAME)).toContainText('剩余30天')
  await menu(page, NAME)
  await button(page, '还原').tap()
  await button(page, '确定').tap()
  await expect(row(page, NAME)).toHaveCount(0)
  // Leads back to the folder in which the file was deleted. The file must return there, not to the
  // space where it was uploaded.
  await page.goBack()
  await expect(row(page, NAME)).toBeVisible()
})

test('somebody who may download in a space edits in one folder of it', async ({
  page,
  otherPhone,
  signIn,
}) => {
  await signIn(page, BOSS)
  await page.goto('/#/pages/qvbank/index?from=index')
  await open(page, '工程技术资料')
  await menu(page, '竣工项目')
  await button(page, '权限管理').tap()
  await button(page, '添加人员').tap()
  await page.getByRole('checkbox', { name: '马超群' }).tap()
  await button(page, '确定').tap()
  await button(page, '仅下载').tap()
  await shown(page, '可编辑').tap()
  // The chosen right must show in the list of people after going back, without a reload or a
  // further confirmation.
  await button(page, '返回').tap()
  await expect(button(page, '可编辑')).toBeVisible()
  await button(page, '返回').tap()
  await expect(button(page, '重命名')).toBeVisible()

  await signIn(otherPhone, READER)
  await otherPhone.goto('/#/pages/qvbank/index?from=index')
  await open(otherPhone, '工程技术资料')
  await expect(row(otherPhone, '竣工项目')).toBeVisible()
  // The folder's row is awaited first, as a missing button means nothing while the page loads.
  // Nothing can be added in the space itself, yet the upload inside 竣工项目 works, because the right
  // on the folder goes further.
  await expect(button(otherPhone, '添加')).toHaveCount(0)
  await open(otherPhone, '竣工项目')
  await expect(shown(otherPhone, '你还没有上传文件')).toBeVisible()
  await upload(otherPhone, '移交清单.txt')
  await expect(row(otherPhone, '移交清单.txt')).toBeVisible()
})

test('files of a space are put into the folder of an application without being uploaded again', async ({
  page,
  signIn,
}) => {
  await signIn(page, BOSS)
  await enterCompany(page, '公共资源')
  await button(page, '投标资料').tap()
  const uploads: string[] = []
  // Records the addresses of PUT requests, which count as uploads here. It starts before the files
  // are chosen, and the list must still be empty at the end.
  page.on('request', (request) => request.method() === 'PUT' && uploads.push(request.url()))

  await add(page)
  await button(page, '霁匣').tap()
  await open(page, '工程技术资料')
  await open(page, '规范图集')
  for (const name of ['建筑防火要点.txt', '混凝土结构构造图集.png']) {
    await page.getByRole('checkbox', { name }).tap()
  }
  // The label counts the selection, so two ticked files give （2）.
  await button(page, '确定（2）').tap()
  await expect(row(page, '建筑防火要点.txt')).toContainText('24 KB 陈建华 创建')
  await expect(row(page, '混凝土结构构造图集.png')).toContainText('35.35 MB')
  expect(uploads).toEqual([])
})

test('a file that the service refuses stays in sight and can be tried again', async ({ page, signIn }) => {
  await signIn(page, BOSS)
  await page.goto('/#/pages/qvbank/index?from=index')
  await open(page, '工程技术资料')
  let isRefused = true
  await page.route('**/api/dish/add_dish*', (route) =>
    isRefused ? route.fulfill({ json: { code: 0, msg: '空间不足' } }) : route.continue(),
  )
  await upload(page, '晴雨表.txt')
  await expect(page.getByText('上传失败')).toBeVisible()
  await expect(shown(page, '上传成功')).toHaveCount(0)
  isRefused = false
  await button(page, '重试').tap()
  await expect(row(page, '晴雨表.txt')).toBeVisible()
})

test('who renames what a colleague has just renamed is told so, and has the last word with one more tap', async ({
  page,
  otherPhone,
  signIn,
}) => {
  const rename = async (phone: Page, name: string) => {
    await phone.getByRole('textbox').fill(name)
    await button(phone, '确定').tap()
  }
  // Both have the old name open for renaming before either confirms; otherwise there would be no
  // collision.
  for (const [phone, mobile] of [[page, BOSS] as const, [otherPhone, ENGINEER] as const]) {
    await signIn(phone, mobile)
    await phone.goto('/#/pages/qvbank/index?from=index')
    await open(phone, '工程技术资料')
    await menu(phone, '规范图集')
    await button(phone, '重命名').tap()
  }
  await rename(otherPhone, '规范与图集')
  await expect(row(otherPhone, '规范与图集')).toBeVisible()
  // The first confirmation brings the notice and leaves the typed name in the box. The same name
  // goes through on the next tap, now that the colleague's change has been shown.
  await rename(page, '图集')
  await expect(page.getByText('方志远已将此信息改为“规范与图集”')).toBeVisible()
  await expect(page.getByRole('textbox')).toHaveValue('图集')
  await button(page, '确定').tap()
  await expect(row(page, '图集')).toBeVisible()
})

test('who goes back while files are being moved stays where he went', async ({ page, signIn }) => {
  await signIn(page, BOSS)
  await page.goto('/#/pages/qvbank/index?from=index')
  await open(page, '工程技术资料')
  await menu(page, '规范图集')
  await button(page, '移动').tap()
  await open(page, '工程技术资料')
  await open(page, '竣工项目')
  const moved = page.waitForRequest('**/edit_dish*')
  // Holds the request until the page before is visible again, so the answer is bound to arrive
  // after the user has gone back.
  await page.route('**/edit_dish*', async (route) => {
    await expect(page.getByRole('heading', { name: '工程技术资料' }).filter({ visible: true })).toBeVisible()
    await route.continue()
  })
  await button(page, '移动到此处').tap()
  await moved
  await page.goBack()
  await expect(page.getByText('移动成功')).toBeVisible()
  // A finished move otherwise leaves the pages on which the place was chosen. As he went back
  // himself, he must still be on one of them.
  await expect(page).toHaveURL(/project_information_choose/)
})
