/*
 * Lets two people on separate phones change the same record, first a leftover and then a quote.
 * Both open their dialog before either saves, and that order makes the conflict. The later one
 * must be told of the other's change, see the newer figures and succeed on saving again, with
 * nothing lost from either side.
 */
import type { Page } from '@playwright/test'
import { recordsOf } from '../records/recordsOf'
import { button, shown } from '../screen'
import { expect, test } from '../test'

const quantity = (page: Page) => page.getByPlaceholder('请输入').filter({ visible: true }).first()
const modal = (page: Page) => page.locator('.modal').filter({ visible: true })

test('of a leftover two people dispose at once, and both parts are booked', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  const [first, second] = [service.accounts[2]!.mobile, service.accounts[7]!.mobile]
  const records = await recordsOf(service, first)
  // Two leftovers of 10 in one record, so that a disposal of the first can be seen to leave the
  // second alone.
  const rows = ['模板', '方木'].map((name) => ({ '名称/规格': name, 剩余数量: '10', 单位: '张' }))
  const id = await records.add('余料信息', { 统计日期: '2026-05-01', 余料信息: rows })
  for (const [phone, mobile] of [[page, first] as const, [otherPhone, second] as const]) {
    await signIn(phone, mobile)
    await phone.goto(`/#/pages/project/settlement/material_statistics/details?id=${id}`)
    await button(phone, '处置').last().tap()
  }
  // Both quantities are entered against a remainder of 10. The other phone books its 3 first,
  // which leaves 7.
  await quantity(otherPhone).fill('3')
  await quantity(page).fill('2')
  await modal(otherPhone).getByRole('button', { name: '处置' }).tap()
  await expect(shown(otherPhone, '余量：7 张')).toBeVisible()

  // This 2 was entered before the 3 was booked, so the first tap only brings the notice and the
  // new limit of 7. The second tap books it and leaves 5, while the other material still has 10.
  await modal(page).getByRole('button', { name: '处置' }).tap()
  await expect(page.getByText(/已修改过此内容/)).toBeVisible()
  await expect(modal(page)).toContainText('小于等于7')
  await modal(page).getByRole('button', { name: '处置' }).tap()
  await expect(shown(page, '余量：5 张')).toBeVisible()
  await expect(shown(page, '余量：10 张')).toBeVisible()
})

test('a quote keeps what either of two people has corrected', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/project/settlement/compare_prices/index')
  await page.locator('article').filter({ visible: true }).first().tap()
  await expect(page).toHaveURL(/compare_prices\/details/)
  await signIn(otherPhone, service.accounts[0]!.mobile)
  await otherPhone.goto(page.url())
  const quote = (phone: Page) =>
    phone.locator('section', { hasText: '报价' }).filter({ visible: true }).first()
  for (const phone of [page, otherPhone]) {
    const unfold = quote(phone).getByRole('button', { name: '展开' })
    // The quote may already be unfolded. isVisible answers at once without waiting, so the button
    // is tapped only if it is there at that moment.
    if (await unfold.isVisible()) await unfold.tap()
    await quote(phone).getByRole('button', { name: '修改' }).tap()
  }
  const save = async (phone: Page) => {
    await phone.locator('.sheet').getByRole('button', { name: '保存' }).tap()
    await button(phone, '确定').tap()
  }
  await otherPhone.getByPlaceholder('金额').fill('1234.5')
  await save(otherPhone)
  await expect(otherPhone.locator('.sheet')).toBeHidden()

  // Only the unit is changed here, while the other phone changed the amount. After the notice the
  // form holds the new amount beside this unit, and the second save gives ￥1,234.50/批.
  await page.getByPlaceholder('单位').fill('批')
  await save(page)
  await expect(page.getByText(/已修改过此内容/)).toBeVisible()
  await expect(page.getByPlaceholder('金额')).toHaveValue('1234.5')
  await save(page)
  await expect(page.locator('.sheet')).toBeHidden()
  await expect(page.getByText('￥1,234.50/批')).toBeVisible()
})
