/*
 * Sets up the approval of purchase orders for one project department and opens the page again to
 * see that it was stored. The settings lead to a page for the flow and on to a chooser of people,
 * and confirming leads back step by step, so the taps have to follow that path.
 */
import type { Page } from '@playwright/test'
import { button, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

const member = (page: Page, name: string) =>
  page.getByRole('listitem').filter({ hasText: name, visible: true })

test('a project department sets up who approves its purchase orders', async ({ page, signIn, service }) => {
  await signIn(page, service.accounts[3]!.mobile)
  await enterProject(page, '城东中学项目部')
  await page.goto('/#/pages/manage/application/set_application/purchase_setting?id=53')
  await page.getByRole('switch', { name: '启用审批' }).tap()

  await shown(page, '设置审批流程').tap()
  await button(page, '添加节点').tap()
  await field(page, '节点名称').first().fill('项目经理')
  await button(page, '选择审批人').tap()
  for (const name of ['吴海涛', '孙丽']) await member(page, name).getByRole('checkbox').tap()
  await button(page, '确定').tap()
  await shown(page, '或签').tap()
  await shown(page, '依次审批').tap()
  await button(page, '确定').tap()

  // What was set before is still there.
  await expect(page.getByRole('switch', { name: '启用审批' })).toBeChecked()
  await field(page, '审批人为空时').tap()
  await shown(page, '转交给指定人员处理').tap()
  await button(page, '确认').tap()
  // Held back, because an empty step is to go to a certain person and none has been chosen yet.
  await button(page, '确定').tap()
  await expect(page.getByText('请选择指定人员')).toBeVisible()
  await field(page, '指定人员').tap()
  await page.getByPlaceholder('搜索').filter({ visible: true }).fill('陈')
  await member(page, '陈建华').getByRole('checkbox').tap()
  await button(page, '确定').tap()
  await expect(field(page, '指定人员')).toHaveValue('陈建华')
  await button(page, '确定').tap()
  // The settings must have closed before their address is opened again; leaving sooner could cut
  // the save off.
  await expect(shown(page, '启用审批')).toBeHidden()

  await page.goto('/#/pages/manage/application/set_application/purchase_setting?id=53')
  await expect(field(page, '指定人员')).toHaveValue('陈建华')
  await shown(page, '流程预览').tap()
  // The approvers stand in the order in which they were ticked, which counts since they decide one
  // after the other.
  await expect(page.locator('.step').filter({ visible: true })).toHaveText([
    '项目部审批：依次审批 指定审批人：吴海涛、孙丽',
  ])
})
