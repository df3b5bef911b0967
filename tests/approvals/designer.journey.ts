/*
 * Designs approval templates by hand: picks controls from the library, sets them up, orders them
 * by touch and by key, and checks that the result is kept. names reads the headings of the
 * controls in their order without those inside a detail, and both tests compare that list before
 * and after. press taps the last visible match, which decides where several buttons have the same
 * name, so steps that use it depend on what is open at that moment.
 */
import type { Page } from '@playwright/test'
import type { TemplateGroup } from '../../src/service/types/approvalTemplate'
import { field, shown } from '../screen'
import { expect, test } from '../test'

const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().tap()
const card = (page: Page, name: string) =>
  page.getByRole('article', { name, exact: true }).filter({ visible: true })
const names = (page: Page) => page.locator('.controls > article > header h3').filter({ visible: true })

/**
 * The library closes after each pick and is opened anew for the next kind. Waiting until it is
 * gone keeps the next tap from meeting the closing dialog. opener decides whether the control goes
 * into the template or into its detail.
 */
async function add(page: Page, kinds: string[], opener = '添加控件') {
  for (const kind of kinds) {
    await press(page, opener)
    const library = page.getByRole('dialog', { name: '控件库' })
    await library.getByRole('button', { name: kind, exact: true }).tap()
    await expect(library).toBeHidden()
  }
}

/** Holds a thumb on a handle and moves it up by one card. */
async function dragUp(page: Page, name: string) {
  const handles = page.getByRole('button', { name: `移动${name}`, exact: true })
  const handle = handles.filter({ visible: true }).last()
  await handle.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await handle.boundingBox())!
  // Playwright's own touchscreen can only tap, so the drag is sent as raw events over the DevTools
  // protocol, which needs Chromium.
  const thumb = await page.context().newCDPSession(page)
  // up counts pixels above the middle of the handle. The end of a touch has an empty list of
  // points, as no finger is left on the screen.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', up = 0) =>
    thumb.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: x + width / 2, y: y + height / 2 - up }],
    })
  await touch('touchStart')
  // The class shows that the hold has taken effect; a move sent sooner could pass for scrolling.
  await expect(handle).toHaveClass(/held/)
  for (const up of [30, 60, 95, 100]) await touch('touchMove', up)
  // The list looks only now and then where the finger is.
  await page.waitForTimeout(300)
  await touch('touchEnd')
}

test('a template is designed, published and opened again', async ({ page, signIn, service }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/approve/create_template/index')
  await press(page, '发布')
  await expect(page.getByText('请填写模板名称')).toBeVisible()
  // The & and the % would spoil the name if it were sent without encoding; it is looked up in the
  // same spelling at the end.
  await field(page, '模板名称').fill('A&B 100%')
  await shown(page, '模板图标').tap()
  await press(page, '图标2')

  await add(page, ['单选', '金额', '公式', '明细', '数字'])
  await add(page, ['文本', '数字', '公式'], '添加子控件')

  // A control and one inside the detail have the same number, 3.
  await card(page, '明细').getByRole('button', { name: '设置公式' }).tap()
  await field(page, '控件名称').fill('小计')
  await shown(page, '修改').tap()
  for (const key of ['金额', '*', '2']) await press(page, key)
  // After 金额 * 2 another operand can't follow without an operator, so it is refused and the
  // formula stays as it was.
  await press(page, '金额')
  await expect(page.getByText('请先选择计算符号')).toBeVisible()
  await press(page, '确定')
  await expect(field(page, '控件名称')).toHaveValue('小计')
  await expect(page.locator('.formula').filter({ visible: true }).first()).toContainText(
    /公式=\s*金额\s*\*\s*2/,
  )
  await press(page, '确定')
  await expect(card(page, '小计')).toBeVisible()
  // The formula in the detail now has another name, so this opens the outer one, which must still
  // be empty.
  await press(page, '设置公式')
  await expect(shown(page, '请选择计算对象、符号与数字，组成公式')).toBeVisible()
  await press(page, '返回')
  // Only the inner formula has been renamed; had the two been mixed up, 小计 would stand in this
  // list.
  await expect(names(page)).toHaveText(['单选', '金额', '公式', '明细', '数字'])

  await press(page, '设置单选')
  await press(page, '确定')
  await expect(page.getByText('选项不能为空')).toBeVisible()
  await press(page, '添加选项')
  await press(page, '添加选项')
  await page.getByRole('textbox', { name: '选项2' }).fill('现金')
  // Lifts the second option over the first, so the preview has to list 现金 before 选项1.
  await page.getByRole('button', { name: '移动现金' }).press('ArrowUp')
  await page.getByRole('switch', { name: '必填' }).tap()
  await press(page, '确定')

  // From 单选, 金额, 公式, 明细, 数字 the drag lifts 数字 over 明细, and the key then lifts 金额 over 单选. The
  // detail holds a 数字 too, but the outer one comes last and is the one that dragUp takes.
  await dragUp(page, '数字')
  await page.getByRole('button', { name: '移动金额', exact: true }).press('ArrowUp')
  const order = ['金额', '单选(必填)', '公式', '数字', '明细']
  await expect(names(page)).toHaveText(order)

  await press(page, '预览')
  await shown(page, '单选').tap()
  await expect(page.getByRole('option')).toHaveText(['现金', '选项1'])
  await press(page, '确认')
  await press(page, '返回')

  await press(page, '发布')
  await expect(page.getByText('模板创建成功')).toBeVisible()
  await expect(page).toHaveURL(/template_management/)

  // The answer that the designer itself reads gives the id of the new template, which the address
  // for editing needs.
  const listed = page.waitForResponse(/group_list/)
  await page.goto('/#/pages/approve/create_template/index')
  const { data } = (await (await listed).json()) as { data: { data: TemplateGroup[] } }
  const template = data.data.flatMap((group) => group.template).find(({ name }) => name === 'A&B 100%')
  await page.goto(`/#/pages/approve/create_template/index?type=edit&id=${template!.id}`)
  await expect(field(page, '模板名称')).toHaveValue('A&B 100%')
  await expect(names(page)).toHaveText(order)
})

test('what is designed after the settings of a control outlasts a reload', async ({
  page,
  signIn,
  service,
}) => {
  page.on('dialog', (question) => question.accept())
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/approve/template_management/index')
  await shown(page, '用车申请').tap()
  await shown(page, '编辑模板').tap()
  await names(page).first().waitFor()
  // Read before anything is added, so the comparison after the reload doesn't rest on what the
  // template contains. The wait above is needed because this call doesn't wait.
  const stored = await names(page).allTextContents()
  await add(page, ['多行文本'])
  await press(page, '设置多行文本')
  await field(page, '控件名称').fill('说明')
  await press(page, '确定')
  await add(page, ['日期'])
  await page.reload()
  await expect(names(page)).toHaveText([...stored, '说明', '日期'])
})
