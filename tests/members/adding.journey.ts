/*
 * Adds members to a company, by typed number or from the phone's contacts, and follows one of them
 * into a project department, its groups, a new job and out again. The hook signs in an
 * administrator and opens the company's 通讯录 before each test. The first test is one chain: the
 * person added at the start is the one found by number, edited and removed later.
 */
import type { Page } from '@playwright/test'
import { button, enterCompany, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

const row = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name, visible: true })

test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await enterCompany(page, '通讯录')
})

test('an administrator adds somebody by number, puts him into groups, changes his job and removes him', async ({
  page,
}) => {
  await page.goto('/#/pages/manage/enterprise/mail_list/index')
  await button(page, '添加成员').tap()
  // Typed key by key, as a person would, with a dash and a space that the field has to drop to
  // leave the eleven digits.
  await field(page, '手机号').pressSequentially('139-1357 2468')
  await expect(field(page, '手机号')).toHaveValue('13913572468')
  await button(page, '下一步').tap()
  // Confirming without a name is refused, and the form stays open to be completed.
  await button(page, '确认').tap()
  await expect(page.getByText('请输入姓名')).toBeVisible()
  await field(page, '姓名').fill('顾长明')
  await field(page, '部门').tap()
  await row(page, '工程部').tap()
  await button(page, '确定').tap()
  await expect(field(page, '部门')).toHaveValue('工程部')
  // The ampersand has to reach the list below as it was typed, not escaped.
  await field(page, '岗位').fill('水电 A&B')
  await button(page, '确认').tap()
  await expect(page.getByText('您已成功添加新成员！')).toBeVisible()
  await button(page, '下次再说').tap()
  await expect(row(page, '顾长明')).toContainText('水电 A&B | 工程部')

  await enterProject(page, '滨江花园项目部')
  await page.goto('/#/pages/manage/project/mail_list/index')
  await button(page, '添加成员').tap()
  // The number now belongs to a member of the company, so the project department recognises it and
  // asks for no name or job.
  await field(page, '手机号').fill('13913572468')
  await button(page, '下一步').tap()
  await expect(shown(page, '该成员已在企业通讯录中')).toBeVisible()
  await button(page, '添加').tap()

  await row(page, '顾长明').getByRole('button', { name: '编辑' }).tap()
  await button(page, '选择分组').tap()
  await row(page, '技术组').tap()
  // The search hides 技术组 after it has been chosen. Both groups must still be there after
  // confirming, so a choice can't depend on the row being in view.
  await page.getByPlaceholder('搜索').filter({ visible: true }).fill('施工')
  await page.keyboard.press('Enter')
  await expect(row(page, '技术组')).toBeHidden()
  await row(page, '施工组').tap()
  await button(page, '确定').tap()
  await expect(button(page, '移除技术组')).toBeVisible()
  await expect(button(page, '移除施工组')).toBeVisible()

  await shown(page, '岗位').tap()
  await field(page, '岗位名称').fill('电工班长')
  await button(page, '保存').tap()
  await expect(shown(page, '电工班长')).toBeVisible()
  // Saving the job must not drop the groups chosen before.
  await expect(button(page, '移除技术组')).toBeVisible()

  await button(page, '删除成员').tap()
  await button(page, '确定').tap()
  await expect(shown(page, '成员与团队管理')).toBeVisible()
  await expect(row(page, '顾长明')).toBeHidden()
})

test("a contact of the phone becomes a member, and the offer to set his rights doesn't wait long", async ({
  page,
}) => {
  // Puts a contact picker of its own on the page, so no real phone book is needed. It lasts as
  // long as the document: a goto that changes only the hash keeps it, a reload would lose it. The
  // first contact has a country code, dashes and a second number, and must still be accepted.
  await page.evaluate(() => {
    const contacts = [
      { name: ['魏电工'], tel: ['+86 139-1357-0001', '010-62345678'] },
      { name: ['陆瓦工'], tel: ['13913570002'] },
    ]
    Object.assign(navigator, { contacts: { select: () => Promise.resolve(contacts) } })
  })
  const title = (text: string) => page.getByRole('heading', { name: text }).filter({ visible: true })
  const add = async (name: string) => {
    await button(page, '添加成员').tap()
    await button(page, '手机联系人').tap()
    await row(page, name).tap()
    await expect(field(page, '姓名')).toHaveValue(name)
    await button(page, '确认').tap()
    await expect(page.getByText('您已成功添加新成员！')).toBeVisible()
  }
  await page.goto('/#/pages/manage/enterprise/mail_list/index')

  await add('魏电工')
  // Nothing is tapped after the first add: the offer to set rights has to give way to the list by
  // itself. After the second add it is taken up, and going back from the rights leads to a form
  // whose number field is cleared.
  await expect(title('成员、通讯录与项目部团队管理')).toBeVisible()
  await expect(row(page, '魏电工')).toBeVisible()

  await add('陆瓦工')
  await button(page, '修改权限').tap()
  await expect(title('添加成员')).toBeHidden()
  await expect(shown(page, '陆瓦工')).toBeVisible()
  await button(page, '返回').tap()
  await expect(field(page, '手机号')).toHaveValue('')
})
