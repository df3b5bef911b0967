/*
 * Plays the materials work of a project department through the screens: stock coming in, being
 * lent, issued and returned, a fee settled and reset, a leftover disposed of in parts, and quotes
 * compared. Each test starts signed in by the hook, and those that need records already there sign
 * in again as another account. Most steps go through openApplication, which starts over from the
 * home page, so it can be called from wherever the last step ended. Within a test the steps build
 * on each other's figures, so dropping or reordering one changes the numbers expected later.
 */
import type { Page } from '@playwright/test'
import type { FormRecord } from '../../src/service/types/formRecord'
import { button, field, shown } from '../screen'
import { signInUser } from '../session'
import { expect, test } from '../test'

/**
 * Limited to visible articles, because a tap on a locator that also matches a hidden one fails in
 * Playwright's strict mode.
 */
const row = (page: Page, text: string) => page.locator('article', { hasText: text }).filter({ visible: true })

async function openApplication(page: Page, name: string) {
  await page.goto('/')
  await page.getByRole('tab', { name: '工作台' }).tap()
  await button(page, name).tap()
}

/** Saves a record of one material, picked in the form. */
async function add(page: Page, application: string, quantity: string, values: Record<string, string>) {
  await openApplication(page, application)
  await button(page, '添加').tap()
  const add = button(page, '添加物资')
  // Here add is the button, not the function around it. Outside 库存 the form counts as ready once
  // this button shows.
  if (application !== '库存') await expect(add).toBeVisible()
  await field(page, '名称/规格').first().tap()
  // Takes the first material offered, whichever it is. The totals in the stock test add up only if
  // each call lands on the same one.
  await page.getByRole('link', { name: '【' }).filter({ visible: true }).first().tap()
  // The quantity has to be a key of values. It is filled before the other fields and skipped in
  // the loop below.
  await field(page, quantity).fill(values[quantity]!)
  for (const [title, value] of Object.entries(values)) {
    if (title === quantity) continue
    // A title with a value is typed in. One without is a picker, where the proposed choice is
    // confirmed as it stands.
    if (value) {
      await field(page, title).fill(value)
      continue
    }
    await field(page, title).tap()
    await button(page, '确认').tap()
  }
  await button(page, '保存').tap()
}

async function expectStock(page: Page, present: string, out: string) {
  await openApplication(page, '库存')
  // Reads only the first visible card. The \D behind each number keeps a longer one from passing,
  // so 15 doesn't match 150. A dash for out means that nothing has left the stock yet.
  await expect(page.locator('article').filter({ visible: true }).first()).toContainText(
    new RegExp(`库存：${present}\\D.*出库：${out}\\D`),
  )
}

// This project department has no records of its own.
test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[3]!.mobile))

// The figures run 20 in; 5 lent leaves 15 with 5 out; 3 issued leaves 12 with 8 out; 2 given back
// makes 14 with 6 out. Out counts loans and issues together, less what came back.
test('the stock follows what comes in, is lent, issued and given back', async ({ page }) => {
  await add(page, '库存', '入库数量', { 入库数量: '20', 入库日期: '' })
  await expect(page).toHaveURL(/stock\/details/)
  await expect(shown(page, '现有库存')).toBeVisible()
  await expectStock(page, '20', '-')

  await add(page, '借用/归还', '借出数量', { 借出数量: '5', 借用方: '木工班', 借出日期: '' })
  await expect(page).toHaveURL(/borrowing_returning\/details/)
  await expectStock(page, '15', '5')

  // 30 is more than the 15 left, so saving is refused. The form stays open with its other values,
  // and only the quantity is put right before saving again.
  await add(page, '领用', '领用数量', { 领用数量: '30', 待结费用: '99.5', 领用方: '钢筋班', 领用日期: '' })
  await expect(page.getByText('库存不足')).toBeVisible()
  await field(page, '领用数量').fill('3')
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/collecting\/details/)
  await expectStock(page, '12', '8')

  await openApplication(page, '借用/归还')
  await row(page, '木工班').tap()
  await button(page, '操作').tap()
  // Only 5 were lent, so giving back 6 is refused and the dialog stays open for the next try.
  await page.getByPlaceholder('请输入').first().fill('6')
  await button(page, '确定').tap()
  await expect(page.getByText('最多归还5')).toBeVisible()
  await page.getByPlaceholder('请输入').first().fill('2')
  await field(page, '归还时间').tap()
  await button(page, '确认').tap()
  await button(page, '确定').tap()
  // The dialog, which names it too, takes a moment to close.
  await expect(shown(page, '部分归还')).toHaveCount(1)
  await expect(page.getByText(/部分归还,已还2/)).toBeVisible()
  await expectStock(page, '14', '6')

  await page.locator('article').filter({ visible: true }).first().tap()
  // Four records: the receipt, the loan, the issue and the return. The refused 30 and 6 left none.
  await expect(page.getByText('记录（4）')).toBeVisible()
  await button(page, '设置告警值').tap()
  // Set to exactly the 14 in stock, so the warning has to come when the limit is reached, not just
  // when the stock falls below it.
  await page.getByRole('spinbutton').fill('14')
  await button(page, '确定').tap()
  await expect(shown(page, '设置成功')).toBeVisible()
  await page.goBack()
  await expect(shown(page, '库存告警')).toBeVisible()
})

test('a settled fee is income once, until the settlement is taken back', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '领用')
  await page.getByRole('tab', { name: '未结款' }).tap()
  await row(page, '¥1,770.00').tap()
  await button(page, '去结算').tap()
  await page.getByText('微信收款').tap()
  await button(page, '完成结算').tap()
  await expect(shown(page, '费用已结清')).toBeVisible()
  await button(page, '查看 >').tap()
  // A locator is looked up anew at each use, so the same one serves here and on the ledger at the
  // end.
  const income = page.getByText(/1,770\.00/).filter({ visible: true })
  await expect(income).toHaveCount(1)
  await page.goBack()

  await button(page, '重置（清除）收款操作').tap()
  await button(page, '去结算').tap()
  // The payment method chosen the first time must be gone after the reset, so finishing without
  // choosing again is refused.
  await button(page, '完成结算').tap()
  await expect(shown(page, '请选择结算方式')).toBeVisible()
  await openApplication(page, '收支明细')
  // Waits for the ledger to have rows. Without this, the count of 0 below would also pass on a
  // page still loading.
  await expect(page.locator('.ledger-row').filter({ visible: true }).first()).toBeVisible()
  await expect(income).toHaveCount(0)
})

test('a leftover is disposed of in parts, until nothing is left', async ({ page }) => {
  await openApplication(page, '余料信息')
  await button(page, '添加').tap()
  await field(page, '统计日期').tap()
  await button(page, '确认').tap()
  await field(page, '名称/规格').fill('模板')
  // Typed without the leading zero; the disposals below show that it counts as 0.3.
  await field(page, '剩余数量').fill('.3')
  await field(page, '单位').fill('吨')
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/material_statistics\/details/)

  // Works on the open dialog, for a new disposal as well as for correcting one. The button is
  // looked up inside the dialog because the page behind has a 处置 of its own.
  const dispose = async (quantity: string) => {
    await page.getByPlaceholder('请输入').filter({ visible: true }).first().fill(quantity)
    await page.locator('.modal').filter({ visible: true }).getByRole('button', { name: '处置' }).tap()
  }
  await button(page, '处置').tap()
  // 0.4 exceeds the 0.3 there and is refused. Then 0.1 leaves 0.2, which must not show the
  // rounding error of 0.3 - 0.1 in floating point, and another 0.2 leaves nothing.
  await dispose('0.4')
  await expect(shown(page, '已超过处置数量，请重新输入')).toBeVisible()
  await dispose('0.1')
  await expect(page.getByText('余量：0.2 吨')).toBeVisible()
  await expect(shown(page, '部分处置')).toBeVisible()
  await button(page, '处置').tap()
  await dispose('0.2')
  await expect(shown(page, '已全部处置')).toBeVisible()

  await button(page, '记录').tap()
  // The first record is the latest, the 0.2. Corrected to 0.05 it makes 0.15 disposed of with the
  // earlier 0.1, so 0.15 of the 0.3 is left and the leftover counts as partly disposed of again.
  await button(page, '修改').first().tap()
  await dispose('0.05')
  await expect(page.getByText('余量：0.15 吨')).toBeVisible()
  await page.goBack()
  await expect(row(page, '模板')).toContainText('部分处置')
})

test('of two quotes for an inquiry one is recommended', async ({ page }) => {
  await openApplication(page, '询价比价')
  await button(page, '添加').tap()
  await page.getByText('劳务分包询价').tap()
  await field(page, '劳务分包').fill('抹灰')
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/compare_prices\/details/)

  for (const [supplier, price] of Object.entries({ 宏图班组: '23.5', 老马班组: '21' })) {
    await button(page, '添加记录').tap()
    await field(page, '供应商').fill(supplier)
    await page.getByPlaceholder('金额').fill(price)
    await page.getByPlaceholder('单位').fill('㎡')
    // With tax included but no rate given, the save is refused after its confirmation. The sheet
    // stays open, so the rate is added and both steps are repeated.
    await page.locator('.sheet').getByRole('button', { name: '含税' }).tap()
    await page.locator('.sheet').getByRole('button', { name: '保存' }).tap()
    await button(page, '确定').tap()
    await expect(shown(page, '请输入税额')).toBeVisible()
    await field(page, '税率').fill('9')
    await page.locator('.sheet').getByRole('button', { name: '保存' }).tap()
    await button(page, '确定').tap()
    // The sheet must be gone before the next round opens it for the second supplier.
    await expect(page.locator('.sheet')).toBeHidden()
  }
  // The dearer quote, 23.5 against 21, is the one recommended, so the mark has to follow the
  // choice and not the price.
  const quote = page.locator('section', { hasText: '宏图班组' }).filter({ visible: true })
  await expect(quote).toContainText('含税9%')
  await quote.getByRole('button', { name: '展开' }).tap()
  await quote.getByRole('button', { name: '推荐' }).tap()
  await expect(shown(page, '取消推荐')).toBeVisible()
  await page.goBack()
  await expect(row(page, '抹灰')).toContainText(/宏图班组.*￥23.50\/㎡.*推荐/)
})

test('who corrects a record of a department from the company side picks from its stock', async ({
  page,
  service,
  signIn,
}) => {
  const { mobile } = service.accounts[0]!
  const { token, record_cid } = await signInUser(service.url, mobile, service.password)
  const query = `token=${token}&company_id=${record_cid}&title=领用`
  // Asks the service directly for a 领用 record of the company, since the form's address below needs
  // its id and form id. The list must not be empty, or taking its first entry throws.
  const response = await fetch(`${service.url}/api/form/get_list?${query}`)
  const { data } = (await response.json()) as { data: { data: FormRecord[] } }
  const { id, form_id } = data.data[0]!

  await signIn(page, mobile)
  await page.goto(`/#/pages/form/index?title=领用&id=${id}&formId=${form_id}`)
  await field(page, '名称/规格').first().tap()
  await expect(page.getByRole('link', { name: '【' }).filter({ visible: true }).first()).toBeVisible()
})
