/*
 * Plays approval administration through the browser: a project department's own process, the order
 * of groups and templates, pausing and deleting a template, and two people saving one process. The
 * locator helpers filter for visible elements and are evaluated anew at each use, so they still
 * work after a navigation. Where two phones take part, one reads or opens the process before the
 * other changes it; in another order the comparison would prove nothing.
 */
import type { Page } from '@playwright/test'
import { button, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

const rules = '/#/pages/approve/approve_rule/approve_rule'
const row = (page: Page, name: string) => page.getByRole('button', { name }).filter({ visible: true })
const steps = (page: Page) => page.locator('.step').filter({ visible: true })
const member = (page: Page, name: string) =>
  page.getByRole('listitem').filter({ hasText: name, visible: true }).getByRole('checkbox')

/**
 * Each name replaces the last one in the search box, so the picker has to keep earlier choices
 * that the search hides. One tap on 确定 hands over the whole selection.
 */
async function pick(page: Page, ...names: string[]) {
  for (const name of names) {
    await page.getByPlaceholder('搜索').filter({ visible: true }).fill(name)
    await member(page, name).tap()
  }
  await button(page, '确定').tap()
}

test("a project department sets its own process, and the headquarters' stays as it was", async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  const [companyAdmin, , projectAdmin] = service.accounts
  await signIn(otherPhone, companyAdmin!.mobile)
  await otherPhone.goto(`${service.url}${rules}?type=qy`)
  await row(otherPhone, '开票申请').tap()
  await expect(row(otherPhone, '审批流程')).toBeHidden()
  await otherPhone.goBack()
  await row(otherPhone, '付款申请').tap()
  await row(otherPhone, '流程预览').tap()
  // allTextContents doesn't wait, so the steps must have appeared before they are read; an empty
  // list would make the comparison at the end worthless.
  await expect(steps(otherPhone)).not.toHaveCount(0)
  const before = await steps(otherPhone).allTextContents()

  await signIn(page, projectAdmin!.mobile)
  await enterProject(page, '滨江花园项目部')
  await page.goto(rules)
  await expect(row(page, '开票申请')).toContainText('不可用')
  await row(page, '开票申请').tap()
  await row(page, '项目子流程').tap()
  await expect(page.getByText('请先开启规则')).toBeVisible()
  await page.getByRole('switch', { name: '是否启用' }).tap()
  await expect(page.getByRole('switch', { name: '是否启用' })).toBeChecked()
  await row(page, '项目子流程').tap()

  // The nodes of another template, and one more.
  await button(page, '从已有模板复制流程').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('请选择模板')).toBeVisible()
  await page.getByRole('checkbox', { name: '付款申请' }).tap()
  await button(page, '确定').tap()
  await expect(field(page, '节点名称').first()).toHaveValue('项目经理审批')
  await button(page, '添加节点').tap()
  await field(page, '节点名称').nth(1).fill('复核')
  await button(page, '保存').tap()
  await expect(page.getByText('审批人不能为空')).toBeVisible()
  await button(page, '选择审批人').last().tap()
  await pick(page, '许敏', '孙丽')
  // Moves the added node from second to first place, so the preview must begin with 复核.
  await button(page, '上移节点（2）').tap()
  await button(page, '保存').tap()

  await expect(row(page, '开票申请')).toContainText('生效中')
  await row(page, '开票申请').tap()
  await row(page, '总流程预览').tap()
  await expect(steps(page).first()).toHaveText('复核 :或签 指定审批人：许敏、孙丽')
  await expect(steps(page).nth(1)).toContainText('项目经理审批')

  await otherPhone.reload()
  // Given an array, toHaveText compares the number of steps, their texts and their order.
  await expect(steps(otherPhone)).toHaveText(before)
  await otherPhone.goBack()
  await otherPhone.goBack()
  await expect(row(otherPhone, '开票申请')).toContainText('不可用')
})

test('groups and templates keep the order that an administrator gives them', async ({
  page,
  signIn,
  service,
}) => {
  const groups = page.getByRole('heading', { level: 3 }).filter({ visible: true })
  // Takes 移动 followed by a name, but not the buttons that begin with 移动或删除.
  const handles = page.getByRole('button', { name: /^移动(?!或)/ }).filter({ visible: true })
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/approve/group_management/index')
  await shown(page, '添加分组').tap()
  await button(page, '确定').tap()
  await expect(page.getByText('请输入分组名称！')).toBeVisible()
  await page.getByPlaceholder('请输入').fill('安全')
  await button(page, '确定').tap()
  // A new group is listed second to last, above a heading that keeps the bottom place. So 下移 isn't
  // offered, and one 上移 takes it from index -2 to -3.
  await expect(groups.nth(-2)).toHaveText('安全')

  await button(page, '移动或删除安全').tap()
  await expect(shown(page, '下移')).toBeHidden()
  await shown(page, '上移').tap()
  await expect(groups.nth(-3)).toHaveText('安全')
  const first = (await handles.first().getAttribute('aria-label'))!
  // Set up before the key press, as the response could otherwise pass unnoticed; a reload before
  // it has come might show the old order.
  const sorted = page.waitForResponse('**/api/template/group_list*')
  await handles.first().press('ArrowDown')
  await sorted
  await page.reload()
  await expect(handles.nth(1)).toHaveAccessibleName(first)

  await button(page, '移动或删除安全').tap()
  await shown(page, '删除').tap()
  await expect(shown(page, '安全')).toBeHidden()
})

test('a template is paused, and goes after a swipe that is long enough', async ({
  page,
  signIn,
  service,
}) => {
  const isOn = page.getByRole('switch', { name: '启用' })
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/approve/template_management/index')
  await row(page, '加班').tap()
  await isOn.tap()
  await expect(isOn).not.toBeChecked()

  const thumb = await page.context().newCDPSession(page)
  async function swipeUp(distance: number) {
    // swipeUp(81) starts at y 600 and moves to 519. A touchEnd carries no points, so its y of 0
    // goes unused.
    for (const [type, y] of [
      ['touchStart', 600],
      ['touchMove', 600 - distance],
      ['touchEnd', 0],
    ] as const) {
      const touchPoints = type === 'touchEnd' ? [] : [{ x: 200, y }]
      await thumb.send('Input.dispatchTouchEvent', { type, touchPoints })
    }
  }
  // The two distances bracket the threshold: 79 must not reveal the button, 81 must.
  await swipeUp(79)
  await expect(button(page, '删除')).toBeHidden()
  await swipeUp(81)
  await button(page, '删除').tap()
  await expect(row(page, '请假')).toBeVisible()
  await expect(row(page, '加班')).toBeHidden()
})

test('of two who change a process at once, neither undoes what the other has changed', async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  // Both open the process before either saves. Place 0 is page with account 0, who changes node 0
  // to 第1步; place 1 is otherPhone with account 1, who changes node 1 to 第2步.
  for (const [phone, place] of [page, otherPhone].map((phone, place) => [phone, place] as const)) {
    await signIn(phone, service.accounts[place]!.mobile)
    await phone.goto(`${service.url}${rules}?type=qy`)
    await row(phone, '用章申请').tap()
    await row(phone, '审批流程').tap()
    await field(phone, '节点名称')
      .nth(place)
      .fill(`第${place + 1}步`)
  }
  await button(otherPhone, '保存').tap()
  await expect(otherPhone.getByText('操作成功')).toBeVisible()

  // This phone still holds the process as it was before the other save. So the first attempt
  // brings a notice and the colleague's node beside the own one, and the second stores both.
  await button(page, '保存').tap()
  await expect(page.getByText('林晓燕已修改过此内容')).toBeVisible()
  await expect(field(page, '节点名称').first()).toHaveValue('第1步')
  await expect(field(page, '节点名称').nth(1)).toHaveValue('第2步')
  await button(page, '保存').tap()
  await expect(page.getByText('操作成功')).toBeVisible()
})
