/*
 * Exercises the company's libraries of suppliers, materials and prices as the first account:
 * groups, the blacklist, the price history and sorting by drag. Tests reach a library through the
 * company side, or open the list of groups by its address. Where a test needs many groups or a
 * second sign-in, it calls the service directly with a token of its own and leaves the page's
 * session alone.
 */
import type { Page } from '@playwright/test'
import { button, enterCompany, field, shown } from '../screen'
import { signInUser } from '../session'
import { expect, test } from '../test'

const SUPPLIER = '四方五金经营部'

/**
 * Cards are links; the first visible one with the text is taken, as the same text may occur in
 * several.
 */
const card = (page: Page, text: string | RegExp) =>
  page.getByRole('link').filter({ hasText: text, visible: true }).first()

async function openLibrary(page: Page, name: string) {
  await enterCompany(page, '公共资源')
  await shown(page, name).tap()
}

async function openMenu(page: Page, entry: string) {
  await button(page, '更多').tap()
  await button(page, entry).tap()
}

test.beforeEach(({ page, signIn, service }) => signIn(page, service.accounts[0]!.mobile))

test('a supplier is put into a group, blacklisted, and no longer picked', async ({ page }) => {
  await openLibrary(page, '供应商库')
  await button(page, '全部分组').tap()
  await button(page, '分组管理').tap()
  await button(page, '创建管理').tap()
  // Confirmed without a name first, to see that one is demanded.
  await button(page, '确认').tap()
  await expect(shown(page, '请输入分组名称')).toBeVisible()
  await page.getByPlaceholder('请输入').filter({ visible: true }).fill('长期合作')
  await button(page, '确认').tap()
  await expect(shown(page, '长期合作')).toBeVisible()
  await button(page, '返回').tap()

  await card(page, SUPPLIER).tap()
  await openMenu(page, '编辑')
  await button(page, '设置分组').tap()
  await page.getByRole('checkbox', { name: '长期合作' }).tap()
  await button(page, '确认').tap()
  await button(page, '保存').last().tap()
  // The supplier was in 其他 before; the new group joins it and doesn't replace it.
  await expect(page.getByText('其他、长期合作').filter({ visible: true })).toBeVisible()
  await openMenu(page, '加入黑名单')
  await button(page, '确定').tap()
  await expect(shown(page, '黑名单')).toBeVisible()
  await button(page, '返回').tap()
  await page.getByRole('tab', { name: '长期合作 (1)' }).filter({ visible: true }).tap()
  // A list of one pattern also demands exactly one link. The pattern takes the badge before or
  // after the name, and its s flag lets it run across line breaks.
  await expect(page.getByRole('link').filter({ visible: true })).toHaveText([
    /四方五金经营部.*黑名单|黑名单.*四方五金经营部/s,
  ])

  await openLibrary(page, '物料单价')
  await button(page, '添加').tap()
  await field(page, '供应商').tap()
  // The page takes taps by now.
  await card(page, '普通').tap({ trial: true })
  // Greyed, but it says why.
  await card(page, SUPPLIER).tap({ force: true })
  await expect(shown(page, '该供应商已加入黑名单，无法引用')).toBeVisible()
})

test('a new price of a material shows in its history and at its supplier', async ({ page }) => {
  await openLibrary(page, '物料库')
  await page.getByPlaceholder('搜索').filter({ visible: true }).fill('安全网')
  await card(page, '安全网').tap()
  await button(page, '历史单价').tap()
  await expect(shown(page, '历史价格（1）')).toBeVisible()
  await button(page, '添加').tap()
  await field(page, '供应商').tap()
  await card(page, '惠民劳保用品商行').tap()
  await field(page, '单价').first().fill('1234.5')
  await button(page, '保存').last().tap()

  // Was 1 before the save, so the new price is added and the old one kept.
  await expect(shown(page, '历史价格（2）')).toBeVisible()
  await expect(shown(page, '¥1,234.50元/张')).toBeVisible()
  await button(page, '添加备注').tap()
  await page.getByPlaceholder('请输入备注内容').fill('含上门安装')
  await button(page, '确定').tap()
  await expect(shown(page, '备注：含上门安装')).toBeVisible()
  await button(page, '惠民劳保用品商行').tap()
  await page.getByRole('button', { name: '供应价格' }).filter({ visible: true }).tap()
  // The same 1234.5 is written without separator or padding here, while the history shows
  // 1,234.50.
  await expect(shown(page, '¥1234.5元/张')).toBeVisible()
})

test('the prices of a supplier are there while the user works in another company on another phone', async ({
  page,
  service,
}) => {
  await openLibrary(page, '供应商库')
  // A sign-in of its own plays the other phone.
  const { token } = await signInUser(service.url, service.accounts[0]!.mobile, service.password)
  // Posts form fields with the token in the address and returns the parsed answer; the type names
  // only the field used below.
  const ask = async (path: string, values: Record<string, string>) => {
    const body = new URLSearchParams(values)
    const response = await fetch(`${service.url}/api/${path}?token=${token}`, { method: 'POST', body })
    return (await response.json()) as { data: { company_id: number } }
  }
  const { data } = await ask('company/createCompany', { name: '海棠建设' })
  // Project 0 is the company side. From here on the service records the user in the new company,
  // while the page still shows the library of the old one.
  await ask('user/recordCompanyProject', { company_id: String(data.company_id), project_id: '0' })

  await card(page, '惠民劳保用品商行').tap()
  // The digit in the name makes the tap wait until the number of prices is there.
  await page
    .getByRole('button', { name: /供应价格.*\d/ })
    .filter({ visible: true })
    .tap()
  await expect(page.getByText('¥').filter({ visible: true }).first()).toBeVisible()
})

test('a group is dragged to the top of a list that is longer than the screen', async ({ page, service }) => {
  const { token, record_cid } = await signInUser(service.url, service.accounts[0]!.mobile, service.password)
  // One after the other, so that the groups are created in order and the 24th comes last.
  for (let number = 1; number <= 24; number++) {
    await fetch(`${service.url}/api/supplier/add_group?token=${token}&source=app`, {
      method: 'POST',
      body: new URLSearchParams({ company_id: String(record_cid), group_name: `第${number}组` }),
    })
  }
  await page.goto('/#/pages/enterprise/supplier/groupList')
  // The row being dragged is drawn with a fixed position; leaving it out keeps only the rows of
  // the list itself.
  const groups = page.locator('.group:not([style*=fixed]) > span')
  const handle = button(page, '移动第24组')
  await handle.scrollIntoViewIfNeeded()
  const { x, y } = (await handle.boundingBox())!
  await page.mouse.move(x + 10, y + 10)
  await page.mouse.down()
  // The drag must have begun before the pointer moves on. More than one handle may match by then,
  // hence the first.
  await expect(handle.first()).toHaveClass(/held/)
  await page.mouse.move(x + 10, 300)
  // A finger never holds quite still.
  await expect(async () => {
    // Switching between y 80 and 81 keeps pointer events coming at the upper edge, where the list
    // scrolls. Rounds of 20 moves repeat without a pause until the first group is in view.
    for (let move = 0; move < 20; move++) await page.mouse.move(x + 10, 80 + (move % 2))
    await expect(groups.first()).toBeInViewport({ timeout: 1 })
  }).toPass({ intervals: [0] })
  // Checked before the release, when the list already shows the new order; the check after the
  // reload proves that it was stored.
  await expect(groups.first()).toHaveText('第24组')
  await page.mouse.up()
  await page.reload()
  await expect(groups.first()).toHaveText('第24组')
})

test('a group that a colleague has deleted goes once it is touched', async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  await signIn(otherPhone, service.accounts[0]!.mobile)
  for (const phone of [page, otherPhone]) {
    await phone.goto('/#/pages/enterprise/supplier/groupList')
    // Both phones have the list open before anything changes.
    await button(phone, '创建管理').waitFor()
  }
  await button(page, '创建管理').tap()
  await page.getByPlaceholder('请输入').filter({ visible: true }).fill('临时合作')
  await button(page, '确认').tap()
  await otherPhone.reload()
  // The page deletes the group first. The second phone still shows it, and its own deletion of
  // what is already gone has to clear the row too.
  for (const phone of [page, otherPhone]) {
    await button(phone, '删除临时合作').tap()
    await button(phone, '确认').tap()
    await expect(shown(phone, '临时合作')).toBeHidden()
  }
})
