/*
 * Walks through the ledgers and registers of a project, from creating one to the sums it shows,
 * and through saves that collide, come late or fail. The third account signs in on the page before
 * each test; where a second phone takes part, the first account uses it as the colleague. The
 * helpers look only at visible elements and settle for one of several matches. Totals, counts and
 * messages in the page are the evidence, so most steps wait for a text before they go on.
 */
import type { Page } from '@playwright/test'
import { recordsOf } from '../records/recordsOf'
import { dragUp, field } from '../screen'
import { expect, test } from '../test'

/**
 * Takes the first visible match, since a text may stand in several places and the assertion would
 * refuse more than one.
 */
const sees = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible()
/**
 * The last visible match gets the tap: where a name occurs twice, that is the one further down the
 * document.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).last().tap()
/** The last icon of the top bar. */
const pressInBar = (page: Page) => page.locator('.navbar-button').filter({ visible: true }).last().tap()

/**
 * Saving asks for confirmation, hence two taps. It doesn't wait for the result, so callers have to
 * look for a message or a changed page themselves.
 */
async function submit(page: Page) {
  await press(page, '保存')
  await press(page, '确认')
}

test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[2]!.mobile))

test('a ledger with its types in a new order prices what is used by the month', async ({ page }) => {
  await page.goto('/#/pages/project/workbench/employment_ledger/index')
  await sees(page, '台账金额')
  await pressInBar(page)
  // Submitted empty first, to see the name demanded; the question is then cancelled and the same
  // form filled.
  await submit(page)
  await sees(page, '请输入台账名称')
  await press(page, '取消')
  await field(page, '台账名称').fill('顺达班组')
  await field(page, '联系人').fill('赵顺达')
  for (const type of ['杂工', '木工']) {
    await press(page, '添加')
    await field(page, '名称').last().fill(type)
    // Only this type gets prices, 300 a work day and 50 an overtime hour. The other stays without,
    // so that both cases show up in the sums below.
    if (type === '木工') {
      await page.getByRole('switch').tap()
      await field(page, '工日单价').fill('300')
      await field(page, '加班单价').fill('50')
    }
    await press(page, '确定')
    await expect(page.getByRole('heading', { name: type })).toBeVisible()
  }
  await submit(page)
  const row = page.locator('article').filter({ hasText: '顺达班组' })
  await expect(row).toContainText('台账金额：无')
  await row.tap()
  // A locator searches anew at each use, so this one reads the order both before and after the
  // drag.
  const names = page.locator('h3').filter({ hasText: /^(杂工|木工)$/, visible: true })

  await pressInBar(page)
  await press(page, '编辑')
  await expect(names).toHaveText(['杂工', '木工'])
  // Pulls the last type up by 108 pixels, past the one above it. The drag itself stores the order;
  // no save follows.
  await dragUp(page, page.getByRole('button', { name: '移动' }).last(), 108)
  await sees(page, '排序已保存')
  await expect(names).toHaveText(['木工', '杂工'])
  await page.goBack()

  await press(page, '十 添加记录')
  await press(page, '选择')
  // The picker has to offer the types in the order just dragged, not in the one they were added
  // in.
  await expect(page.locator('.van-cell__title').filter({ hasText: /^(杂工|木工)$/ })).toHaveText([
    '木工',
    '杂工',
  ])
  await page.getByText('木工').filter({ visible: true }).last().tap()
  await field(page, '数量').fill('5')
  // Going back with a half-filled form brings up a question; staying must keep the quantity.
  await page.goBack()
  await press(page, '继续填写')
  // A full-width digit, as Chinese keyboards produce, has to count as 2.
  await field(page, '合计用时').fill('２')
  await page.getByPlaceholder('0', { exact: true }).fill('3')
  await page.getByRole('radio', { name: '有' }).tap()
  await page.getByPlaceholder('金额').fill('100')
  // 2 x 300 = 600 for the days, 3 x 50 = 150 for the hours and 100 on top make 850.
  await sees(page, '2工日x300元/工日+3小时x50元/小时+100元=850元')
  await submit(page)
  await press(page, '继续添加')

  await press(page, '选择')
  await page.getByText('杂工').filter({ visible: true }).last().tap()
  // This type has no prices, so the form points to the ledger, where they can be set.
  await sees(page, '如需启用，请编辑台账。')
  await field(page, '数量').fill('1')
  // As phones do by themselves.
  page.once('dialog', (question) => question.accept())
  // The listener above has to be there before the reload, which may ask whether to leave. The
  // quantity typed so far must come back afterwards.
  await page.reload()
  await expect(field(page, '数量')).toHaveValue('1')
  await field(page, '合计用时').fill('1')
  await submit(page)
  await press(page, '结束添加')

  // The second line has no price and adds nothing, so the total is still the 850 of the first.
  await sees(page, '￥850.00')
  const month = page.getByRole('button', { name: '不含末统计' })
  await expect(month).toContainText('¥850.00')
  // The unpriced line is counted apart, with its one work day and one person, instead of passing
  // for zero money.
  await expect(page.getByRole('button', { name: '未统计' })).toContainText('1工日（1人）')
  await press(page, '筛选')
  await press(page, '全部工种')
  await page.locator('.van-picker').getByText('木工').tap()
  await press(page, '确认')
  // The filter leaves only the priced type, and with it nothing that is uncounted.
  await expect(page.getByRole('button', { name: '未统计' })).toBeHidden()

  await page.getByRole('button', { name: '2工日+3小时' }).tap()
  await press(page, '计算式')
  await sees(page, '2工日x300元/工日+3x50元/小时+100元=850元')
})

test('a register adds up its usage records, also copied ones', async ({ page }) => {
  // Looked up again at each use, so it follows the list as records are added and sorted.
  const uses = page.locator('article').filter({ hasText: '工 日', visible: true })
  await page.goto('/#/pages/project/workbench/sporadic_labor/index')
  await sees(page, '最近用工时间')
  await pressInBar(page)
  await field(page, '登记簿名称').fill('抢险登记簿')
  await press(page, '保存')
  await page.getByText('抢险登记簿').filter({ visible: true }).tap()
  await sees(page, '累计用工：0工日')

  await press(page, '添加记录')
  await field(page, '区域/部位').fill('基坑南侧')
  await field(page, '用工日期').tap()
  await press(page, '确认')
  await page.getByRole('textbox', { name: '工日' }).filter({ visible: true }).fill('1.1')
  await press(page, '保存')
  // Works only while there is a single record, since a tap on several matches throws. The copy is
  // made from its details.
  await uses.tap()
  await page.locator('.navbar-button').filter({ visible: true }).first().tap()
  await press(page, '确定')
  await page.getByRole('textbox', { name: '工日' }).filter({ visible: true }).fill('2.2')
  await press(page, '保存')
  await expect(uses).toHaveCount(2)
  // 1.1 + 2.2 gives 3.3000000000000003 in floating point, so the sum has to be rounded to read
  // 3.3.
  await sees(page, '累计用工：3.3工日')

  // Choosing the same order twice turns it round: the copy, being newest, is on top after the
  // first choice and at the bottom after the second.
  for (const newest of [uses.first(), uses.last()]) {
    await press(page, '排序方式')
    await page.getByText('最近更新', { exact: true }).filter({ visible: true }).tap()
    await expect(newest).toContainText('2.2工日')
  }
  await sees(page, '累计用工：3.3工日')
  await page.goBack()
  const register = page.locator('article').filter({ hasText: '抢险登记簿', visible: true })
  await expect(register).toContainText('2条')

  await register.tap()
  await pressInBar(page)
  await press(page, '编辑')
  await press(page, '删除')
  // The question has to say how many records go along with the register.
  await sees(page, '其中的2条使用记录将一并删除')
  await press(page, '确认')
  await expect(register).toBeHidden()
})

test('a supplier that was missing is added, picked and handed back to the form', async ({
  page,
  service,
  signIn,
}) => {
  // The library is the company's.
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/form/index?title=供应合同')
  // Filled in before the picker opens, to prove at the end that the form has kept its other
  // values.
  await field(page, '合同名称').fill('围挡供货合同')
  await field(page, '供应商').tap()
  await sees(page, '选择供应商')
  await press(page, '添加')
  await field(page, '供应商名称').fill('长城围挡厂')
  await press(page, '确定')
  // The new supplier has to be found by the search at once, without the picker being opened again.
  await page.getByPlaceholder('搜索').fill('长城')
  await page.getByText('长城围挡厂').filter({ visible: true }).tap()
  await expect(field(page, '供应商')).toContainText('长城围挡厂')
  await expect(field(page, '合同名称')).toHaveValue('围挡供货合同')
})

test('a ledger that did not load offers no form that could be saved over it', async ({ page, service }) => {
  await page.goto('/#/pages/project/workbench/employment_ledger/index')
  const row = page.locator('article').first()
  // Noted from the list, to compare with the form once it has loaded.
  const name = await row.locator('h3, h2').first().innerText()
  await row.tap()
  await sees(page, '累计金额')
  await pressInBar(page)
  const details = `${service.url}/api/use_work/tz_info?*`
  // An answer with code 0 and no data plays the failed load. It is put in place only after the
  // ledger itself is open, so just the edit form meets it.
  await page.route(details, (route) => route.fulfill({ json: { code: 0 } }))
  await press(page, '编辑')
  await sees(page, '点按重试')
  // Checked after the retry text is visible; earlier, a page not yet drawn would have no save
  // button either.
  await expect(page.getByRole('button', { name: '保存' }).filter({ visible: true })).toHaveCount(0)
  await page.unroute(details)
  // With the real answer back, the retry has to fill the form in place.
  await press(page, '点按重试')
  await expect(field(page, '台账名称')).toHaveValue(name)
})

test('a register and its usage record open from the search', async ({ page, service }) => {
  const records = await recordsOf(service, service.accounts[2]!.mobile)
  // Both records are written straight to the service. The id returned for the register goes into
  // the usage record as ext1, which ties the two together.
  const ext1 = await records.add('零星机械', { 登记簿名称: '疏浚登记簿' })
  await records.add('零星机械-添加使用记录', { '区域/部位': '疏浚河段' }, { ext1 })
  await page.goto('/#/pages/search/search')
  await page.getByPlaceholder('搜索').fill('疏浚')
  await page.getByPlaceholder('搜索').press('Enter')
  await press(page, '疏浚登记簿')
  await sees(page, '累计用时：')
  await page.goBack()
  // The results must still be there after the way back from the first hit.
  await press(page, '疏浚河段')
  await sees(page, '使用详情')
})

test('two who correct the same day of a ledger both find their figures in it', async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  await signIn(otherPhone, service.accounts[0]!.mobile)
  // Days are buttons whose name begins with a date, so four digits and a hyphen find them.
  const use = page
    .getByRole('button', { name: /^\d{4}-/ })
    .filter({ visible: true })
    .first()
  await page.goto('/#/pages/project/workbench/employment_ledger/index')
  await page.locator('article').filter({ hasText: '大勇木工班组' }).first().tap()
  await use.tap()
  await press(page, '编辑')
  // The second phone opens the same form before either saves, so both start from the same state.
  await otherPhone.goto(page.url())

  await field(page, '数量').fill('9')
  await field(otherPhone, '备注').fill('夜班')
  await submit(otherPhone)
  await sees(otherPhone, '保存成功')

  // The first save is refused with the colleague's name. The form then holds both changes, the
  // note 夜班 from the other phone and the quantity 9 typed here, and the second save stores them.
  await submit(page)
  await sees(page, /陈建华已修改过此内容/)
  await expect(field(page, '备注')).toHaveValue('夜班')
  await expect(field(page, '数量')).toHaveValue('9')
  await submit(page)
  await use.tap()
  await sees(page, '夜班')
})

test('a day that is left without a line is deleted, but not with what a colleague has added', async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  await signIn(otherPhone, service.accounts[0]!.mobile)
  const days = page.getByRole('button', { name: /^\d{4}-/ }).filter({ visible: true })
  await page.goto('/#/pages/project/workbench/mechanical_ledger/index')
  await page.locator('article').first().tap()
  await days.first().waitFor()
  const before = await days.count()
  await days.first().tap()
  await press(page, '编辑')
  // Waits for the form, so that the address handed to the second phone is that of the form and not
  // of the page before.
  await field(page, '数量').waitFor()
  await otherPhone.goto(page.url())
  await field(otherPhone, '备注').fill('夜班')
  await submit(otherPhone)
  await sees(otherPhone, '保存成功')

  // Takes out the only line and saves. As nothing is left to store, saving asks whether to delete
  // the day, and that is confirmed.
  const removeDay = async () => {
    await press(page, '删除')
    await press(page, '保存')
    await page.getByRole('dialog', { name: '使用记录' }).getByRole('button', { name: '删除' }).tap()
  }
  await removeDay()
  await sees(page, /陈建华已修改过此内容/)
  // The refused attempt has brought the colleague's version into the form, so the same steps are
  // needed once more, now knowing of the note.
  await removeDay()
  await sees(page, '删除成功')
  await expect(days).toHaveCount(before - 1)
})

test('who does not wait until a day is stored leaves its form, and finds the day', async ({ page }) => {
  const days = page.getByRole('button', { name: /^\d{4}-/ }).filter({ visible: true })
  await page.goto('/#/pages/project/workbench/employment_ledger/index')
  await page.locator('article').filter({ hasText: '大勇木工班组' }).first().tap()
  await days.first().waitFor()
  const before = await days.count()
  await press(page, '十 添加记录')
  await press(page, '选择')
  await page.locator('.van-cell__title').filter({ hasText: '砌筑工', visible: true }).tap()
  await field(page, '数量').fill('5')
  await field(page, '合计用时').fill('2')
  // Does nothing until the route handler puts in the function that releases the held answer.
  let answer = () => {}
  await page.route('**/save_log*', async (route) => {
    // The service has stored the day once this returns; only its answer is kept from the page.
    const response = await route.fetch()
    await new Promise<void>((done) => (answer = done))
    await route.fulfill({ response })
  })
  // Set up before the save so the request can't be missed. Leaving only after it has gone out
  // makes sure there is something to store.
  const sent = page.waitForRequest('**/save_log*')
  await submit(page)
  await sent
  await page.goBack()
  await press(page, '离开')
  await sees(page, '累计金额')
  answer()
  // The list was opened while the answer was still held, and must gain the day once it arrives.
  await expect(days).toHaveCount(before + 1)
})

test('who cancels a deletion that gets no answer is let go, and no key repeats it', async ({ page }) => {
  await page.goto('/#/pages/project/workbench/employment_ledger/index')
  await page.locator('article').first().tap()
  await sees(page, '累计金额')
  await pressInBar(page)
  await press(page, '编辑')
  // Narrows the buttons of the top bar to the one labelled for deletion.
  await page.locator('.navbar-button').and(page.getByLabel('删除')).tap()
  const question = page.getByRole('dialog', { name: '是否确认删除当前表单' })
  let calls = 0
  // Counts the call and neither continues nor answers it, so the deletion stays pending.
  await page.route('**/use_work/del?*', () => void calls++)
  await question.getByRole('button', { name: '确认' }).tap()
  await expect.poll(() => calls).toBe(1)
  const focused = () => page.evaluate(() => document.activeElement?.outerHTML)
  const before = await focused()
  await page.keyboard.press('Tab')
  // While the deletion is pending, Tab must not carry the focus to anything that a key could
  // press.
  expect(await focused()).toBe(before)
  // force skips Playwright's checks that an element is ready for a tap, so a button that is dimmed
  // at the moment gets it all the same.
  await question.getByRole('button', { name: '取消' }).tap({ force: true })
  await press(page, '离开')
  await expect(question).toBeHidden()
  await press(page, '返回')
  await sees(page, '累计金额')
})
