/*
 * Sends a report from one phone to another and follows its unread mark on the receiving side. The
 * sender picks receivers in a sheet, and later edits the report, which the receiver then opens
 * again to find the new text.
 */
import { button, field, shown } from '../screen'
import { expect, test } from '../test'

test('a report reaches those chosen, who see it unread until they open it', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/report/report')
  await button(page, '新建汇报').tap()
  await button(page, '保存').tap()
  await expect(shown(page, '请选择接收人')).toBeVisible()

  // A tick that wasn't confirmed waits for the next time.
  const sheet = page.getByRole('dialog', { name: '接收人' })
  await button(page, '选择接收人').tap()
  await expect(sheet.getByRole('checkbox', { name: '马超群' })).toHaveCount(0)
  await sheet.getByRole('checkbox', { name: '陈建华' }).tap()
  await sheet.getByRole('button', { name: '取消' }).tap()
  await expect(button(page, '移除陈建华')).toBeHidden()
  await button(page, '选择接收人').tap()
  await sheet.getByPlaceholder('搜索').fill('周志')
  // The search leaves a single checkbox, so it needs no name; a second match would make this tap
  // fail.
  await sheet.getByRole('checkbox').tap()
  await sheet.getByRole('button', { name: '确定' }).tap()
  // The tick made before cancelling is confirmed together with the new one, so this person has to
  // be removed to leave one receiver.
  await expect(button(page, '移除陈建华')).toBeVisible()
  await button(page, '移除陈建华').tap()

  await field(page, '汇报标题').fill('塔吊检修完成')
  await button(page, '保存').tap()
  const sent = page.locator('article').filter({ hasText: '塔吊检修完成', visible: true })
  await expect(sent).toContainText('接收人：周志强')

  await signIn(otherPhone, service.accounts[2]!.mobile)
  await otherPhone.goto('/#/pages/project/report/report')
  const received = otherPhone.locator('article').filter({ hasText: '塔吊检修完成', visible: true })
  await expect(received).toContainText('未读')
  await received.tap()
  await button(otherPhone, '更多').tap()
  await button(otherPhone, '关注').tap()
  await expect(button(otherPhone, '取消')).toBeHidden()
  await otherPhone.goBack()
  // Opening the report cleared the mark, and the list must show that on return.
  await expect(received).not.toContainText('未读')

  await sent.tap()
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await expect(field(page, '汇报标题')).toHaveValue('塔吊检修完成')
  await field(page, '内容').fill('明天恢复使用')
  await button(page, '保存').tap()
  // The receiver's list was loaded before the edit, so the details have to bring the new content.
  await received.tap()
  await expect(shown(otherPhone, '明天恢复使用')).toBeVisible()
})
