/*
 * Exercises the workbench's record books end to end: filling in forms, moving records between
 * states, linking, following, deleting, and scrolling long lists. Most tests run as a user whose
 * project department starts empty, and either write a record through the pages or put one in place
 * with recordsOf before opening the book. Others sign in again as somebody with plenty of data or
 * a company-wide view. Where timing or failure matters, a route holds back or replaces a reply of
 * the service, and the assertions then check what the page made of it.
 */
import type { Page } from '@playwright/test'
import { recordsOf } from './recordsOf'
import { button, comeBackToApp, enterCompany, shown } from '../screen'
import { expect, test } from '../test'

const book = (folder: string) => `/#/pages/project/workbench/${folder}/index`
/**
 * Matches by contained text among visible cards, so a list that remains in the document beneath a
 * details page doesn't count.
 */
const card = (page: Page, text: string) =>
  page.locator('article', { hasText: text }).filter({ visible: true })

/**
 * Fills the fields by their labels in the order given, then saves. Fields that aren't named keep
 * what they hold, which lets an edit pass just the changed value.
 */
async function save(page: Page, values: Record<string, string>) {
  for (const [title, value] of Object.entries(values)) await page.getByLabel(title).fill(value)
  await button(page, '保存').tap()
}

async function edit(page: Page) {
  await button(page, '更多').tap()
  await button(page, '编辑').tap()
}

// This project department has no records of its own.
test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[3]!.mobile))

test('a visa sheet goes from draft to approval, with its tab, count and total', async ({ page }) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).filter({ visible: true })
  await page.goto(book('visa_application_form'))
  await button(page, '立即添加').tap()
  await save(page, { 编号: 'QZ-1', 主题: '加固' })

  // Without a price the sheet counts as a draft, and the list opens on the tab where the record
  // landed.
  await expect(tab('草稿 1')).toHaveAttribute('aria-selected', 'true')
  await card(page, 'QZ-1').tap()
  await expect(page.getByText('【已审定】后可填报')).toBeVisible()
  await expect(button(page, '更新状态')).toBeHidden()
  await edit(page)
  // Entering a price is what moves the record on: the draft count falls to 0 and the next tab
  // rises to 1.
  await save(page, { 申报价: '8000' })

  await expect(tab('待申报 1')).toHaveAttribute('aria-selected', 'true')
  await expect(tab('草稿 0')).toBeVisible()
  // With one record in the tab, its own amount and the total are the same figure, so it appears
  // twice.
  await expect(shown(page, '¥8,000.00')).toHaveCount(2)
  await card(page, 'QZ-1').tap()

  await button(page, '更新状态').tap()
  const sheet = page.locator('.sheet')
  await sheet.getByText('已审定').tap()
  // Neither an empty amount nor one written in words may be accepted, and the sheet stays open for
  // another try.
  for (const wrong of ['', '七千五']) {
    await page.getByPlaceholder('请输入金额').fill(wrong)
    await button(page, '更新').tap()
    await expect(page.getByText('请输入审定金额')).toBeVisible()
  }
  await page.getByPlaceholder('请输入金额').fill('7500')
  await button(page, '更新').tap()
  await expect(sheet).toBeHidden()
  await expect(shown(page, '¥7,500.00')).toBeVisible()

  // Whoever only looks doesn't choose another state for the next time.
  for (const close of ['取消', '关闭']) {
    await button(page, '更新状态').tap()
    // Each round starts by checking the stored state, so a choice left over from the previous
    // closing would be caught here.
    await expect(sheet.getByRole('radio', { name: '已审定' })).toBeChecked()
    await sheet.getByText('待申报').tap()
    await sheet.getByRole('button', { name: close }).tap()
    await expect(sheet).toBeHidden()
  }
  await button(page, '更新状态').tap()
  await expect(sheet.getByRole('radio', { name: '已审定' })).toBeChecked()
  await button(page, '取消').tap()

  // An edit would take the approval back.
  await edit(page)
  // Saving without any change is enough to bring up the warning. Cancelling it must leave the
  // approval standing, as the tab count and the 7,500 show afterwards.
  await button(page, '保存').tap()
  await expect(page.getByText('已填报的审定金额将被清空')).toBeVisible()
  await button(page, '取消').tap()
  // The first step back leaves the form for the details, the next one leaves the details for the
  // list.
  await button(page, '返回').tap()

  await button(page, '返回').tap()
  await expect(tab('已审定 1')).toHaveAttribute('aria-selected', 'true')
  await expect(card(page, 'QZ-1')).toContainText('审批价')
  await expect(shown(page, '¥7,500.00')).toHaveCount(2)
  await button(page, '返回').tap()
  await expect(page).toHaveURL(/pages\/project\/index/)
})

test('a payment declaration is approved with an amount of its own, and the approval taken back', async ({
  page,
  service,
}) => {
  const records = await recordsOf(service, service.accounts[3]!.mobile)
  // The amount is given twice, once as a form field and once as the price1 column that is sent
  // beside the form.
  await records.add('工程款报审', { 申报金额: '500000', 申报时间: '2026-05-25' }, { price1: 500000 })
  await page.goto(book('engineering_approval'))
  await expect(page.getByText('正在申报中¥500,000.00')).toBeVisible()

  await card(page, '申报中').tap()
  await button(page, '填报审定信息').tap()
  await page.getByLabel('审定金额').fill('480000')
  // The amount alone isn't enough: approval is refused until a date has been picked.
  await button(page, '审定').tap()
  await expect(page.getByText('请选择审定时间')).toBeVisible()
  await page.getByLabel('审定时间').tap()
  await button(page, '确认').tap()
  await button(page, '审定').tap()
  await expect(shown(page, '¥480,000.00')).toBeVisible()

  await page.goBack()
  // The 500,000 declared leaves the pending sum entirely, while the approved sum grows by 480,000,
  // the amount that was granted.
  await expect(page.getByText('正在申报中¥0.00')).toBeVisible()
  await expect(page.getByText('累计已审定¥480,000.00')).toBeVisible()
  await card(page, '已审定').tap()
  await button(page, '撤销审定').tap()
  await button(page, '撤销').tap()
  // Taking the approval back brings the button for entering it again, and the approved figures
  // disappear.
  await expect(button(page, '填报审定信息')).toBeVisible()
  await expect(shown(page, '审定信息')).toBeHidden()
})

test('the cost of a design change shows only once the service has taken it', async ({ page, service }) => {
  const records = await recordsOf(service, service.accounts[3]!.mobile)
  const id = await records.add('设计变更单', { 编号: 'BG-1', 主题: '梁截面调整' })
  await page.goto(book('design_change'))
  await expect(card(page, 'BG-1')).toContainText('未填报')
  await card(page, 'BG-1').tap()

  const cost = page.getByPlaceholder('请输入')
  // An empty cost can't be submitted, while a negative one is allowed, since a change may save
  // money.
  await expect(button(page, '填报')).toBeDisabled()
  await cost.fill('-800')
  // The first save is answered here and never reaches the service, so the page must show the
  // refusal and keep the typed figure. Later saves go through.
  await page.route('**/api/form/save*', (route) => route.fulfill({ json: { code: 0, msg: '您暂无权限' } }), {
    times: 1,
  })
  await button(page, '填报').tap()
  await expect(page.getByText('您暂无权限')).toBeVisible()
  await expect(cost).toHaveValue('-800')

  // Somebody else has been quicker: the user hears of it, keeps what he has typed, and decides.
  await records.add('设计变更单', {}, { id, msg_type: 8, cost_num: 500 })
  // This tap meets the colleague's 500 and stores nothing; the second tap, made after the warning,
  // replaces it with -800.
  await button(page, '填报').tap()
  await expect(page.getByText('已修改过此内容')).toBeVisible()
  await expect(cost).toHaveValue('-800')
  await button(page, '填报').tap()
  await expect(shown(page, '-￥800.00')).toBeVisible()

  // What he has seen of a colleague's figure he can correct at once.
  await records.add('设计变更单', {}, { id, msg_type: 8, cost_num: 600 })
  // Returning to the app makes the page fetch the record again. As the 600 is now on screen, the
  // correction to 700 needs one tap and no warning.
  await comeBackToApp(page)
  await expect(shown(page, '￥600.00')).toBeVisible()
  await button(page, '修改').tap()
  await cost.fill('700')
  await button(page, '填报').tap()
  await expect(shown(page, '￥700.00')).toBeVisible()
  await page.goBack()
  await expect(card(page, 'BG-1')).toContainText('¥700.00')
})

test('a record is linked to another, and leads there', async ({ page, service }) => {
  const records = await recordsOf(service, service.accounts[3]!.mobile)
  await records.add('指令单', { 编号: 'ZL-1', 主题: '停工' })
  await page.goto('/#/pages/form/index?title=联系单')
  await page.getByLabel('编号').fill('LX-1')
  // The link is chosen while the record is still unsaved, so it has to be kept until the save
  // further down stores both together.
  await button(page, '关联表单').tap()
  const sheet = page.locator('.sheet')
  await sheet.getByText('停工').tap()
  await button(page, '确定').tap()
  await save(page, { 主题: '复工' })

  await expect(page.getByRole('heading', { name: '复工' })).toBeVisible()
  await page.getByRole('button', { name: '停工' }).tap()
  await expect(page.getByText('指令单详情')).toBeVisible()
  // The link is visible from the other end too: the instruction counts one record that refers to
  // it.
  await expect(page.getByText('被关联表单（1）')).toBeVisible()
})

test('a contact sheet is written, followed, changed and deleted from the workbench', async ({ page }) => {
  await page.goto('/#/pages/project/index')
  await page.getByRole('tab', { name: '工作台' }).tap()
  await button(page, '联系单').tap()
  await button(page, '添加').tap()
  // The characters &, + and % have a meaning in addresses and form bodies. Any place that passes
  // the subject on without encoding it would cut or change the heading checked next.
  await save(page, { 编号: 'LX-1', 主题: '钢筋 A&B+C 100%' })

  await expect(page.getByRole('heading', { name: '钢筋 A&B+C 100%' })).toBeVisible()
  await button(page, '更多').tap()
  await button(page, '关注').tap()
  await button(page, '取消关注').tap()
  await expect(button(page, '关注')).toBeVisible()
  await button(page, '操作记录').tap()
  await page.goBack()
  // The menu is still open after coming back from the history, so the edit entry is tapped without
  // opening the menu first.
  await button(page, '编辑').tap()
  await save(page, { 主题: '钢筋整改' })
  await expect(page.getByRole('heading', { name: '钢筋整改' })).toBeVisible()

  await edit(page)
  await page.locator('.navbar-button').filter({ visible: true }).first().tap()
  await button(page, '确认').tap()
  // After a deletion the user must land on the list, not on the details of a record that is gone.
  await expect(page).toHaveURL(/contact_form\/index/)
  await expect(button(page, '立即添加')).toBeVisible()
})

test('a record that is corrected from the company side counts where it lies', async ({
  page,
  service,
  signIn,
}) => {
  // Both records are made as the project user. The page then signs in as another account, which
  // replaces the sign-in done before each test.
  const records = await recordsOf(service, service.accounts[3]!.mobile)
  const contract = await records.add('施工合同', { 合同名称: '教学楼总包', 合同性质: '主合同' })
  const review = await records.add('图纸自会审', { 主题: '结构图' })
  await signIn(page, service.accounts[0]!.mobile)
  await enterCompany(page, '公共资源')

  // Another project department has a main contract, too.
  await page.goto(`/#/pages/form/index?title=施工合同&id=${contract}`)
  await expect(page.getByRole('radio', { name: '主合同' })).toBeChecked()
  await page.goto(`/#/pages/form/index?title=图纸自会审&id=${review}`)
  await button(page, '选择参加人员').tap()
  // The people offered must come from the department the record belongs to, although the user
  // stands at company level.
  await expect(page.locator('.sheet')).toContainText('吴海涛')
  await expect(page.locator('.sheet')).not.toContainText('周志强')

  await page.goto(book('contact_form'))
  await button(page, '添加').tap()
  // A new record needs a department to lie in, and none is chosen at company level.
  await expect(page.getByText('请先选择项目部')).toBeVisible()
})

test('long lists keep their place while a record is looked at', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  const cards = page.locator('article').filter({ visible: true })
  // Takes the card counts expected after each load. Scrolling to the last card fetches the next
  // batch, so 15, 30, 32 means two full batches and a rest of 2. Afterwards it opens the last card
  // and returns, where both the position and the full count must be unchanged.
  const lookAtLast = async (counts: number[]) => {
    for (const count of counts) {
      await expect(cards).toHaveCount(count)
      await cards.last().scrollIntoViewIfNeeded()
    }
    await cards.last().tap()
    await expect(page).toHaveURL(/details/)
    await button(page, '返回').tap()
    await expect(cards.last()).toBeInViewport()
    await expect(cards).toHaveCount(counts.at(-1)!)
  }
  await page.goto(book('send_receive'))
  await lookAtLast([15, 30, 32])
  await page.goto(book('visa_application_form'))
  await page.getByRole('tab', { name: '已审定' }).tap()
  await lookAtLast([15, 20])
})

test('a record that did not come is asked for again', async ({ page, service }) => {
  const records = await recordsOf(service, service.accounts[3]!.mobile)
  await records.add('施工方案', { 方案名称: '高支模方案' })
  // One reply carries code 0 and no data; the retry is passed to the service and succeeds.
  await page.route('**/api/form/get_info*', (route) => route.fulfill({ json: { code: 0 } }), { times: 1 })
  await page.goto(book('construction_plan'))
  await card(page, '高支模方案').tap()
  await page.getByText('点按重试').tap()
  await expect(page.getByRole('heading', { name: '高支模方案' })).toBeVisible()
})

test('cards of another tab never come late into the shown one', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto(book('visa_application_form'))
  // Holds back the replies for one tab by 800 ms, long enough for the other tab to be chosen and
  // filled first.
  await page.route('**/api/form/get_list*check_status2=1&*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 800))
    await route.continue()
  })
  // Waiting begins before the taps so the response can't slip by. It is awaited before counting,
  // because the check would prove nothing if the late cards hadn't arrived yet.
  const late = page.waitForResponse('**/api/form/get_list*check_status2=1&*')
  await page.getByRole('tab', { name: '待申报' }).tap()
  await page.getByRole('tab', { name: '已审定' }).tap()
  await late
  await expect(card(page, '审批价')).toHaveCount(15)
  await expect(card(page, '申报价')).toHaveCount(0)
})
