/*
 * Checks the record forms from typing to saving: what is sent, what comes back in an edit, and
 * what becomes of typed text when a save is refused, a line breaks or the app reloads. The tests
 * watch or replace single requests by routes, while the other requests go to the service. Where
 * the way back matters, a list is opened before the form so that the history has a page to return
 * to.
 */
import type { Page } from '@playwright/test'
import type { FormField } from '../../src/service/types/formField'
import { recordsOf } from '../records/recordsOf'
import { button, field, shown } from '../screen'
import { expect, test } from '../test'

/** Saves the form and gives what it sent. */
async function save(page: Page) {
  // The wait has to begin before the tap, or a quick reply could be over before anyone listens.
  const saving = page.waitForResponse('**/api/form/save*')
  await button(page, '保存').tap()
  const reply = await saving
  const sent = Object.fromEntries(new URLSearchParams(reply.request().postData()!))
  // data_object is a JSON text inside the form-encoded body and is parsed a second time. A reply
  // without data makes this throw, so the helper suits saves that are meant to succeed.
  return {
    id: ((await reply.json()) as { data: { id: number } }).data.id,
    sent,
    fields: JSON.parse(sent.data_object!) as FormField[],
  }
}

test.beforeEach(({ page, service, signIn }) => signIn(page, service.accounts[2]!.mobile))

test('a text reads the same in the record, in its list and in the next edit', async ({ page }) => {
  // Each of these signs means something in a form-encoded body: & parts fields, + stands for a
  // space and % begins an escape. Encoding once too often or too seldom would change the text.
  const text = 'A&B+C 100%'
  // Puts the list into the history below the form, which is where goBack must arrive at the end.
  await page.goto('/#/pages/project/workbench/contact_form/index')
  await page.goto('/#/pages/form/index?title=联系单')
  await field(page, '编号').fill('LX-1')
  await page.keyboard.press('Enter')
  await expect(field(page, '主题')).toBeFocused()
  // The subject is still empty, so this save must stop at the form and mark that field.
  await button(page, '保存').tap()
  await expect(page.locator('.wrong')).toContainText('主题')

  await field(page, '主题').fill(text)
  await field(page, '详情').fill(text)
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/contact_form\/details\?id=\d+/)
  await expect(shown(page, text).first()).toBeVisible()

  await button(page, '更多').tap()
  await button(page, '编辑').tap()
  await expect(field(page, '详情')).toHaveValue(text)
  // Only the details are emptied. The subject keeps the text, which is how the list can still show
  // it.
  await field(page, '详情').fill('')
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/contact_form\/details/)
  // One step back from the details must reach the list, so neither the form nor the edit may
  // remain in the history.
  await page.goBack()
  await expect(page).toHaveURL(/contact_form\/index/)
  await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible()
})

test('a pick reaches the field that asked for it, in its own row', async ({ page }) => {
  const material = page.getByRole('link', { name: '【' }).filter({ visible: true })
  await page.goto('/#/pages/form/index?title=借用/归还')
  await button(page, '添加物资').tap()
  await field(page, '借出日期').tap()
  // A cancelled picker must leave the date empty, which is checked after the first pick.
  await button(page, '取消').tap()
  // The second row is filled first. A pick that simply went to the first row would show up here.
  await field(page, '名称/规格').nth(1).tap()
  await material.nth(0).tap()
  await expect(field(page, '名称/规格').nth(1)).not.toHaveText('请选择')
  await expect(field(page, '名称/规格').nth(0)).toHaveText('请选择')
  await expect(field(page, '借出日期')).toHaveText('')

  await field(page, '名称/规格').nth(0).tap()
  // Takes another material than before, so that the ids of the two rows can be compared at the
  // end.
  await material.nth(1).tap()
  await field(page, '借用方').fill('木工班')
  await field(page, '借出日期').tap()
  await button(page, '确认').tap()
  await field(page, '借出数量').nth(0).fill('3')
  // The comma and the unit are dropped on the way to the service: '1,2 吨' is sent as '12'.
  await field(page, '借出数量').nth(1).fill('1,2 吨')
  const { fields } = await save(page)
  await expect(shown(page, '保存成功')).toBeVisible()

  const rows = fields.find(({ title }) => title === '物资')?.value
  expect(rows).toMatchObject([{ 借出数量: '3' }, { 借出数量: '12' }])
  const [first, second] = rows as { id: number; form_unit: string }[]
  // The chain gives the first empty value or the last one, so this one check covers the id and the
  // unit of both rows.
  expect(first!.id && second!.id && first!.form_unit && second!.form_unit).toBeTruthy()
  expect(first!.id).not.toBe(second!.id)
})

test('of two members with one name each is chosen by himself, beside a name that was typed', async ({
  page,
}) => {
  // Replaces the first occurrence of one name in the real reply by another member's name, so that
  // two people share a name and differ only in their job.
  await page.route('**/api/company/getProjectMember?*', async (route) => {
    const reply = await route.fetch()
    await route.fulfill({ body: (await reply.text()).replace('许敏', '马超群') })
  })
  await page.goto('/#/pages/form/index?title=验收单')
  await field(page, '经办人').first().fill('老李')
  await button(page, '选择经办人').tap()
  const rows = page.getByRole('listitem').filter({ hasText: '马超群' })
  await expect(rows).toHaveText([/施工员/, /造价员/])
  await rows.nth(1).getByRole('checkbox').tap()
  // Were the choice kept by name, both rows would now be checked.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(1)
  // The search hides the checked row. The choice must outlast that and join the typed name in the
  // field.
  await page.getByRole('searchbox').filter({ visible: true }).fill('孙')
  await expect(page.getByRole('listitem')).toHaveText([/孙丽/])
  await button(page, '确定').tap()
  await expect(field(page, '经办人').first()).toHaveValue('老李,马超群')
})

test('a refused save keeps everything, and two taps make one record', async ({ page }) => {
  const saves: string[] = []
  // The request event also fires for requests that a route answers, so the refused save is counted
  // as well.
  page.on('request', (request) => request.url().includes('/api/form/save') && saves.push(request.url()))
  await page.goto('/#/pages/form/index?title=施工方案')
  await field(page, '方案名称').fill('脚手架')
  await page.route('**/api/form/save*', (route) => route.fulfill({ json: { code: 0, msg: '您暂无权限' } }), {
    times: 1,
  })
  await button(page, '保存').tap()
  await expect(shown(page, '您暂无权限')).toBeVisible()
  await expect(field(page, '方案名称')).toHaveValue('脚手架')

  // The two clicks may cause just one request. With the refused one that makes the 2 expected
  // below.
  await button(page, '保存').dblclick()
  await expect(page).toHaveURL(/construction_plan\/details\?id=\d+/)
  expect(saves).toHaveLength(2)
})

test('an expense asks for nothing that belongs to income, and keeps its category in an edit', async ({
  page,
}) => {
  // Matches by part of the row's text: '分类' finds both category rows at once, while the longer
  // names find one each.
  const choice = (row: string) => page.locator('.field-row', { hasText: row }).locator('.field-choice')
  await page.goto('/#/pages/form/index?title=收支明细')
  await page.getByRole('radio', { name: '支出' }).tap()
  await field(page, '支出金额').fill('120.5')
  for (const row of ['所属分类', '二级分类']) {
    await choice(row).tap()
    await button(page, '确认').tap()
    await expect(choice(row)).not.toHaveText('请选择')
  }
  const titles = await choice('分类').allInnerTexts()
  const { id, sent } = await save(page)
  // The amount goes into price2 for an expense, and price1 must be sent empty rather than left
  // out.
  expect(sent).toMatchObject({ check_status: '2', price1: '', price2: '120.5' })

  // Leaving the app first makes the next address load a new document, so the edit can't draw on
  // what the form still had in memory.
  await page.goto('about:blank')
  await page.goto(`/#/pages/form/index?title=收支明细&id=${id}`)
  await expect(choice('分类')).toHaveText(titles)
  // Saves without touching anything. Both categories must be sent as they were the first time, not
  // merely be displayed.
  expect((await save(page)).sent).toMatchObject({ ext1: sent.ext1, ext2: sent.ext2 })
})

test('the wheel of a mouse turns the column of a date below it, and no other', async ({ page }) => {
  await page.goto('/#/pages/form/index?title=施工合同')
  await field(page, '签订日期').tap()
  const chosen = page.locator('.van-picker-column__item--selected')
  const year = await chosen.first().textContent()
  await page.locator('.van-picker-column').nth(1).hover()
  // Far more than the column holds, so it must stop at its last entry, 12月.
  await page.mouse.wheel(0, 4000)
  await expect(chosen.nth(1)).toHaveText('12月')
  // The smaller turn upwards moves three months, from 12月 to 09月. The year was read beforehand to
  // show that its column stood still.
  await page.mouse.wheel(0, -120)
  await expect(chosen.nth(1)).toHaveText('09月')
  await expect(chosen.first()).toHaveText(year!)
})

test('what was typed is given up only when the user says so', async ({ page }) => {
  await page.goto('/#/pages/project/workbench/contact_form/index')
  await page.goto('/#/pages/form/index?title=联系单')
  await field(page, '编号').fill('LX-2')
  // The browser's own way back must ask first. The app's 返回 button is tried afterwards and has to
  // ask the same.
  await page.goBack()
  await button(page, '继续填写').tap()
  await expect(field(page, '编号')).toHaveValue('LX-2')
  await button(page, '返回').tap()
  await button(page, '离开').tap()
  await expect(page).toHaveURL(/contact_form\/index/)
})

test('a pick reaches its field though the app was reloaded meanwhile', async ({ page }) => {
  // Accepts any dialog, such as the browser's question before a reload, so that the reload goes
  // on.
  page.on('dialog', (dialog) => dialog.accept())
  // Waits for the list of materials first, since a reload that came too early would hit the form
  // instead.
  const pickAfterReload = async () => {
    await expect(page).toHaveURL(/materialsList/)
    await page.reload()
    await page.getByRole('link', { name: '【' }).filter({ visible: true }).first().tap()
  }
  await page.goto('/#/pages/form/index?title=领用')
  await button(page, '添加物资').tap()
  await field(page, '名称/规格').last().tap()
  await pickAfterReload()
  await expect(field(page, '名称/规格').last()).not.toHaveText('请选择')
  await expect(field(page, '名称/规格').first()).toHaveText('请选择')
  // The stored choice has to be gone once the form has taken it, or a later form could take it
  // again.
  expect(await page.evaluate(() => sessionStorage.getItem('selectMaterials'))).toBeNull()

  await page.goto('/#/pages/form/purchase?type=1')
  await button(page, '添加订单项').tap()
  await button(page, '选择').last().tap()
  await pickAfterReload()
  await expect(field(page, '名称/规格').last()).toHaveValue(/./)
})

test('a choice that no form has taken before the app was killed is in none of the next start', async ({
  page,
  otherPhone,
}) => {
  const address = '/#/pages/form/index?title=领用'
  await page.goto(address)
  await field(page, '名称/规格').tap()
  await expect(page).toHaveURL(/materialsList/)
  // After the reload the form that asked is no longer in memory, so the choice has to be stored
  // until that form is drawn again.
  await page.reload()
  const material = page.getByRole('link', { name: '【' }).filter({ visible: true }).first()
  // The list needs the service itself, so it must be complete before the next route holds all
  // requests back.
  await material.waitFor()
  // The form below is still being drawn.
  await page.route('**/api/**', () => {})
  await material.tap()
  await expect(page).not.toHaveURL(/materialsList/)

  // The storage state holds cookies and localStorage but not sessionStorage, much like an app that
  // was killed and started again.
  await otherPhone.context().setStorageState(await page.context().storageState())
  await otherPhone.goto(address)
  await expect(field(otherPhone, '名称/规格')).toHaveText('请选择')
})

test('who saves later than somebody else is told so, and keeps what was typed', async ({
  page,
  service,
  signIn,
  otherPhone,
}) => {
  await page.goto('/#/pages/form/index?title=施工方案')
  await field(page, '方案名称').fill('脚手架')
  const { id } = await save(page)
  await signIn(otherPhone, service.accounts[2]!.mobile)
  for (const phone of [page, otherPhone]) {
    // Both phones load the record anew before either saves, so both start from the same state.
    await phone.goto('about:blank')
    await phone.goto(`/#/pages/form/index?title=施工方案&id=${id}`)
  }
  await field(otherPhone, '方案名称').fill('脚手架（修订）')
  await field(otherPhone, '备注').fill('已交底')
  await save(otherPhone)
  await field(page, '方案名称').fill('外脚手架')
  // Tapped directly, because save() expects the id of a stored record and this attempt is refused.
  await button(page, '保存').tap()
  await expect(page.getByText('已修改过此内容')).toBeVisible()
  await expect(field(page, '备注')).toHaveValue('已交底')
  // Both changed the name, and here the user's own text stays. The remark was changed only by the
  // other phone and is taken over.
  await expect(field(page, '方案名称')).toHaveValue('外脚手架')
  const { fields } = await save(page)
  expect(fields.map(({ value }) => value)).toEqual(expect.arrayContaining(['外脚手架', '已交底']))
})

test.describe('on a broken line', () => {
  // This is how Chromium reports a request that route.abort() ends, so the tests of this group
  // have to expect it.
  test.use({ expectedErrors: /ERR_FAILED/ })

  test('what was typed stays though the reading after a refusal gets lost', async ({ page, service }) => {
    const records = await recordsOf(service, service.accounts[2]!.mobile)
    const id = await records.add('施工方案', { 方案名称: '脚手架' })
    await page.goto(`/#/pages/form/index?title=施工方案&id=${id}`)
    await field(page, '方案名称').fill('外脚手架')
    // Giving the id changes the existing record behind the back of the open form, so the form's
    // next save is out of date.
    await records.add('施工方案', { 方案名称: '脚手架', 备注: '已交底' }, { id })
    // Set only after the form has been read, so what gets lost is the reading that follows the
    // refusal.
    await page.route('**/api/form/get_info*', (route) => route.abort(), { times: 1 })
    await button(page, '保存').tap()
    await expect(shown(page, '网络请求错误！')).toBeVisible()
    // The form must still count as out of date. This tap has to bring the missed remark in, not
    // overwrite it.
    await button(page, '保存').tap()
    await expect(field(page, '备注')).toHaveValue('已交底')
    await expect(field(page, '方案名称')).toHaveValue('外脚手架')
  })

  test('a deletion whose answer got lost is done by the next tap, and waited for', async ({
    page,
    service,
  }) => {
    const records = await recordsOf(service, service.accounts[2]!.mobile)
    const id = await records.add('施工方案', { 方案名称: '脚手架' })
    await page.goto('/#/pages/project/workbench/construction_plan/index')
    await page.goto(`/#/pages/form/index?title=施工方案&id=${id}`)
    await page.route('**/api/form/del*', async (route) => {
      // The service carries out the deletion before the answer is dropped. The next tap therefore
      // asks to delete a record that is already gone, and must still end well.
      await route.fetch()
      await route.abort()
    })
    await button(page, '删除').tap()
    await button(page, '确认').tap()
    await expect(shown(page, '网络请求错误！')).toBeVisible()

    // Replaced by the route below, once the request is there, with the function that lets it go
    // on.
    let answer = () => {}
    await page.unroute('**/api/form/del*')
    await page.route('**/api/form/del*', async (route) => {
      await new Promise<void>((done) => (answer = done))
      await route.continue()
    })
    await button(page, '确认').tap()
    // Going back while the deletion is under way must not leave the page yet. The user is told to
    // wait until the answer is in.
    await page.goBack()
    await expect(page.getByText('正在保存')).toBeVisible()
    answer()
    await expect(shown(page, '删除成功')).toBeVisible()
    await expect(page).toHaveURL(/construction_plan\/index/)
  })
})
