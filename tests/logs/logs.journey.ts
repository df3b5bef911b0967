/*
 * Takes one log through its life in a single run: written with a photo, found in the calendar,
 * followed, edited and deleted. Each step needs the one before, as the same log is looked up by
 * its text throughout.
 */
import { pickFromPhone } from '../photos'
import { button, field, shown } from '../screen'
import { expect, test } from '../test'

const TEXT = '地下室 B 区：顶板防水第二道完成，闭水试验开始。'

test('a log with a photo is found in the calendar, edited and deleted', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/project/index')
  await button(page, '我的日志').tap()
  await button(page, '写日志').tap()
  // Saved empty first, to see the date demanded.
  await button(page, '保存').tap()
  await expect(page.getByText('请选择日期')).toBeVisible()
  await field(page, '日期').tap()
  await button(page, '确认').tap()
  await field(page, '内容').fill(TEXT)
  await button(page, '点击上传').tap()
  await pickFromPhone(page, '闭水.png')
  // Saving waits for the preview, so the form has the picture by then.
  await expect(button(page, '预览')).toBeVisible()
  await button(page, '保存').tap()

  await expect(shown(page, TEXT)).toBeVisible()
  await shown(page, '全员日志').tap()
  await button(page, '日历').tap()
  await expect(page.locator('.today.marked')).toBeVisible()
  await shown(page, TEXT).tap()
  await expect(button(page, '图片 1')).toBeVisible()

  await button(page, '更多').tap()
  await button(page, '关注').tap()
  await button(page, '更多').tap()
  await expect(button(page, '取消关注')).toBeVisible()
  await button(page, '编辑').tap()
  await expect(field(page, '内容')).toHaveValue(TEXT)
  await field(page, '内容').fill('闭水试验合格。')
  await button(page, '保存').tap()
  await expect(page.getByRole('heading', { name: '日志详情' })).toBeVisible()
  await expect(shown(page, '闭水试验合格。')).toBeVisible()

  await button(page, '更多').tap()
  await button(page, '操作记录').tap()
  // The list demands exactly two entries, the latest first; following the log adds none.
  await expect(page.locator('.operation')).toHaveText([/编辑了日志/, /新建了日志/])
  await page.goBack()
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await button(page, '删除').first().tap()
  // Being back in the list comes first, since the text would also be hidden while another page is
  // shown.
  await expect(page.getByRole('heading', { name: '我的日志' }).filter({ visible: true })).toBeVisible()
  await expect(shown(page, '闭水试验合格。')).toBeHidden()
})
