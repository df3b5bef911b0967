import type { Page } from '@playwright/test'
import { button, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

const [LEADER, CLERK] = ['13800000003', '13800000006']

const row = (page: Page, name: string) =>
  page.getByRole('listitem').filter({ hasText: name, visible: true }).first()

test('a right is given to whom the window shows, whoever is open in the next one', async ({
  page,
  context,
  signIn,
}) => {
  const openRights = async (window: Page, name: string) => {
    await window.goto('/#/pages/manage/project/index')
    await button(window, '成员使用权限').tap()
    await row(window, name).getByRole('button', { name: '查看权限' }).tap()
    await window.getByRole('button', { name: /^签证与变更/ }).tap()
  }
  const right = (window: Page) =>
    window.locator('.collapse-row').filter({ hasText: '联系单', visible: true }).getByRole('button')

  await signIn(page, LEADER)
  await openRights(page, '马超群')
  const other = await context.newPage()
  await openRights(other, '许敏')
  const hers = await right(other).textContent()

  await right(page).tap()
  await page.getByRole('checkbox', { name: '查看' }).tap()
  await button(page, '保存').tap()
  await expect(right(page)).toHaveText('查看')
  await other.reload()
  await other.getByRole('button', { name: /^签证与变更/ }).tap()
  await expect(right(other)).toHaveText(hers!)
})

/** The first one in the group that is open. */
const openContact = (phone: Page) =>
  phone
    .getByRole('dialog', { name: '设计院' })
    .getByRole('listitem')
    .first()
    .getByRole('button')
    .first()
    .tap()

test('two people change the same contact, and both changes stay', async ({ page, otherPhone, signIn }) => {
  const openForm = async (phone: Page, mobile: string) => {
    await signIn(phone, mobile)
    await enterProject(phone, '滨江花园项目部')
    await phone.goto('/#/pages/project/projectTeam/external_contact/index')
    await row(phone, '设计院').getByRole('button').first().tap()
    await openContact(phone)
    await button(phone, '编辑').last().tap()
    await expect(field(phone, '姓名')).not.toHaveValue('')
  }
  await openForm(page, LEADER)
  await openForm(otherPhone, CLERK)
  await field(page, '电话').fill('13911110000')
  await button(page, '保存').tap()
  await expect(field(page, '姓名')).toBeHidden()

  await field(otherPhone, '岗位').fill('驻场代表')
  await button(otherPhone, '保存').tap()
  await expect(shown(otherPhone, '周志强已修改过此内容，请核对最新内容后再操作')).toBeVisible()
  await expect(field(otherPhone, '电话')).toHaveValue('13911110000')
  await expect(field(otherPhone, '岗位')).toHaveValue('驻场代表')
  await button(otherPhone, '保存').tap()
  await expect(field(otherPhone, '姓名')).toBeHidden()
  // The sheet below shows what has been saved.
  await openContact(otherPhone)
  await expect(shown(otherPhone, '驻场代表')).toBeVisible()
  await expect(shown(otherPhone, '13911110000')).toBeVisible()
})
