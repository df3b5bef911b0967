/*
 * Plays the purchase of material between several people: an order is placed under a contract,
 * approved, bought and completed, and contracts are settled and reopened. Each role is an account
 * of its own, and a second phone takes the later roles one after the other by opening the order's
 * address. The remaining tests cover sums seen from another department, a save that arrives late,
 * and the counts and pins of the order list.
 */
import type { Page, Route } from '@playwright/test'
import { button, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

const PROJECT = '滨江花园项目部'
const DETAILS = 'purchase_order/details'

/**
 * Takes the last match, so a dialog further down the document goes before a button of the same
 * name in the page.
 */
const press = (page: Page, name: string) => button(page, name).last().tap()
const state = (page: Page) => page.locator('.state').filter({ visible: true })

/**
 * Enters the department first, because the workbench it opens belongs to the place the user is in.
 */
async function openApplication(page: Page, name: string) {
  await enterProject(page, PROJECT)
  await page.getByRole('tab', { name: '工作台' }).tap()
  await shown(page, name).first().tap()
}

// Whoever orders material needn't see what is paid for it.
test.use({ expectedErrors: /status of 403/ })

test('a site clerk orders against a contract, an approver agrees, and the buyer buys', async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  // The names follow the positions: manager is account 2, clerk 6, buyer 7 and cost 8.
  const [manager, clerk, buyer, cost] = [2, 6, 7, 8].map((place) => service.accounts[place]!.mobile)
  await signIn(page, clerk!)
  await openApplication(page, '供应合同')
  await shown(page, '砌体').tap()
  await page.locator('article').filter({ hasText: '进行中', visible: true }).first().tap()
  await press(page, '去下单')
  // The contract has to be filled in already, as the order was started from it.
  await expect(field(page, '供应合同')).not.toHaveValue('')

  // Saved too early on purpose, here and again below: first the material is missing, then its
  // unit.
  await press(page, '保存')
  await expect(shown(page, '请选择名称/规格')).toBeVisible()
  await press(page, '选择')
  await page.getByText('商品混凝土 C30').filter({ visible: true }).first().tap()
  await expect(field(page, '名称/规格')).toHaveValue(/^商品混凝土 C30/)
  await field(page, '需求数量').fill('12.5')
  await press(page, '保存')
  await expect(shown(page, '请输入单位')).toBeVisible()
  await page.getByPlaceholder('单位').fill('m³')
  await press(page, '保存')
  await expect(page).toHaveURL(new RegExp(`${DETAILS}\\?id=\\d+`))
  // Taken only after the address has an id, since the approvers open the order by it.
  const address = page.url()
  await press(page, '转审批')
  await press(page, '确定')
  await expect(state(page)).toHaveText('审批中 /周志强')

  // Both have to agree, and in this order. The second phone signs in anew for each, so the button
  // must be gone before the next one takes over.
  for (const mobile of [manager!, cost!]) {
    await signIn(otherPhone, mobile)
    await otherPhone.goto(address)
    await press(otherPhone, '同意采购')
    await press(otherPhone, '确定')
    await expect(button(otherPhone, '同意采购')).toBeHidden()
  }

  await signIn(otherPhone, buyer!)
  await openApplication(otherPhone, '采购订单')
  await otherPhone.locator('.about').filter({ hasText: '12.5m³', visible: true }).tap()
  await press(otherPhone, '采购接单')
  await press(otherPhone, '确定')
  await expect(state(otherPhone)).toHaveText('采购中 /黄文斌')
  await press(otherPhone, '完成采购')
  // Completing without purchase details brings up this warning. The same locator shows further
  // down that it's gone once they are filled in.
  const warning = shown(otherPhone, '还有订单项未填写采购信息，完成后不能再填写')
  await expect(warning).toBeVisible()
  await press(otherPhone, '取消')
  await press(otherPhone, '填写采购信息')
  // A number with a unit after it is refused, not cut down to 12.
  await field(otherPhone, '采购量').fill('12方')
  await press(otherPhone, '确定')
  await expect(shown(otherPhone, '采购量必须是数字')).toBeVisible()
  await field(otherPhone, '采购量').fill('12')
  await field(otherPhone, '采购单价').fill('1462.5')
  // Under a contract the supplier is known.
  await expect(button(otherPhone, '供应商')).toBeHidden()
  await press(otherPhone, '运费')
  await press(otherPhone, '含税')
  const save = async () => {
    await press(otherPhone, '确定')
    await otherPhone.getByRole('dialog', { name: '确认新增采购信息吗?' }).getByText('确定').tap()
  }
  // Tax is switched on without a rate, so the first try is refused; with 13 entered the same save
  // goes through.
  await save()
  await expect(shown(otherPhone, '税率不能为0')).toBeVisible()
  await field(otherPhone, '税率').fill('13')
  await save()
  await press(otherPhone, '采购信息')
  for (const text of ['12 m³', '￥1,462.50', '含运费', '含税13%']) {
    await expect(shown(otherPhone, text)).toBeVisible()
  }
  await press(otherPhone, '完成采购')
  await expect(shown(otherPhone, '是否确认完成当前采购订单?')).toBeVisible()
  await expect(warning).toBeHidden()
  await press(otherPhone, '确定')
  await expect(state(otherPhone)).toHaveText('已完成 /黄文斌')

  // The clerk finds it where orders have ended, and can order the same again.
  await page.goto(address)
  // The page already has this address open, and going to it again needn't load anything, so the
  // reload fetches the completed state.
  await page.reload()
  await press(page, '复制并重新提交')
  await press(page, '确定')
  // The copy is an order of its own, with a new address and not yet sent for approval.
  await expect(page).not.toHaveURL(address)
  await expect(button(page, '转审批')).toBeVisible()
})

test('a contract is ended, settled, and brought back', async ({ page, signIn, service }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '供应合同')
  const card = page.locator('article').filter({ hasText: '进行中', visible: true }).first()
  // Read while the contract is running, to find the same one in the list after it is settled.
  const name = (await card.getByRole('heading').textContent())!.trim()
  await card.tap()
  await press(page, '结束供应合同')
  await press(page, '结束合同')
  await press(page, '去填写')
  await press(page, '确定')
  await expect(shown(page, '请输入价格')).toBeVisible()
  await page.getByPlaceholder('请输入').filter({ visible: true }).last().fill('12345.67')
  await press(page, '确定')
  await expect(shown(page, '结算价：¥12345.67')).toBeVisible()

  await press(page, '返回')
  // Matches the name without its first two characters, so they may differ in the list of settled
  // contracts.
  const settled = page.locator('article').filter({ hasText: name.slice(2), visible: true })
  await expect(settled).toContainText('¥12,345.67')
  await settled.tap()
  await press(page, '撤销结算')
  // The keys go to whatever has the focus, so the dialog must have it before Enter is pressed.
  await expect(page.getByRole('dialog')).toBeFocused()
  // It doesn't press the button that has asked, too, also when it's held for a moment.
  for (let times = 0; times < 4; times++) await page.keyboard.down('Enter')
  await page.keyboard.up('Enter')
  // The settlement is undone and the next button has appeared in the page, but the held key must
  // not have pressed it: no dialog is open.
  await expect(button(page, '恢复该合同协议')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  await press(page, '恢复该合同协议')
  await press(page, '确认')
  await expect(button(page, '去下单')).toBeVisible()
})

test('a contract and its invoices show their sums from another project department, too', async ({
  page,
  otherPhone,
  signIn,
  service,
}) => {
  const boss = service.accounts[0]!.mobile
  await signIn(otherPhone, boss)
  await enterProject(otherPhone, '城东中学项目部')
  // The cases are fixed tuples, so application, name and sum keep their places and types.
  for (const [application, name, sum] of [
    ['供应合同', '四方五金供货合同', '¥20,900.00'],
    ['收发票', '美居瓷砖有限公司', '¥209,200.00'],
  ] as const) {
    await signIn(page, boss)
    await openApplication(page, application)
    await page.locator('article').filter({ hasText: name, visible: true }).tap()
    await expect(shown(page, sum)).toBeVisible()

    await otherPhone.goto(page.url())
    await expect(shown(otherPhone, sum)).toBeVisible()
    // From the other department the sum can be read, but no order placed.
    await expect(button(otherPhone, '去下单')).toBeHidden()
  }
})

test('a settlement price that arrives late undoes none that was entered after it', async ({
  page,
  signIn,
  service,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await openApplication(page, '供应合同')
  await page.locator('article').filter({ hasText: '进行中', visible: true }).first().tap()
  await press(page, '结束供应合同')
  await press(page, '结束合同')
  const enter = async (price: string) => {
    await page.getByPlaceholder('请输入').filter({ visible: true }).last().fill(price)
    await press(page, '确定')
  }
  await press(page, '去填写')
  // The promise resolves with the route of the first save, which then stays unanswered. As the
  // handler works only once, the second save goes through.
  const held = new Promise<Route>((hold) => page.route('**/yc_save*', hold, { times: 1 }))
  await enter('111')
  await page.goBack()
  await press(page, '离开')
  await press(page, '填写结算')
  await enter('222')
  await expect(shown(page, '结算价：¥222')).toBeVisible()

  // Only now does 111 reach the service, after 222 has been stored. The reload below has to show
  // that it changed nothing.
  await (await held).fetch()
  // The dialog's step back in the browser's history would end the reload.
  await page.waitForFunction(() => !history.state.layers)
  await page.reload()
  await expect(shown(page, '结算价：¥222')).toBeVisible()
})

test('orders are counted, pinned and changed', async ({ page, signIn, service }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await openApplication(page, '采购订单')
  const tab = (name: string) => page.getByRole('tab', { name }).filter({ visible: true })
  const orders = page.locator('article').filter({ visible: true })
  await expect(tab('待处理 (3)')).toBeVisible()
  // The number of the last order, to recognise it at the top once it is pinned.
  const last = (await orders.last().locator('.number').textContent())!
  await button(page, '置顶').last().tap()
  await expect(orders.first()).toContainText(last)
  await expect(button(page, '取消置顶')).toHaveCount(1)
  await tab('采购中 (2)').tap()
  await expect(orders).toHaveCount(2)
  await expect(orders.first()).toContainText('采购中 /黄文斌')

  await tab('待处理').tap()
  await orders.first().getByRole('link').tap()
  await page.locator('.navbar-button').filter({ visible: true }).last().tap()
  await press(page, '编辑')
  // Copies the item within the order; the copy gets a name of its own and so counts as 自定义, next
  // to the one from the library.
  await press(page, '复制')
  await field(page, '名称/规格').last().fill('早强剂')
  await press(page, '保存')
  // It had been approved as it was before.
  await press(page, '继续保存')
  await expect(button(page, '转审批')).toBeVisible()
  const kinds = page.locator('.title .badge').filter({ visible: true })
  await expect(kinds).toHaveText(['物料库', '自定义'])
  await press(page, '返回')
  // Still three, as the changed order stays among the pending ones, and the tab chosen before is
  // open again.
  await expect(tab('待处理 (3)')).toHaveAttribute('aria-selected', 'true')
})
