/*
 * Takes applications through their approval in the browser, from filing and deciding to
 * withdrawing, passing on, counting and exporting. The usual path is to open an address from list,
 * tap a card, act on the opened application, whose header state finds, and go back to see what has
 * changed in the list. Accounts are mostly picked by index, so these tests depend on the order of
 * service.accounts. Where two people act in turn, page and otherPhone are signed in separately,
 * and the state that one of them has on screen can be outdated by the other.
 */
import type { Page } from '@playwright/test'
import { button, enterProject, field, shown } from '../screen'
import { signInUser } from '../session'
import { expect, test } from '../test'

const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg=='
/**
 * With 1 the tests find what is up for the user's decision, with 2 what he has applied for
 * himself.
 */
const list = (is_self: 1 | 2) => `/#/pages/approve/approvalList/index?is_self=${is_self}`
/**
 * Only visible cards count, so that one on a page that is in the document but hidden neither makes
 * the locator ambiguous nor passes for a result.
 */
const card = (page: Page, text: string) =>
  page.locator('article', { hasText: text }).filter({ visible: true })
const state = (page: Page, text: string) =>
  page.locator('header', { hasText: text }).filter({ visible: true })

test('a payment that a clerk asks for passes two approvers', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const [boss, , manager] = service.accounts
  await signIn(page, service.accounts[7]!.mobile)
  await page.goto('/#/pages/approve/approval/approval')
  await page.getByRole('button', { name: '发起组织' }).tap()
  await button(page, '滨江花园项目部').tap()
  await button(page, '付款申请').tap()

  await field(page, '收款单位').fill('杭州华东建材')
  await field(page, '合同金额').fill('1000')
  await field(page, '已付金额').fill('400')
  // The form works this out by itself: 1000 - 400 = 600.
  await expect(field(page, '未付金额')).toHaveValue('600')
  await field(page, '本次付款').fill('500')
  // Sent without a payment date, the form is held back with a notice, and what has been typed has
  // to stay for the second try.
  await button(page, '提交').tap()
  await expect(page.getByText('付款日期不能为空')).toBeVisible()
  await page.getByRole('button', { name: '付款日期' }).tap()
  await button(page, '确认').tap()
  await button(page, '选择申请单').tap()
  await card(page, '宏远钢材').tap()
  await button(page, '确定').tap()
  await expect(button(page, '移除黄文斌的付款申请')).toBeVisible()
  // The promise is made before the tap, as the event would be missed otherwise. The attachment is
  // built in memory and needs no file on disk.
  const chooser = page.waitForEvent('filechooser')
  await button(page, '添加附件').tap()
  await (
    await chooser
  ).setFiles({ name: '发票.png', mimeType: 'image/png', buffer: Buffer.from(dot, 'base64') })
  // The attachment has to be in the form before it is sent; its delete button is the sign of that.
  await expect(button(page, '删除')).toBeVisible()
  await button(page, '提交').tap()
  await expect(state(page, '黄文斌的付款申请')).toContainText('审批中')
  await expect(shown(page, '600元')).toBeVisible()
  await expect(page.getByText('发票.png')).toBeVisible()

  // Both decide in turn on the same phone, account 2 first and then account 0. Each signs in anew
  // and starts from his own list.
  for (const { mobile } of [manager!, boss!]) {
    await signIn(otherPhone, mobile)
    await otherPhone.goto(list(1))
    await card(otherPhone, '杭州华东建材').tap()
    // Without an opinion this tap only brings the notice; the application is decided by the second
    // one.
    await button(otherPhone, '同意').tap()
    await expect(otherPhone.getByText('请填入审批意见')).toBeVisible()
    await otherPhone.getByPlaceholder('填写审批意见').fill('金额无误')
    await button(otherPhone, '同意').tap()
    await expect(button(otherPhone, '同意')).toBeHidden()
    await button(otherPhone, '返回').tap()
    await expect(otherPhone.getByRole('tab', { name: '待处理' })).toBeVisible()
    // After the decision the card has to move from the waiting tab to the one for what is done,
    // not show in both.
    await expect(card(otherPhone, '杭州华东建材')).toBeHidden()
    await otherPhone.getByRole('tab', { name: '已处理' }).tap()
    await expect(card(otherPhone, '杭州华东建材')).toBeVisible()
  }

  await button(page, '返回').tap()
  await expect(card(page, '杭州华东建材')).toContainText('已通过')
  await card(page, '杭州华东建材').tap()
  // Both approvers wrote the same words, so they stand in the record twice.
  await expect(page.getByText('金额无误')).toHaveCount(2)
  await button(page, '再次提交').tap()
  await expect(field(page, '收款单位')).toHaveValue('杭州华东建材')
})

test('an earlier application can be looked up while a new one is half written', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[7]!.mobile)
  await page.goto(list(2))
  await card(page, '付款申请').first().tap()
  await button(page, '撤销').tap()
  await button(page, '重新提交').tap()
  await field(page, '收款单位').fill('杭州华东建材')
  await button(page, '审批记录').tap()
  await card(page, '付款申请').first().tap()
  await expect(state(page, '黄文斌的付款申请')).toBeVisible()
  // The reload comes two pages above the half-written form. Each tap on the back button then leads
  // one page down, first to the records and then to the form, which must still hold its draft.
  await page.reload()
  await button(page, '返回').tap()
  await expect(page.getByRole('heading', { name: '审批记录' })).toBeVisible()
  await button(page, '返回').tap()
  await expect(field(page, '收款单位')).toHaveValue('杭州华东建材')
})

test('whoever gets the address of an application from the applicant decides on it', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[7]!.mobile)
  await page.goto(list(2))
  await card(page, '萧山建材').tap()
  await expect(button(page, '撤销')).toBeVisible()

  await signIn(otherPhone, service.accounts[2]!.mobile)
  // The address comes from the applicant's own list, yet the approver has to be offered a decision
  // there.
  await otherPhone.goto(page.url())
  await otherPhone.getByPlaceholder('填写审批意见').fill('同意付款')
  await button(otherPhone, '同意').tap()
  await expect(button(otherPhone, '同意')).toBeHidden()
  await expect(button(otherPhone, '催办')).toBeHidden()
  // This phone came straight to the application and has no list behind it; the back button must
  // lead to the approver's list all the same.
  await button(otherPhone, '返回').tap()
  await expect(otherPhone.getByRole('tab', { name: '待处理' })).toBeVisible()
})

test('a decision on what has been withdrawn meanwhile is refused', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[1]!.mobile)
  await page.goto(list(1))
  await card(page, '周志强的用车申请').tap()
  // The button is on the screen before the other phone withdraws the application, so the decision
  // below is made on a state that no longer holds.
  await expect(button(page, '同意')).toBeVisible()

  await signIn(otherPhone, service.accounts[2]!.mobile)
  await otherPhone.goto(list(2))
  await card(otherPhone, '周志强的用车申请').tap()
  await button(otherPhone, '撤销').tap()
  await expect(button(otherPhone, '重新提交')).toBeVisible()

  await page.getByPlaceholder('填写审批意见').fill('请带上行驶证')
  await button(page, '同意').tap()
  await expect(page.getByText('已流转')).toBeVisible()
  // What was written can still be noted.
  await expect(page.getByPlaceholder('添加备注')).toHaveValue('请带上行驶证')
  await expect(state(page, '周志强的用车申请')).toContainText('已撤销')
  await expect(button(page, '同意')).toBeHidden()
})

/**
 * by and to are indexes into service.accounts: who passes the application on and who finds it
 * next. people is the label of the field for the person chosen. It is empty for 退回, which names no
 * one, so that case takes the else branch and ends with 确定 in place of the action's name.
 */
const passed = [
  { action: '转审', by: 0, application: '马超群的加班', people: '转审人', to: 9 },
  { action: '加签', by: 8, application: '孙丽的费用报销', people: '加签审批人', to: 9 },
  { action: '退回', by: 0, application: '许敏的付款申请', people: '', to: 2 },
]
for (const { action, by, application, people, to } of passed) {
  test(`${action}: an approver passes an application on, and the next one finds it waiting`, async ({
    page,
    service,
    signIn,
  }) => {
    await signIn(page, service.accounts[by]!.mobile)
    await page.goto(list(1))
    await card(page, application).tap()
    await button(page, '更多').tap()
    await button(page, action).tap()
    await page.getByPlaceholder(`填写${action}意见`).fill('请先核对')
    // The sheet, which has one of the same name, takes a moment to close.
    await expect(button(page, action)).toHaveCount(1)
    // A try without a person must be refused first. Choosing one leads away from the opinion and
    // back, and the opinion has to be there still.
    if (people) {
      await button(page, action).tap()
      await expect(page.getByText(`请选择${people}`)).toBeVisible()
      await button(page, `添加${people}`).tap()
      await page.getByText('何俊杰').filter({ visible: true }).tap()
      await button(page, '确定').tap()
      await expect(page.getByPlaceholder(`填写${action}意见`)).toHaveValue('请先核对')
    } else await expect(page.getByText('审批人(上一步)')).toBeVisible()
    // The tick in the bar does the same.
    await button(page, people ? action : '确定').tap()
    await expect(page.getByRole('tab', { name: '待处理' })).toBeVisible()
    await expect(card(page, application)).toBeHidden()

    // The same page changes users here, so what the next one sees comes from the service and not
    // from the first one's screen.
    await signIn(page, service.accounts[to]!.mobile)
    await page.goto(list(1))
    await card(page, application).tap()
    await expect(shown(page, '请先核对')).toBeVisible()
    await expect(button(page, '同意')).toBeVisible()
  })
}

test('the chosen tab and the same search read the list anew', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto(list(1))
  const cards = page.locator('article').filter({ visible: true })
  // The first card is waited for, so that the list's opening read is less likely to be taken for
  // the new one. The wait for the answer starts together with the act, or a quick answer could
  // slip by.
  const readsAnew = async (act: () => Promise<void>) => {
    await cards.first().waitFor()
    await Promise.all([page.waitForResponse(/examine_list/), act()])
  }
  await readsAnew(() => page.getByRole('tab', { name: '待处理' }).tap())
  const search = page.getByPlaceholder('搜索')
  await search.fill('申请')
  await readsAnew(() => search.press('Enter'))
  // The words haven't changed since the last search; if the app skipped the read for that reason,
  // the wait would time out.
  await readsAnew(() => search.press('Enter'))
})

test('an opinion stays with the application that it is on', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto(list(1))
  const cards = page.locator('article').filter({ visible: true })
  // allTextContents() doesn't wait for anything, so the first card has to be there before the
  // titles are read. The test needs at least two cards, as the second title is compared further
  // down.
  const [first, second] = await cards
    .first()
    .waitFor()
    .then(() => cards.locator('h2').allTextContents())
  await cards.first().tap()
  const opinion = page.getByPlaceholder('填写审批意见')
  await opinion.fill('金额无误')
  // Nothing comes before the first card, so this only brings a notice, and the application stays
  // with its opinion.
  await button(page, '上一条').tap()
  await expect(page.getByText('没有更多了').filter({ visible: true })).toBeVisible()
  await expect(opinion).toHaveValue('金额无误')
  await button(page, '下一条').tap()
  await expect(state(page, second!)).toBeVisible()
  // The field must be empty here; the first application's opinion would otherwise be sent with the
  // second.
  await expect(opinion).toHaveValue('')
  await button(page, '上一条').tap()
  await expect(state(page, first!)).toBeVisible()
  await expect(opinion).toHaveValue('金额无误')
  await button(page, '返回').tap()
  // Going back with an unsent opinion asks first, and this answer stays on the page with the
  // opinion untouched.
  await button(page, '继续填写').tap()
  await expect(opinion).toHaveValue('金额无误')
})

test('the home and the tab count what the list shows, also after a decision', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await enterProject(page, '滨江花园项目部')
  const box = page.getByRole('button', { name: /^\d+ ?待处理$/ })
  // A count of 0 may stand there until the first answer is in, and would be parsed as the real
  // one. The test therefore needs at least one application waiting.
  await expect(box).not.toHaveText(/^0/)
  const count = parseInt((await box.textContent())!)
  const cards = page.locator('article').filter({ visible: true })
  // The number on the tab and the cards in the list must agree. With 5 waiting at first, both show
  // 5, then 4 after the decision, and the box on the home begins with 4.
  const shows = async (number: number) => {
    await expect(page.getByRole('tab', { name: `待处理(${number})` })).toBeVisible()
    await expect(cards).toHaveCount(number)
  }
  await box.tap()
  await shows(count)
  await cards.first().tap()
  await page.getByPlaceholder('填写审批意见').fill('同意')
  await button(page, '同意').tap()
  await expect(button(page, '同意')).toBeHidden()
  await button(page, '返回').tap()
  await shows(count - 1)
  await button(page, '返回').tap()
  await expect(box).toHaveText(RegExp(`^${count - 1}`))
})

test('the records of a template go into a spreadsheet, which stays at hand', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/approve/template_management/index')
  await page.getByText('费用报销').filter({ visible: true }).tap()
  await page.getByText('审批记录').filter({ visible: true }).tap()
  // The count must not begin with 0, so there is at least one record to filter and export.
  await expect(page.getByText(/^共 [1-9]\d* 条记录$/)).toBeVisible()
  await button(page, '审批状态').tap()
  await button(page, '待处理').tap()
  // The choice stays while its sheet slides away.
  await expect(button(page, '待处理')).toHaveCount(1)
  await expect(card(page, '已通过')).toHaveCount(0)

  const download = page.waitForEvent('download')
  await button(page, '导出记录').tap()
  expect((await download).suggestedFilename()).toBe('费用报销审批记录.xlsx')
  await button(page, '已导出记录').tap()
  await expect(page.getByText('费用报销').filter({ visible: true })).toBeVisible()
})

test('what waits for an approver who leaves the company goes on to the next', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const clerk = service.accounts.find(({ name }) => name === '林晓燕')!
  await signIn(otherPhone, clerk.mobile)
  await otherPhone.goto(list(1))
  await card(otherPhone, '云栖厂房分包合同').tap()
  // Shows that the application really waits for this approver; without that, the step to the next
  // one would prove nothing.
  await expect(button(otherPhone, '同意')).toBeVisible()

  // A session straight from the service, apart from that of the phone, gives the token and the
  // departments needed to leave.
  const {
    token,
    record_cid,
    project_list = [],
  } = await signInUser(service.url, clerk.mobile, service.password)
  // The departments are left one by one and the company last, with an empty project id. Each
  // answer is checked, since the test makes no sense if the approver is still a member.
  for (const [path, project_id] of [
    ...project_list.map((project) => ['exitProject', project.project_id] as const),
    ['exitCompnay', ''] as const,
  ]) {
    const place = new URLSearchParams({ company_id: String(record_cid), project_id: String(project_id) })
    const left = await fetch(`${service.url}/api/personal/${path}?token=${token}`, {
      method: 'POST',
      body: place,
    })
    expect(await left.json()).toMatchObject({ code: 1 })
  }

  await signIn(page, service.accounts[0]!.mobile)
  await page.goto(list(1))
  await card(page, '云栖厂房分包合同').tap()
  await expect(page.getByText('已自动同意')).toBeVisible()
  await button(page, '同意').tap()
  await expect(state(page, '许敏的用章申请')).toContainText('已通过')
})

test('details can be added to what is applied for again without them', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[7]!.mobile)
  await page.goto('/#/pages/approve/approval/approval')
  await button(page, '费用报销').tap()
  await page.getByRole('button', { name: '费用类别' }).tap()
  await button(page, '确认').tap()
  await field(page, '报销总额').fill('100')
  // Deleted before sending, so that the application opened again below has to take new details
  // although it was sent without this one.
  await button(page, '删除费用明细1').tap()
  await button(page, '提交').tap()
  await button(page, '撤销').tap()
  await button(page, '重新提交').tap()
  await button(page, '添加明细').tap()
  await expect(field(page, '费用项目')).toHaveCount(2)
})

test('a stopped template says so before it is filled in, and keeps what was typed before', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[7]!.mobile)
  await page.goto('/#/pages/approve/approval/approval')
  await button(page, '加班').tap()
  await field(page, '小时数').fill('3')

  await signIn(otherPhone, service.accounts[0]!.mobile)
  await otherPhone.goto(`${service.url}/#/pages/approve/template_management/index`)
  await button(otherPhone, '加班').tap()
  await otherPhone.getByRole('switch', { name: '启用' }).tap()
  await expect(otherPhone.getByRole('switch', { name: '启用' })).not.toBeChecked()
  // The form's address comes from the first phone, so the stopped template is met without going
  // through the list of templates.
  await otherPhone.goto(page.url())
  await expect(otherPhone.getByText('该模板已停用')).toBeVisible()
  await expect(button(otherPhone, '提交')).toBeHidden()

  // These hours were typed before the template was stopped, and must outlast both the stop and the
  // reload.
  await page.reload()
  await expect(field(page, '小时数')).toHaveValue('3')
})
