/*
 * Plays the first day of a company on two devices: the founder works on one page, his colleague on
 * the other. The steps form one chain and can't be reordered or run alone, since each uses what
 * earlier ones stored on the service: company and department, the colleague's rights, the approval
 * rule, his own account. Most steps end by waiting for a visible result, so that the next page
 * load doesn't cut off a save.
 */
import type { Page } from '@playwright/test'
import { button, enterCompany, field, shown } from '../screen'
import type { SampleService } from '../sampleService'
import { expect, test } from '../test'

/**
 * Both the registrations and the later searches take their names and numbers from here. The
 * founder enters the colleague's number before that number has an account, so the two uses must
 * stay equal.
 */
const founder = { name: '沈卫东', mobile: '13911220001' }
const colleague = { name: '罗志刚', mobile: '13911220002' }
const department = '河西中学项目部'

async function register(page: Page, service: SampleService, { name, mobile }: typeof founder) {
  await page.goto('/')
  await button(page, '立即注册').tap()
  await page.getByPlaceholder('请输入手机号').fill(mobile)
  await page.getByPlaceholder('请设置密码').fill('Spring-2026')
  await page.getByPlaceholder('请输入姓名').fill(name)
  await button(page, '获取验证码').tap()
  // The code is fetched after the button has asked for it, by number and purpose.
  await page.getByPlaceholder('请输入验证码').fill(await service.code(mobile, 'register'))
  // Returns without waiting for the answer; the caller's next tap waits for its button and so for
  // the account.
  await button(page, '注册').tap()
}

test('a company begins with nothing, and its first colleague can apply, work and record at once', async ({
  page,
  otherPhone,
  service,
}) => {
  await test.step('a founder creates the company and a project department', async () => {
    await register(page, service, founder)
    await page.getByRole('button', { name: '创建企业' }).tap()
    await page.getByPlaceholder('请输入企业或组织名称').fill('青禾建设有限公司')
    await button(page, '创建').tap()
    await button(page, '切换企业或项目部').tap()
    await button(page, '创建项目部').tap()
    await page.getByPlaceholder('请输入项目部').fill(department)
    await page.getByPlaceholder('请输入工程名称').fill('河西中学教学楼')
    await button(page, '确定').tap()
    await expect(page).toHaveURL(/project\/index$/)
  })

  await test.step('he adds a colleague by number and gives him an application', async () => {
    await page.goto('/#/pages/manage/project/add_member/index')
    await field(page, '手机号').fill(colleague.mobile)
    await button(page, '下一步').tap()
    await field(page, '姓名').fill(colleague.name)
    await button(page, '确认').tap()
    await button(page, '修改权限').tap()
    await button(page, '添加应用').last().tap()
    await button(page, '添加施工合同').tap()
    await expect(shown(page, '添加成功')).toBeVisible()
    await button(page, '返回').tap()
    await page.getByRole('button', { name: '工程管理（1）' }).tap()
    await button(page, '查看').tap()
    await shown(page, '增加').tap()
    await button(page, '保存').tap()
    // The colleague adds a contract further down, so the step ends once both rights are shown.
    await expect(button(page, '查看,增加')).toBeVisible()
  })

  await test.step('he takes over a template and says who approves for every department', async () => {
    await page.goto('/')
    await enterCompany(page, '公共资源')
    await page.goto('/#/pages/approve/add_template/index')
    await shown(page, '用车申请').tap()
    await button(page, '发布').tap()
    await expect(page).toHaveURL(/template_management/)
    await page.goto('/#/pages/approve/approve_rule/approve_rule?type=xm')
    await shown(page, '用车申请').tap()
    await page.getByRole('switch', { name: '是否启用' }).tap()
    await page.getByRole('button', { name: '企业子流程' }).tap()
    await button(page, '添加节点').tap()
    await field(page, '节点名称').fill('经理审批')
    await button(page, '选择审批人').tap()
    // The row is picked by the founder's name, as he is the one who agrees in the last step.
    await page
      .getByRole('listitem')
      .filter({ hasText: founder.name, visible: true })
      .getByRole('checkbox')
      .tap()
    await button(page, '确定').tap()
    await button(page, '保存').tap()
    await expect(shown(page, '生效中')).toBeVisible()
  })

  await test.step('the colleague registers and finds his company and department', async () => {
    const refused: string[] = []
    // Listens before the registration starts, so that its first requests count as well.
    otherPhone.on('response', async (response) => {
      if (!response.url().includes('/api/')) return
      // A body can be gone once the page has moved on; the empty text then counts as no refusal.
      const answer = await response.text().catch(() => '')
      // Compares the raw start of the answer, so code must be its first key, with no space before
      // the 0.
      if (answer.startsWith('{"code":0')) refused.push(answer)
    })
    await register(otherPhone, service, colleague)
    await button(otherPhone, '切换企业或项目部').tap()
    // The department was created on the founder's page. Finding it here shows that the number
    // alone has tied the new account to the company.
    await otherPhone.locator('.drawer').getByRole('button', { name: department }).tap()
    await expect(otherPhone).toHaveURL(/project\/index$/)
    expect(refused).toEqual([])
  })

  await test.step('he records the first contract', async () => {
    await otherPhone.getByRole('tab', { name: '工作台' }).tap()
    await button(otherPhone, '施工合同').tap()
    await button(otherPhone, '立即添加').tap()
    await field(otherPhone, '合同名称').fill('教学楼总承包合同')
    await button(otherPhone, '保存').tap()
    await expect(otherPhone).toHaveURL(/construction\/details/)
  })

  await test.step('his first application reaches the founder', async () => {
    await otherPhone.goto('/#/pages/approve/approval/approval')
    // This is the template published above, whose rule had to be in effect before the application
    // is sent.
    await shown(otherPhone, '用车申请').tap()
    await otherPhone.getByRole('button', { name: '用车时间' }).tap()
    await button(otherPhone, '确认').tap()
    await field(otherPhone, '目的地').fill('钢材市场')
    await field(otherPhone, '事由').fill('看材料')
    await button(otherPhone, '提交').tap()
    await expect(shown(otherPhone, '审批中')).toBeVisible()
    await page.goto('/#/pages/approve/approvalList/index?is_self=1')
    // Rows that are in the document but hidden are left out, so that the tap meets the one on
    // display.
    await page.locator('article', { hasText: colleague.name }).filter({ visible: true }).tap()
    await button(page, '同意').tap()
    await expect(shown(page, '已通过')).toBeVisible()
  })
})
