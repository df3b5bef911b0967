/*
 * Plays the life of a task between two users on two phones, and how its dialogs treat quick taps
 * and unsent text. The helpers find cards and dialogs by their visible names; complete chains two
 * calls of answer, because finishing a task asks for confirmation first and for feedback second.
 * The steps on the two phones alternate in a fixed order, since each depends on what the other
 * user has just done.
 */
import type { Page } from '@playwright/test'
import { button, field, shown } from '../screen'
import { expect, test } from '../test'

const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg=='
const photo = { name: '模板.png', mimeType: 'image/png', buffer: Buffer.from(dot, 'base64') }

const TITLE = '梁底标高复测'

const card = (page: Page, title: string) => page.locator('article').filter({ hasText: title, visible: true })
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true })

/**
 * The button and the sheet can be named differently, as with 抄送 and 抄送人, hence label and title.
 * The last check makes sure that the choice has reached the form.
 */
async function choose(page: Page, label: string, title: string, name: string) {
  await button(page, `选择${label}`).tap()
  await sheet(page, title).getByRole('button', { name, exact: true }).tap()
  await sheet(page, title).getByRole('button', { name: '确定' }).tap()
  await expect(button(page, `移除${name}`)).toBeVisible()
}

async function answer(page: Page, question: string, confirm: string, text?: string) {
  const dialog = sheet(page, question)
  // Without text, the field keeps what it holds, which lets a test send a kept draft or try an
  // empty answer.
  if (text) await dialog.getByPlaceholder('请输入').fill(text)
  await dialog.getByRole('button', { name: confirm, exact: true }).tap()
}

async function complete(page: Page, feedback: string) {
  await button(page, '完成任务').tap()
  await answer(page, '是否完成当前任务', '确认')
  await answer(page, '完成情况反馈', '确定', feedback)
  await expect(card(page, TITLE)).toContainText('待确认')
}

test('a task goes from the foreman to a colleague, back with a reason, and ends confirmed', async ({
  page,
  otherPhone,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/project/index')
  await button(page, '发布任务').tap()
  // Saved while still empty, to see the message; the same form is then filled in.
  await button(page, '保存').tap()
  await expect(shown(page, '请选择负责人')).toBeVisible()
  // Has to be the user of accounts[6], who looks for the task on the other phone below.
  await choose(page, '负责人', '负责人', '马超群')
  await choose(page, '抄送', '抄送人', '孙丽')
  await field(page, '任务名称').fill(TITLE)
  await page.getByRole('switch', { name: '截止时间' }).tap()
  await shown(page, '请选择').tap()
  // Takes the date that the picker offers.
  await button(page, '确认').tap()

  await button(page, '表单关联').tap()
  const links = sheet(page, '关联表单')
  const record = links.getByRole('checkbox').first()
  // Read from the page, so the test doesn't depend on which record comes first. The name is looked
  // for again in the form and on the colleague's phone.
  const name = (await record.innerText()).trim()
  await record.tap()
  await links.getByRole('tab', { name: '已选表单' }).tap()
  await expect(links.getByRole('checkbox')).toHaveCount(1)
  await links.getByRole('button', { name: '确定' }).tap()
  // The sheet shows the name as well; only once it is gone does the next check speak for the form.
  await expect(links).toBeHidden()
  await expect(shown(page, name)).toBeVisible()

  await button(page, '点击上传').tap()
  // The waiting begins before the tap, or the event could come too early to be noticed.
  const chooser = page.waitForEvent('filechooser')
  await button(page, '相册').tap()
  await (await chooser).setFiles(photo)
  // The photo has to be up before the task is saved.
  await expect(button(page, '预览')).toBeVisible()
  await button(page, '保存').tap()
  await expect(page).toHaveURL(/project\/index/)

  await signIn(otherPhone, service.accounts[6]!.mobile)
  await otherPhone.goto('/#/pages/project/index')
  // The 5 belongs to the exact name: sample data that changes this number breaks the test.
  await button(otherPhone, '5 我负责的').tap()
  await card(otherPhone, TITLE).tap()
  await expect(shown(otherPhone, name)).toBeVisible()
  await otherPhone.getByRole('tab', { name: '附件 1' }).tap()
  await expect(otherPhone.getByText('模板.png')).toBeVisible()
  // Opened before the colleague completes the task, so that this list is out of date afterwards.
  // The check for 催办 makes sure that it was drawn in time.
  await button(page, '5 我发起的').tap()
  const urge = card(page, TITLE).getByRole('button', { name: '催办' })
  await expect(urge).toBeVisible()
  await complete(otherPhone, '已复测')

  // The list still shows what the colleague has changed since.
  await urge.tap()
  await answer(page, '是否催办当前任务', '催办')
  await card(page, TITLE).getByRole('button', { name: '驳回' }).tap()
  // Without a reason the dialog stays open with a message, and the second answer goes into the
  // same dialog.
  await answer(page, '驳回理由', '确定')
  await expect(shown(page, '请输入驳回原因')).toBeVisible()
  await answer(page, '驳回理由', '确定', '缺二层数据')
  await expect(card(page, TITLE)).toContainText('已驳回')

  await otherPhone.goBack()
  await expect(shown(otherPhone, '缺二层数据')).toBeVisible()
  await complete(otherPhone, '已补齐')

  await card(page, TITLE).tap()
  await expect(shown(page, '已补齐')).toBeVisible()
  await button(page, '确认完成').tap()
  await answer(page, '是否确认完成当前任务', '确认')
  await page.getByRole('tab', { name: '已结束' }).filter({ visible: true }).tap()
  await expect(card(page, TITLE)).toContainText('已完成')
})

test('the second of two quick taps does not answer the question that the first one has opened', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/task/project/InitiateTask/InitiateTask')
  // Runs within the page to catch the moment right after the click; a tap by Playwright would wait
  // until the button can take it.
  const takesTap = await button(page, '撤回')
    .first()
    .evaluate(async (withdraw: HTMLElement) => {
      withdraw.click()
      // The first callback runs before the dialog is painted, the second one a frame later.
      await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
      const confirm = document.querySelector('.question .van-dialog__confirm')!
      const { x, y, width, height } = confirm.getBoundingClientRect()
      // Asks what a finger would hit in the middle of the confirming button: at x 200, y 400, with
      // a width of 100 and a height of 40, that is the point 250, 420.
      return confirm.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    })
  expect(takesTap).toBe(false)
  // The button is held back only briefly: this tap waits for it and gets through.
  await answer(page, '是否撤回任务', '撤回')
  await expect(sheet(page, '是否撤回任务')).toBeHidden()
})

test('what was said about one task is not offered for the next', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[6]!.mobile)
  await page.goto('/#/pages/task/project/InitiateTask/InitiateTask?title=1')
  const begin = async (title: string) => {
    await card(page, title).getByRole('button', { name: '完成任务' }).tap()
    await answer(page, '是否确认完成当前任务', '确认')
  }
  // Looked up anew at each use, so it serves the dialogs of both tasks.
  const feedback = sheet(page, '完成情况反馈').getByPlaceholder('请输入')
  await begin('模板垂直度复测')
  // Cancelled, yet the text has to be there when the same task is begun again.
  await answer(page, '完成情况反馈', '取消', '偏差都在允许范围内')
  await begin('模板垂直度复测')
  await expect(feedback).toHaveValue('偏差都在允许范围内')
  // Sends the kept text as it is; after that, the other task must start with an empty field.
  await answer(page, '完成情况反馈', '确定')
  await begin('临边防护补设')
  await expect(feedback).toHaveValue('')
})
