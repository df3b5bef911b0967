/*
 * Exercises the money records of a project department: expenses with their categories and
 * analysis, the order of categories, and deposits that come back in parts. The tests start as the
 * fourth account, and the one about order switches to another. The helper book fills in a return
 * but leaves saving to its caller, so that a colleague's change can come in between. Two tests
 * create a deposit through recordsOf and open it by its id; held or aborted requests play a slow
 * or broken line.
 */
import type { Page } from '@playwright/test'
import { recordsOf } from '../records/recordsOf'
import { button, comeBackToApp, enterCompany, field, openApplication, shown } from '../screen'
import { expect, test } from '../test'

// This project department has no records of its own.
test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[3]!.mobile))

async function answer(page: Page, text: string) {
  await page.getByPlaceholder('请输入').filter({ visible: true }).fill(text)
  await button(page, '确定').tap()
  await expect(shown(page, '操作成功')).toBeVisible()
}

test('an expense in a small category shows in the ledger, its analysis and the board', async ({
  page,
  service,
  signIn,
}) => {
  await openApplication(page, '收支明细')
  await button(page, '设置').tap()
  await shown(page, '设置支出分类').tap()
  await button(page, '添加支出分类').tap()
  await answer(page, '材料费')
  await page.getByRole('button', { name: /^材料费/ }).tap()
  await button(page, '添加小类').tap()
  await answer(page, '钢筋')
  await expect(shown(page, '钢筋（ 0 ）')).toBeVisible()
  await page.goBack()
  await page.goBack()

  await button(page, '添加').tap()
  await page.getByRole('radio', { name: '支出' }).tap()
  await field(page, '支出金额').fill('1234.5')
  await field(page, '支出说明').fill('三级钢 20 吨')
  const choice = (row: string) => page.locator('.field-row', { hasText: row }).locator('.field-choice')
  // The category comes before its sub-category, which depends on it. 确认 takes what the picker
  // preselects, and the entry's details later prove it was 材料费 / 钢筋.
  for (const row of ['所属分类', '二级分类']) {
    await choice(row).tap()
    await button(page, '确认').tap()
  }
  await button(page, '保存').tap()

  const entry = page.getByRole('button', { name: '三级钢 20 吨' }).filter({ visible: true })
  // The typed 1234.5 gets a thousands separator, two decimals and a minus for an expense.
  await expect(entry).toContainText('-¥1,234.50')
  const total = page.getByRole('button', { name: '查看支出分析' }).filter({ visible: true })
  await expect(total).toContainText('¥1,234.50')
  await entry.tap()
  await expect(shown(page, '材料费 / 钢筋')).toBeVisible()
  await button(page, '关闭').tap()

  await total.tap()
  await expect(shown(page, '¥1,234.50')).toHaveCount(2)
  await shown(page, '材料费').tap()
  // The single expense makes up the whole, hence 100.00% with 1 entry.
  await expect(shown(page, '100.00% | 1')).toBeVisible()
  await shown(page, '钢筋').tap()
  await expect(entry).toBeVisible()
  await button(page, '支出').tap()
  await expect(page.locator('nav').filter({ visible: true })).toHaveText('支出')

  await signIn(page, service.accounts[3]!.mobile)
  await enterCompany(page, '项目看板')
  await page.getByRole('tab', { name: '支出' }).filter({ visible: true }).tap()
  await expect(shown(page, '城东中学项目部')).toBeVisible()
  const category = page.getByRole('button', { name: '材料费(1笔)' })
  await expect(category).toContainText('¥1,234.50')
  await category.tap()
  await expect(shown(page, '100.00%,1笔')).toBeVisible()

  // Set up before the return to the app, which loads the figures anew. The opened category must
  // stay open when they arrive; the next tap then closes it.
  const figures = page.waitForResponse('**/*pid=*')
  await comeBackToApp(page)
  await figures
  await expect(shown(page, '100.00%,1笔')).toBeVisible()
  await category.tap()
  await expect(shown(page, '100.00%,1笔')).toBeHidden()
})

test('categories stay where the user has moved them, and one that was stored late joins them', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '收支明细', '滨江花园项目部')
  await button(page, '设置').tap()
  await shown(page, '设置支出分类').tap()
  const categories = page.getByRole('button', { name: /（ \d+ ）$/ }).filter({ visible: true })
  await button(page, '下移材料费').tap()
  await comeBackToApp(page)
  // Long enough for an answer that would put them back.
  await page.waitForTimeout(500)
  await expect(categories.nth(1)).toContainText('材料费')

  let letThrough = () => {}
  // The save waits for this promise, so the page can be operated while the answer is outstanding.
  // A promise runs its executor at once, so letThrough is replaced before the route is set.
  const released = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route('**/api/form/income_expenses_type_save*', async (route) => {
    await released
    await route.continue()
  })
  await button(page, '添加支出分类').tap()
  await page.getByPlaceholder('请输入').filter({ visible: true }).fill('安全费')
  await button(page, '确定').tap()
  await page.goBack()
  await button(page, '离开').tap()
  await expect(page.getByRole('dialog', { name: '分类名称' })).toBeHidden()
  // The dialog is gone by now, but the category was sent. Its late success must still be reported
  // and put 安全费 at the end of the list.
  letThrough()
  await expect(shown(page, '操作成功')).toBeVisible()
  await expect(categories.last()).toContainText('安全费')
})

/** Fills in what has come back of a deposit. */
async function book(page: Page, way: string, money: string) {
  await button(page, '结退').tap()
  await field(page, '日期').tap()
  await button(page, '确认').tap()
  await page.getByRole('radio', { name: way }).tap()
  await field(page, '金额').fill(money)
}

test('a deposit comes back in part, and the rest is set off', async ({ page }) => {
  await openApplication(page, '保证金/押金')
  await button(page, '立即添加').tap()
  await field(page, '描述').fill('塔吊押金')
  await field(page, '缴交金额').fill('1500')
  await field(page, '缴交日期').tap()
  await button(page, '确认').tap()
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/deposit\/details/)

  await book(page, '退还', '1499.9')
  await button(page, '保存').tap()
  await expect(shown(page, '结退记录（1）')).toBeVisible()
  // 1500 less 1499.9 leaves 0.1, so 0.11 is too much and the field is emptied before any save. In
  // binary floating point the difference falls just short of 0.1, yet exactly 0.1 must be
  // accepted.
  await book(page, '冲抵', '0.11')
  await expect(shown(page, '金额不能大于限额')).toBeVisible()
  await expect(field(page, '金额')).toHaveValue('')
  await expect(shown(page, '限额¥0.1元')).toBeVisible()
  await field(page, '金额').fill('0.1')
  await button(page, '保存').tap()
  await expect(shown(page, '¥1500.00')).toBeVisible()

  await button(page, '返回').tap()
  // 1499.9 and 0.1 make up the full 1500, so the deposit leaves the open list and appears among
  // the settled ones.
  await expect(shown(page, '塔吊押金')).toBeHidden()
  await shown(page, '查看已结清记录').tap()
  await expect(shown(page, '塔吊押金')).toBeVisible()
})

test('what a colleague has booked of a deposit is not booked again', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const records = await recordsOf(service, service.accounts[3]!.mobile)
  const id = await records.add('保证金/押金', { 描述: '塔吊押金', 缴交金额: '1500' }, { ext3: '1500' })
  await signIn(otherPhone, service.accounts[0]!.mobile)
  // Both forms are filled in while nothing has been returned, so they start from the same state.
  for (const phone of [page, otherPhone]) {
    await phone.goto(`/#/pages/project/settlement/deposit/details?id=${id}`)
    await book(phone, '退还', '500')
  }
  await button(otherPhone, '保存').tap()
  await expect(shown(otherPhone, '结退记录（1）')).toBeVisible()

  // He hasn't seen it, also when he has looked at another app meanwhile.
  await comeBackToApp(page)
  await button(page, '保存').tap()
  // The save is refused, the colleague's return appears and the typed 500 stays. After giving up,
  // the sum is ¥500.00, his alone; booking both would have made 1000.
  await expect(shown(page, '陈建华已修改过此内容，请核对最新内容后再操作')).toBeVisible()
  await expect(shown(page, '结退记录（1）')).toBeVisible()
  await expect(field(page, '金额')).toHaveValue('500')
  await button(page, '取消').tap()
  await expect(shown(page, '¥500.00')).toBeVisible()

  await book(otherPhone, '退还', '300')
  await button(otherPhone, '保存').tap()
  await expect(shown(otherPhone, '结退记录（2）')).toBeVisible()
  // No form is open this time, so coming back to the app is enough to show the new return.
  await comeBackToApp(page)
  await expect(shown(page, '结退记录（2）')).toBeVisible()
})

test.describe('on a broken line', () => {
  // Holds for this block alone, so the tests above don't expect such errors.
  test.use({ expectedErrors: /ERR_FAILED|Failed to fetch/ })

  test('a return of a deposit that is given up after its answer got lost stays beside the next one', async ({
    page,
    service,
  }) => {
    const records = await recordsOf(service, service.accounts[3]!.mobile)
    const id = await records.add('保证金/押金', { 描述: '塔吊押金', 缴交金额: '1500' }, { ext3: '1500' })
    await page.goto(`/#/pages/project/settlement/deposit/details?id=${id}`)
    await page.route('**/*settlement_return_log*', async (route) => {
      // The return reaches the service, and then its answer is dropped: the user sees an error
      // although the booking was made.
      await route.fetch()
      await route.abort()
    })
    await book(page, '退还', '100')
    await button(page, '保存').tap()
    await expect(page.getByText('网络请求错误')).toBeVisible()
    // Without this, the next return would lose its answer as well.
    await page.unroute('**/*settlement_return_log*')
    await button(page, '取消').tap()
    await expect(shown(page, '结退记录（1）')).toBeVisible()

    await book(page, '退还', '250')
    await button(page, '保存').tap()
    await expect(shown(page, '结退记录（2）')).toBeVisible()
    // 100 and 250 make ¥350.00. The second return has to count as a new one, not as a repetition
    // of the attempt that was given up.
    await expect(shown(page, '¥350.00')).toBeVisible()
  })
})
