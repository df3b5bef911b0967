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
  const rows = ['模板', '方木'].map((name) => ({ '名称/规格': name, 剩余数量: '10', 单位: '张' }))
  const id = await records.add('余料信息', { 统计日期: '2026-05-01', 余料信息: rows })
  for (const [phone, mobile] of [[page, first] as const, [otherPhone, second] as const]) {
    await signIn(phone, mobile)
    await phone.goto(`/#/pages/project/settlement/material_statistics/details?id=${id}`)
    await button(phone, '处置').last().tap()
  }
  await quantity(otherPhone).fill('3')
  await quantity(page).fill('2')
  await modal(otherPhone).getByRole('button', { name: '处置' }).tap()
  await expect(shown(otherPhone, '余量：7 张')).toBeVisible()

  await modal(page).getByRole('button', { name: '处置' }).tap()
  await expect(page.getByText(/已修改过此内容/)).toBeVisible()
  await expect(modal(page)).toContainText('小于等于7')
  await modal(page).getByRole('button', { name: '处置' }).tap()
  await expect(shown(page, '余量：5 张')).toBeVisible()
  await expect(shown(page, '余量：10 张')).toBeVisible()
})
