/*
 * Checks that the app can be read and worked without a finger on the glass. One test runs a fault
 * check over a series of routes and expects an empty list from each; the others go through menus,
 * dialogs, pickers and forms by key. They follow where the focus goes: into what opens, round
 * inside it, and back to the button that opened it. The last test covers the way back out of a
 * menu.
 */
import { faultsOn } from '../faults'
import { button, field } from '../screen'
import { expect, test } from '../test'

const workbench = 'pages/project/workbench'

test('texts can be read in the sun, and whatever can be tapped has a name', async ({
  page,
  service,
  signIn,
}) => {
  // Every page is loaded anew.
  test.slow()
  await page.goto('/#/pages/login/login')
  expect(await faultsOn(page)).toEqual([])
  await signIn(page, service.accounts[2]!.mobile)
  for (const route of [
    'pages/project/index',
    `${workbench}/engineering_approval/index`,
    `${workbench}/visa_application_form/index`,
    `${workbench}/employment_ledger/index`,
    'pages/form/index?title=施工合同',
    'pages/form/supplierList',
    'pages/manage/project/project_detail/manager_set',
    'pages/approve/create_template/index',
    'pages/approve/approval/approval',
    'pages/approve/approvalList/index?is_self=1',
  ]) {
    // Going from one hash to another keeps the document loaded. The blank page in between forces a
    // fresh start for each route.
    await page.goto('about:blank')
    // Waits until the network is quiet, so that loaded content is checked too and not just an
    // empty frame.
    await page.goto(`/#/${route}`, { waitUntil: 'networkidle' })
    expect(await faultsOn(page), route).toEqual([])
  }
})

test('a record is opened by key, and escape closes what lies over it', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto(`/#/${workbench}/construction/index`)
  await page.getByRole('link').first().focus()
  await page.keyboard.press('Enter')
  await expect(page).toHaveURL(/construction\/details/)
  await button(page, '更多').focus()
  await page.keyboard.press('Enter')
  await expect(button(page, '编辑')).toBeVisible()
  // Nothing behind the sheet is reached by Tab.
  await page.keyboard.press('Shift+Tab')
  // One step back from the first entry lands on the last, and Tab returns to the first: the focus
  // runs in a ring.
  await expect(button(page, '取消')).toBeFocused()
  await page.keyboard.press('Tab')
  await expect(button(page, '编辑')).toBeFocused()
  await expect(button(page, '编辑')).toHaveCSS('outline-style', 'solid')
  await page.keyboard.press('Escape')
  await expect(button(page, '编辑')).toBeHidden()
  // Escape must take away the sheet alone, not the record under it.
  await expect(page).toHaveURL(/construction\/details/)

  // The same after a click.
  await page.reload()
  await button(page, '更多').click()
  await expect(button(page, '编辑')).toBeVisible()
  await page.keyboard.press('Tab')
  await expect(button(page, '编辑')).toBeFocused()
})

test('whoever opened a dialog by key goes on where he was', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/form/index?title=施工合同')
  await button(page, '添加信息').focus()
  await page.keyboard.press('Enter')
  await expect(page.getByRole('dialog').getByRole('textbox').first()).toBeFocused()
  await page.keyboard.press('Escape')
  await expect(button(page, '添加信息')).toBeFocused()
})

test('a form is filled in by key, and says what was chosen and what is missing', async ({
  page,
  service,
  signIn,
}) => {
  // Set before the page loads, as the date picker starts from today. The last day of March makes
  // the shorter month matter below.
  await page.clock.setFixedTime(new Date('2026-03-31T12:00+08:00'))
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/form/index?title=收支明细')
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key)
  }
  // Each column of a picker has one selected option, so an account gives one hit and a date three:
  // year, month, day.
  const chosen = page.getByRole('option', { selected: true })
  const missing = page.getByRole('alert').filter({ hasText: '收款' })

  await button(page, '交易账户 请选择').focus()
  await press('Enter')
  await expect(chosen).toHaveCount(1)
  // The name is read from the picker, so the test depends on no particular account.
  const account = await chosen.textContent()
  await press('Tab', 'Tab', 'Enter')
  await expect(button(page, `交易账户 ${account}`)).toBeFocused()

  await field(page, '收款日期').focus()
  await press('Enter')
  await expect(chosen).toHaveText(['2026年', '03月', '31日'])
  // Tab goes round in the picker and stops at the month. One step up leads from March to February,
  // which has 28 days in 2026, so the 31st becomes the 28th.
  await press('Tab', 'Tab', 'Tab', 'Tab', 'ArrowUp')
  await expect(chosen).toHaveText(['2026年', '02月', '28日'])
  await expect(chosen.nth(1)).toBeFocused()
  // Tab moves on to the day, and two steps up lead from 28 to 26.
  await press('Tab', 'ArrowUp', 'ArrowUp')
  await expect(chosen.nth(2)).toHaveText('26日')
  // Who is still choosing has left nothing out.
  await expect(missing).toHaveCount(0)
  await press('Tab', 'Tab', 'Enter')
  await expect(page.getByRole('button', { name: '收款日期 2026-02-26' })).toBeFocused()

  await button(page, '保存').press('Enter')
  // Expects a single alert: the date is filled in by now, so the amount alone is missing.
  await expect(missing).toHaveText('收款金额：请输入')
})

test('a day is chosen by key where its field stands by itself', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto(`/#/${workbench}/employment_ledger/index`)
  await page.locator('article').first().tap()
  await button(page, '十 添加记录').tap()
  await page.getByRole('button', { name: '使用日期' }).press('Enter')
  await expect(page.getByRole('option', { selected: true })).toHaveCount(3)
})

test('the way back closes an open menu before its page', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto(`/#/${workbench}/send_receive/index`)
  const menu = page.locator('.van-popover')
  // Both ways start from the same page, so the second round also needs the first to have left it
  // open.
  for (const close of [() => page.goBack(), () => page.keyboard.press('Escape')]) {
    await page.getByRole('button', { name: '全部' }).tap()
    await expect(menu).toBeVisible()
    await close()
    await expect(menu).toBeHidden()
    await expect(page).toHaveURL(/send_receive\/index/)
  }
})
