/*
 * Follows messages from the person who causes them to the one who gets them, using two phones: an
 * approval, a notice and a change to a followed record. The counts on the badges are compared with
 * one taken earlier in the test, so they don't depend on how many messages the data holds. Reading
 * happens on one phone after the other has acted, and that order decides which count is expected.
 */
import type { Page } from '@playwright/test'
import { button, drawAside, enterCompany, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

const row = (page: Page, name: string) =>
  page.locator('.message-row', { hasText: name }).filter({ visible: true })
const card = (page: Page, name: string) =>
  page.locator('.message', { hasText: name }).filter({ visible: true })
/**
 * The badge with the number of unread messages in that row.
 */
const unread = (page: Page, name: string) => row(page, name).locator('.van-badge')

test('an approval that waits is counted, opened from its message, and counts nowhere any more', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const [boss] = service.accounts
  await signIn(page, boss!.mobile)
  await enterCompany(page, '消息')
  // Needs a badge with a plain number: innerText waits until there is one, and a text such as 99+
  // would become NaN.
  const before = Number(await unread(page, '青禾建设').innerText())

  await signIn(otherPhone, service.accounts[8]!.mobile)
  await otherPhone.goto('/#/pages/approve/approval/approval')
  await button(otherPhone, '加班').tap()
  await otherPhone.getByRole('button', { name: '加班日期' }).tap()
  await button(otherPhone, '确认').tap()
  await field(otherPhone, '小时数').fill('3')
  await field(otherPhone, '事由').fill('赶月底结算')
  await button(otherPhone, '提交').tap()
  await expect(shown(otherPhone, '赶月底结算')).toBeVisible()

  // The request was sent from the other phone, so the page is loaded anew before counting. From 2
  // the badge would go to 3, and back to 2 once the request has been read.
  await page.reload()
  await expect(unread(page, '青禾建设')).toHaveText(String(before + 1))
  await row(page, '青禾建设').tap()
  await row(page, '审批').tap()
  await card(page, '加班').first().tap()
  await expect(shown(page, '赶月底结算')).toBeVisible()
  await button(page, '返回').tap()
  await expect(card(page, '加班').first()).toContainText('已读')
  await button(page, '返回').tap()
  // Compared with the count of the whole company, so this holds while the company's unread
  // messages are all approvals.
  await expect(unread(page, '审批')).toHaveText(String(before))
  await button(page, '返回').tap()
  await expect(unread(page, '青禾建设')).toHaveText(String(before))
})

test('a notice reaches the project department, is corrected, and is read once for all places', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  // Picks the third and the seventh account, skipping those between.
  const [, , manager, , , , worker] = service.accounts
  await signIn(page, manager!.mobile)
  await enterProject(page, '滨江花园项目部')
  await page.getByRole('heading', { name: '通知公告' }).tap()
  await button(page, '创建通知公告').tap()
  await field(page, '主题').fill('塔吊检修')
  // Without a type the notice is refused, and the subject stays in the form.
  await button(page, '提交').tap()
  await expect(page.getByText('请选择类型')).toBeVisible()
  await page.getByRole('radio', { name: '通知' }).tap()
  await field(page, '内容').fill('周六全天停用')
  await button(page, '提交').tap()
  // For its author a notice counts as read from the start.
  await expect(card(page, '塔吊检修')).toContainText('已读')

  await signIn(otherPhone, worker!.mobile)
  await enterProject(otherPhone, '滨江花园项目部')
  const bell = button(otherPhone, '消息').locator('.van-badge')
  // Taken after the notice was published, so it already includes it.
  const count = Number(await bell.innerText())
  await button(otherPhone, '消息').tap()
  await otherPhone.getByRole('tab', { name: '系统通知' }).tap()
  await expect(card(otherPhone, '塔吊检修')).toContainText('未读')

  await card(page, '塔吊检修').tap()
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await expect(field(page, '内容')).toHaveValue('周六全天停用')
  await field(page, '主题').fill('塔吊检修改到周日')
  await button(page, '提交').tap()
  await expect(card(page, '塔吊检修改到周日')).toBeVisible()

  // This list was loaded before the correction, so it is searched by the old subject. The new
  // subject begins with the old one, so the card is found either way, and opening it has to show
  // the corrected text.
  await card(otherPhone, '塔吊检修').tap()
  await expect(shown(otherPhone, '塔吊检修改到周日')).toBeVisible()
  await button(otherPhone, '返回').tap()
  await expect(card(otherPhone, '塔吊检修改到周日')).toContainText('已读')
  await button(otherPhone, '返回').tap()
  // Just one less: reading the notice once clears it here too, and the correction must not have
  // counted as a second message.
  await expect(bell).toHaveText(String(count - 1))
})

test('who follows a record hears of its change, opens it from his list and lets it go', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const [, , manager, , , colleague] = service.accounts
  const record = (phone: Page) => phone.getByText('LX-2026-012').filter({ visible: true })
  // Both phones find the same record and open its menu, one to follow it and the other to edit it.
  for (const [phone, { mobile }] of [
    [page, manager!],
    [otherPhone, colleague!],
  ] as const) {
    await signIn(phone, mobile)
    await enterProject(phone, '滨江花园项目部')
    await phone.goto('/#/pages/project/workbench/contact_form/index')
    await phone.getByPlaceholder('搜索').fill('LX-2026-012')
    await phone.keyboard.press('Enter')
    await record(phone).tap()
    await button(phone, '更多').tap()
  }
  await button(page, '关注').tap()
  await expect(button(page, '取消关注')).toBeVisible()
  // Saved without altering a field, which still counts as a change for those who follow the
  // record.
  await button(otherPhone, '编辑').tap()
  await button(otherPhone, '保存').tap()
  await expect(otherPhone.getByText('保存成功')).toBeVisible()

  // Enters the project department again, so that the messages are fetched after the colleague's
  // save.
  await enterProject(page, '滨江花园项目部')
  await button(page, '消息').tap()
  await expect(row(page, '联系单')).toContainText('孙丽修改了联系单')
  await expect(unread(page, '联系单')).toHaveText('1')

  await button(page, '返回').tap()
  await button(page, '关注').tap()
  const follow = page.locator('.follow', { hasText: 'LX-2026-012' })
  await follow.getByRole('button', { name: '置顶' }).tap()
  // Pinning has to bring the record to the top of the list.
  await expect(page.locator('.follow').first()).toContainText('LX-2026-012')
  await record(page).tap()
  await expect(page).toHaveURL(/contact_form\/details/)
  await button(page, '返回').tap()
  // The row is drawn aside before its 移除 button is tapped.
  await drawAside(follow)
  await follow.getByRole('button', { name: '移除' }).tap()
  await button(page, '确定').tap()
  await expect(follow).toBeHidden()
})
