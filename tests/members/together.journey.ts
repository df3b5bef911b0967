/*
 * Checks that changes don't get mixed up when two windows or two people work on the same members,
 * rights or contacts. In the tests with two people both open the form first and save one after the
 * other; the later one is told of the earlier change, sees it, and can then save again. openRights
 * gives back the button that shows the current right, and the tests read it after each save.
 */
import type { Page } from '@playwright/test'
import { button, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

/**
 * These accounts are chosen by number; the first is the one named in the notices that the second
 * gets to see.
 */
const [LEADER, CLERK] = ['13800000003', '13800000006']

const row = (page: Page, name: string) =>
  page.getByRole('listitem').filter({ hasText: name, visible: true }).first()

/** The way from the project department's management to what a member may do with 联系单. */
async function openRights(phone: Page, name: string) {
  // The button returned is a locator, looked up at each use. It survives a reload, provided the
  // group of rights is unfolded again.
  await phone.goto('/#/pages/manage/project/index')
  await button(phone, '成员使用权限').tap()
  await row(phone, name).getByRole('button', { name: '查看权限' }).tap()
  await phone.getByRole('button', { name: /^签证与变更/ }).tap()
  return phone.locator('.collapse-row').filter({ hasText: '联系单', visible: true }).getByRole('button')
}

async function allow(phone: Page, level: string) {
  await phone.getByRole('checkbox', { name: level }).tap()
  await button(phone, '保存').tap()
}

test('a right is given to whom the window shows, whoever is open in the next one', async ({
  page,
  context,
  signIn,
}) => {
  await signIn(page, LEADER)
  const his = await openRights(page, '马超群')
  // A second page of the same context shares cookies and local storage with the first. Opening
  // another member there must not redirect what the first window saves.
  const other = await context.newPage()
  const hers = await openRights(other, '许敏')
  const before = await hers.textContent()

  await his.tap()
  await allow(page, '查看')
  await expect(his).toHaveText('查看')
  await other.reload()
  await other.getByRole('button', { name: /^签证与变更/ }).tap()
  // Read after a reload, so this is the stored right and not just what the window showed earlier.
  await expect(hers).toHaveText(before!)
})

test('who sets a right that a colleague has just changed hears of it first', async ({
  page,
  otherPhone,
  signIn,
}) => {
  await signIn(page, LEADER)
  await signIn(otherPhone, CLERK)
  const [first, second] = [await openRights(page, '马超群'), await openRights(otherPhone, '马超群')]
  // Both dialogs are open before either is saved, so the second person decides on rights that are
  // about to be out of date.
  await second.tap()
  await first.tap()
  await allow(page, '查看')
  await expect(first).toHaveText('查看')

  await allow(otherPhone, '删除')
  await expect(shown(otherPhone, '周志强已修改该成员的权限，请核对后再保存')).toBeVisible()
  await expect(second).toHaveText('查看')
  // The tick for 删除 is kept through the notice, so saving again is enough. It brings the lesser
  // rights with it, which is why all four are shown afterwards.
  await button(otherPhone, '保存').tap()
  await expect(second).toHaveText('查看,增加,修改,删除')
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
    // The form counts as open once the contact's data is in it. Otherwise the other phone could
    // save first, and this one would load the new state without any conflict.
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
  // The form now joins both changes: the number saved by the first person and the job typed here.
  // Only the next save stores them.
  await expect(field(otherPhone, '电话')).toHaveValue('13911110000')
  await expect(field(otherPhone, '岗位')).toHaveValue('驻场代表')
  await button(otherPhone, '保存').tap()
  await expect(field(otherPhone, '姓名')).toBeHidden()
  // The sheet below shows what has been saved.
  await openContact(otherPhone)
  await expect(shown(otherPhone, '驻场代表')).toBeVisible()
  await expect(shown(otherPhone, '13911110000')).toBeVisible()
})
