/*
 * Checks that a member's open page follows his rights on an application while they are changed on
 * another phone, and that rights which are fixed are announced as such. The member's phone opens
 * its list once and stays there; whether its add button shows tells which rights have arrived. On
 * the other page openRights leads to the member's rights, and allow changes them level by level.
 */
import type { Page } from '@playwright/test'
import { button, shown } from '../screen'
import { expect, test } from '../test'

const [LEADER, WORKER] = ['13800000003', '13800000007']
const sheets = '/#/pages/project/workbench/contact_form/index'

// Whoever loses an application is refused its records.
test.use({ expectedErrors: /403/ })

/** The way from the project department's management to a member's rights. */
async function openRights(page: Page, name: string) {
  await page.goto('/#/pages/manage/project/index')
  await button(page, '成员使用权限').tap()
  await page.getByRole('listitem').filter({ hasText: name }).getByRole('button', { name: '查看权限' }).tap()
  await page.getByRole('button', { name: /^签证与变更/ }).tap()
}

/** The row of an application opens what may be done there. */
const right = (page: Page, application: string) =>
  page.locator('.collapse-row').filter({ hasText: application, visible: true }).getByRole('button')

/**
 * Picks one level for the application and waits until the save button is gone, so that the next
 * step doesn't meet a sheet that is still open.
 */
async function allow(page: Page, level: string) {
  await right(page, '联系单').tap()
  await page.getByRole('checkbox', { name: level }).tap()
  await button(page, '保存').tap()
  await expect(button(page, '保存')).toBeHidden()
}

test('a right that is given or taken away shows at once on the open page of the member', async ({
  page,
  otherPhone,
  signIn,
}) => {
  await signIn(otherPhone, WORKER)
  await otherPhone.goto(sheets)
  const add = button(otherPhone, '添加')
  await expect(add).toBeVisible()

  await signIn(page, LEADER)
  await openRights(page, '马超群')
  await expect(right(page, '联系单')).toHaveText('查看,增加,修改')
  // On a slow line the list comes after the next change.
  await page.route('**/api/menu/list*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 5000))
    await route.continue()
  })
  // Of the three levels that the row named before, picking the first leaves just that one, so the
  // member loses the add button. Picking the second below gives it back.
  await allow(page, '查看')
  await expect(right(page, '联系单')).toHaveText('查看')
  await expect(add).toBeHidden()
  await allow(page, '增加')
  // Lets handlers that are still in their five seconds finish, so that the held requests for the
  // list go out before the removal starts.
  await page.unrouteAll({ behavior: 'wait' })
  await expect(add).toBeVisible()

  await right(page, '联系单').tap()
  await button(page, '移除').tap()
  await page.getByRole('dialog').getByRole('button', { name: '移除' }).tap()
  await expect(right(page, '联系单')).toBeHidden()
  await expect(add).toBeHidden()
  // Without any right the links have to go from the open page as well, not just the add button.
  await expect(otherPhone.getByRole('link').filter({ visible: true })).toHaveCount(0)
})

test('whose rights on an application are fixed says so, wherever his row is tapped', async ({
  page,
  signIn,
}) => {
  await signIn(page, LEADER)
  await page.goto('/#/pages/manage/application/set_common_auth/set_project_auth?info={"id":35}')
  await page.getByRole('listitem').getByRole('button', { name: '陈建华' }).tap()
  await expect(shown(page, '超级管理员无需设置权限')).toBeVisible()
})
