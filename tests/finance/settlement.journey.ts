/*
 * Drives the finance, drawing and project pages of the app in a browser and checks what the user
 * sees after each step. Records come from two sources: some tests enter them through the forms,
 * others add them directly through recordsOf before the page opens. Every test starts signed in,
 * and those that need another account sign in a second time. A later step relies on the page the
 * step before it left open, so the order of the taps is part of each test.
 */
import type { Page } from '@playwright/test'
import { recordsOf } from '../records/recordsOf'
import { button, enterCompany, field, openApplication, shown } from '../screen'
import { expect, test } from '../test'

test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[3]!.mobile))

/**
 * The text matches as a part of the card's text, so '宏达钢材' also finds a folder renamed to '宏达钢材 2
 * 期'. Articles that are in the document but not displayed are left out.
 */
const card = (page: Page, text: string) =>
  page.locator('article', { hasText: text }).filter({ visible: true })

/**
 * Confirms the picker without turning it, so the field takes whatever date the picker offers on
 * opening.
 */
async function pickToday(page: Page, label: string) {
  await field(page, label).tap()
  await button(page, '确认').tap()
}

test('a received invoice lies in its folder, and counts in the sums of the folder and of all', async ({
  page,
}) => {
  await openApplication(page, '收发票')
  await button(page, '立即添加').tap()
  await field(page, '发票夹名称').fill('宏达钢材')
  await button(page, '保存').tap()
  await card(page, '宏达钢材').tap()

  // An invoice that isn't entered after all leaves nothing behind.
  await button(page, '添加发票').tap()
  // Leaves the form before anything is saved. The count of 1 further down would be 2 if this had
  // created an invoice.
  await button(page, '返回').tap()
  await button(page, '添加发票').tap()
  await field(page, '价税合计').fill('1130')
  await field(page, '税率').fill('13')
  // The total includes the tax: 1130 / 1.13 = 1000 net, which leaves 130.00 as tax.
  await expect(field(page, '税额')).toHaveValue('130.00')
  await pickToday(page, '开票日期')
  await button(page, '保存').tap()
  await expect(shown(page, '收到的发票（1）')).toBeVisible()
  await expect(shown(page, '税额¥130.00')).toBeVisible()
  await page.getByRole('tab', { name: '普通发票' }).tap()
  // The type was left at its preset, which the folder's card later counts as 专票, so the tab for
  // 普通发票 must not list this invoice.
  await expect(button(page, '详情')).toBeHidden()
  await page.getByRole('tab', { name: '全部' }).tap()
  await button(page, '详情').tap()
  await expect(shown(page, '¥130.00(13%)')).toBeVisible()
  await button(page, '关闭').tap()

  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  // The folder is renamed while it holds an invoice. The count must stay at 1, which shows that
  // the invoice still belongs to it.
  await field(page, '发票夹名称').fill('宏达钢材 2 期')
  await button(page, '保存').tap()
  await expect(page.getByRole('heading', { name: '宏达钢材 2 期' })).toBeVisible()
  await expect(shown(page, '收到的发票（1）')).toBeVisible()

  await button(page, '返回').tap()
  await expect(card(page, '宏达钢材 2 期')).toContainText('专票 1')
  await expect(shown(page, '¥1,130.00')).toBeVisible()
  await button(page, '发票记录').tap()
  await page.getByRole('button', { name: '全部类型' }).tap()
  // Playwright refuses to tap a locator with several matches, so the last visible one is taken
  // here.
  await page.getByText('普通发票').filter({ visible: true }).last().tap()
  await button(page, '确认').tap()
  // Its choices are buttons, too, until it has gone.
  await expect(page.getByRole('dialog', { name: '选择' })).toBeHidden()
  // With the other type chosen, the sum of all must drop to zero along with the list, not only the
  // cards.
  await expect(shown(page, '¥0.00')).toBeVisible()
  await expect(card(page, '宏达钢材')).toBeHidden()
  // The filter button now bears the chosen type as its name, so it can't be found as 全部类型 any
  // more.
  await page.getByRole('button', { name: '普通发票' }).tap()
  await page.getByText('专用发票').filter({ visible: true }).last().tap()
  await button(page, '确认').tap()
  await expect(card(page, '宏达钢材 2 期')).toContainText('¥1,130.00')
})

test('an invoice is deleted from its folder, and then the empty folder', async ({
  page,
  service,
  signIn,
}) => {
  // The records are added by one account and deleted by another, which signs in below.
  const records = await recordsOf(service, service.accounts[6]!.mobile)
  const folder = await records.add('发票夹', { 发票夹名称: '顺达砂石' })
  const invoice = { 发票夹: '顺达砂石', 开票方: '顺达砂石', 发票类型: '专用发票', 价税合计: '99' }
  // ext1 carries the id of the folder and so ties the invoice to it. The amount goes in twice, as
  // text in the form and as a number in price1.
  await records.add('收发票', invoice, { ext1: folder, price1: 99 })
  // Needs a page on which 编辑 can be tapped: the opened menu of the folder or the details of the
  // invoice. It doesn't check the outcome, because the first call is meant to be refused.
  const remove = async () => {
    await button(page, '编辑').tap()
    await button(page, '删除').tap()
    await button(page, '确认').tap()
  }
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '收发票', '滨江花园项目部')
  await card(page, '顺达砂石').tap()
  await button(page, '更多').tap()
  await remove()
  await expect(shown(page, '当前发票夹内有发票暂不支持删除')).toBeVisible()
  // The refusal leaves the edit form open, so one step back leads to the folder again.
  await button(page, '返回').tap()

  await button(page, '详情').tap()
  await remove()
  // Deleting the invoice must lead back to its folder, not to the list of folders. The heading is
  // checked first, since a missing count alone would also hold on a page that is still loading.
  await expect(page.getByRole('heading', { name: '顺达砂石' })).toBeVisible()
  await expect(shown(page, '收到的发票（1）')).toBeHidden()
  await button(page, '更多').tap()
  await remove()
  // This button belongs to the list of folders. Waiting for it makes sure that the card is looked
  // for on the right page.
  await expect(button(page, '发票记录')).toBeVisible()
  await expect(card(page, '顺达砂石')).toBeHidden()
})

test('an issued invoice is signed for, edited, and still signed for', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '开发票', '滨江花园项目部')
  await card(page, '待签收').first().tap()
  await button(page, '去填写 >').tap()
  await pickToday(page, '签收日期')
  // The date alone isn't enough: without a signer the form must refuse and keep the date for the
  // next attempt.
  await button(page, '更新').tap()
  await expect(shown(page, '请填写签收日期和签收人！')).toBeVisible()
  await field(page, '签收人').fill('沈国平')
  // The refusal has the HTTP status 200 and says no only by code 0 in its body. It is given once,
  // so the second tap reaches the service.
  await page.route(
    '**/api/form/yc_save*',
    (route) => route.fulfill({ json: { code: 0, msg: '您暂无权限' } }),
    {
      times: 1,
    },
  )
  await button(page, '更新').tap()
  await expect(shown(page, '您暂无权限')).toBeVisible()
  // A locator is looked up anew at each use, so this one also serves for the sheet that is opened
  // from the list at the end.
  const sheet = page.getByRole('dialog', { name: '发票详情' })
  await expect(sheet).toContainText('待签收')
  // Nothing is filled in again, so this succeeds only if the refused form has kept both date and
  // signer.
  await button(page, '更新').tap()
  await expect(sheet).toContainText('已签收')

  await button(page, '编辑').tap()
  await field(page, '备注').fill('已交甲方财务')
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/draw_bill\/index/)
  // After the edit the invoice must still count as signed for. Signer and remark together show
  // that the edit added the one without losing the other.
  await card(page, '已签收').first().tap()
  await expect(sheet).toContainText('沈国平')
  await expect(sheet).toContainText('已交甲方财务')
})

test('a new invoice opens from the message about it, and from a search', async ({
  page,
  service,
  signIn,
}) => {
  const records = await recordsOf(service, service.accounts[6]!.mobile)
  // Added before the user signs in, so that the message about it is already there when the
  // messages are opened.
  await records.add('开发票', { 发票号码: '26330001', 价税合计: '99' }, { price1: 99 })
  await signIn(page, service.accounts[2]!.mobile)
  await enterCompany(page, '消息')
  const row = (name: string) => page.locator('.message-row', { hasText: name }).filter({ visible: true })
  await row('滨江花园项目部').tap()
  await row('开发票').tap()
  await page.getByText('26330001').filter({ visible: true }).last().tap()
  const sheet = page.getByRole('dialog', { name: '发票详情' })
  await expect(sheet).toContainText('¥99.00')
  await button(page, '去填写 >').tap()
  await pickToday(page, '签收日期')
  await field(page, '签收人').fill('沈国平')
  await button(page, '更新').tap()
  await expect(shown(page, '操作成功')).toBeVisible()
  await expect(sheet).toContainText('已签收')

  await page.goto('/#/pages/search/search')
  // Going to an address that differs only behind the # loads no new document. The reload starts
  // the app afresh on the search page.
  await page.reload()
  await page.getByRole('searchbox').fill('26330001')
  await page.getByRole('searchbox').press('Enter')
  await shown(page, '26330001').tap()
  await expect(sheet).toContainText('¥99.00')
})

test('a revised drawing is returned with a reason, submitted again and completed', async ({ page }) => {
  await openApplication(page, '修订竣工图')
  await button(page, '立即添加').tap()
  await field(page, '修订内容').fill('一层平面图')
  await button(page, '保存').tap()
  await button(page, '提交审阅').tap()
  await button(page, '退回修订').tap()
  // The first attempt has no reason and must be refused, with the dialog left open for the text.
  await button(page, '退回').tap()
  await expect(shown(page, '请输入拒绝原因')).toBeVisible()
  await page.getByPlaceholder('请输入退回原因').fill('缺图签')
  await button(page, '退回').tap()
  // Kept as a locator because it is needed twice: the reason must show after the return and be
  // gone once the drawing is submitted again.
  const reason = shown(page, '审阅退回理由：缺图签（吴海涛）')
  await expect(reason).toBeVisible()

  await button(page, '返回').tap()
  await expect(card(page, '一层平面图')).toContainText('审阅退回')
  await card(page, '一层平面图').tap()
  await button(page, '重新提交审阅').tap()
  await expect(reason).toBeHidden()
  await button(page, '确认完成').tap()
  await expect(button(page, '重启修订')).toBeVisible()
  await button(page, '返回').tap()
  await page.getByRole('tab', { name: '已完成' }).tap()
  await expect(card(page, '一层平面图')).toBeVisible()
})

test('a drawing of the library leads to its revisions, and can be added to one', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '修订竣工图', '滨江花园项目部')
  await shown(page, '按图索骥').tap()
  await button(page, '去查询').tap()
  await page.getByRole('link', { name: '配电干线图' }).tap()
  await button(page, '确定').tap()
  // The pattern asks for a first digit from 1 to 9, so a result of 0 doesn't pass.
  await expect(page.getByText(/^查询结果（[1-9]/)).toBeVisible()
  await page.getByRole('link').filter({ visible: true }).first().tap()
  await expect(shown(page, '配电干线图.png')).toBeVisible()

  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await button(page, '相关图纸').tap()
  await page.getByRole('link', { name: '门窗大样图' }).tap()
  await button(page, '确定').tap()
  await button(page, '保存').tap()
  // One drawing was picked just now. The count of 3 shows that it joined those already in the
  // record instead of replacing them.
  await expect(shown(page, '相关图纸（3）')).toBeVisible()
})

test('a final account goes from submission to agreement', async ({ page }) => {
  // Finds the current step by its ARIA mark, so the checks depend on what is announced as current
  // and not on colours.
  const step = page.locator('[aria-current=step]').filter({ visible: true })
  await openApplication(page, '结算资料')
  await expect(step).toHaveText('待申报')
  await button(page, '填报').first().tap()
  await pickToday(page, '送审日期')
  await field(page, '送审价').fill('1200000')
  await button(page, '更新').tap()
  await expect(step).toHaveText('已送审')
  await button(page, '填报').tap()
  await field(page, '结算价').fill('1150000')
  // Refuses one approval. The step must stay at 已送审 and the price in its field, so that the next
  // tap can send it unchanged.
  await page.route(
    '**/api/form/save_approval*',
    (route) => route.fulfill({ json: { code: 0, msg: '暂无权限' } }),
    {
      times: 1,
    },
  )
  await button(page, '更新').tap()
  await expect(shown(page, '暂无权限')).toBeVisible()
  await expect(step).toHaveText('已送审')
  await expect(field(page, '结算价')).toHaveValue('1150000')
  await button(page, '更新').tap()
  await expect(step).toHaveText('审核通过')
})

test('whoever runs a new project department describes its project', async ({ page }) => {
  await openApplication(page, '工程概况')
  await button(page, '修改施工单位').tap()
  await page.getByPlaceholder('请输入内容').fill('青禾建设')
  await button(page, '确定').tap()
  await button(page, '删除勘察单位').tap()
  await button(page, '删除').tap()
  await button(page, '保存').tap()
  await expect(button(page, '编辑')).toBeVisible()
  // Leaves and opens the page again, so that the values checked are those of the record and not
  // what the edit left on the screen.
  await button(page, '返回').tap()
  await button(page, '工程概况').tap()
  await expect(shown(page, '青禾建设')).toBeVisible()
  await expect(shown(page, '勘察单位')).toBeHidden()
})

test('two who describe a project at once lose nothing of each other', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  // Changes one fact without saving it. Saving stays with the caller, because the order of the two
  // saves is what this test is about.
  const describe = async (phone: Page, fact: string, text: string) => {
    await button(phone, `修改${fact}`).tap()
    await phone.getByPlaceholder('请输入内容').fill(text)
    await button(phone, '确定').tap()
  }
  await signIn(otherPhone, service.accounts[0]!.mobile)
  await openApplication(otherPhone, '工程概况', '城东中学项目部')
  // Both phones have to open the project before either saves. Otherwise the second would start
  // from the new state and there would be no conflict.
  await openApplication(page, '工程概况')

  await describe(page, '施工单位', '青禾建设')
  await describe(otherPhone, '监理单位', '恒正监理')
  await button(otherPhone, '删除勘察单位').tap()
  await button(otherPhone, '删除').tap()
  await button(otherPhone, '保存').tap()
  await expect(button(otherPhone, '编辑')).toBeVisible()

  // This phone still holds the old state, so its first save is refused. The form then joins both
  // sides: the other's new supervisor and deletion, and its own unsaved builder.
  await button(page, '保存').tap()
  await expect(shown(page, '陈建华已修改过此内容，请核对最新内容后再操作')).toBeVisible()
  await expect(shown(page, '恒正监理')).toBeVisible()
  await expect(shown(page, '勘察单位')).toBeHidden()
  await expect(shown(page, '青禾建设')).toBeVisible()
  // The form now rests on the latest state, so the same button succeeds without anything being
  // entered again.
  await button(page, '保存').tap()
  await expect(button(page, '编辑')).toBeVisible()
  await expect(shown(page, '恒正监理')).toBeVisible()
})
