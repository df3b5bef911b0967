/*
 * Lets answers arrive late, after the user has moved on, and checks that they change nothing they
 * no longer belong to. `keepBack` holds one answer and returns a function that delivers it. A test
 * calls it before the step that asks, goes on to another user, company or input, and then lets the
 * old answer come. Changes by a colleague are made straight at the service, past the page.
 */
import type { Page, Route } from '@playwright/test'
import { recordsOf } from '../records/recordsOf'
import { button, comeBackToApp, enterCompany, enterProject, field, place, shown, swipe } from '../screen'
import { signInUser } from '../session'
import { expect, test } from '../test'

/**
 * A slow line: the next answer of this operation, or this one in its place, comes when the function is called. Later ones
 * overtake it.
 */
async function keepBack(page: Page, operation: string, data?: object) {
  const pattern = `**/api/${operation}?*`
  // Listens from the start, so the request is not missed however soon it is made.
  const asked = page.waitForRequest(pattern)
  let letThrough = () => {}
  const released = new Promise<void>((resolve) => (letThrough = resolve))
  let isHeld = false
  const hold = async (route: Route) => {
    // Only the first request is held. The flag is set before anything is awaited, so a second
    // request at the same moment already passes.
    if (isHeld) return route.continue()
    isHeld = true
    // Fetched before the wait: what comes late is the state at the time of asking, not at the time
    // of delivery.
    const response = await route.fetch()
    await released
    await route.fulfill(data ? { json: { code: 1, data } } : { response })
  }
  await page.route(pattern, hold)
  return async () => {
    letThrough()
    // Waits until the whole body has come, as the app can do nothing with it before.
    await (await (await asked).response())!.finished()
    // The app has taken notice.
    await page.waitForTimeout(100)
  }
}

const storedName = (page: Page) =>
  page.evaluate(() => {
    const { vuex_info } = JSON.parse(localStorage.getItem('vuex_store')!) as { vuex_info: { mobile: string } }
    return vuex_info.mobile
  })

test('whoever signs in next on a phone is himself and works in his own place', async ({
  page,
  service,
  signIn,
}) => {
  // The first and the fourth account; the two between are skipped.
  const [first, , , second] = service.accounts.map(({ mobile }) => mobile)
  await signIn(page, first!)
  await enterProject(page, '滨江花园项目部')
  // Both answers belong to the first user and are let through only when the second has signed in.
  // One could put back his profile, the other his project.
  const comeRecording = await keepBack(page, 'user/recordCompanyProject')
  const comeProfile = await keepBack(page, 'personal/getUserinfo')
  await place(page).tap()
  await page.locator('.drawer').getByRole('button', { name: '云栖厂房项目部' }).tap()
  await expect(place(page)).toContainText('云栖厂房项目部')
  await page.goto('/#/pages/personalCenter/setUp/setUp')
  await button(page, '退出登录').tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()

  await page.getByPlaceholder('请输入你的手机号').fill(second!)
  await page.getByPlaceholder('请输入密码').fill(service.password)
  await page.getByRole('checkbox').tap()
  await button(page, '登录').tap()
  await expect(place(page)).toContainText('城东中学项目部')
  await comeProfile()
  await comeRecording()
  expect(await storedName(page)).toBe(second)
  // The reload shows that the place is also right in what is kept, not only on the page.
  await page.reload()
  await expect(place(page)).toContainText('城东中学项目部')
})

test('nothing of the former company shows in the next one', async ({ page, service, signIn }) => {
  const { mobile } = service.accounts[0]!
  // A session of its own, used to found a second company for the user before the app signs in.
  const { token } = await signInUser(service.url, mobile, service.password)
  const name = '海棠建设有限公司'
  await fetch(`${service.url}/api/company/createCompany?token=${token}&source=app`, {
    method: 'POST',
    body: new URLSearchParams({ name }),
  })
  await signIn(page, mobile)
  await enterCompany(page, '公共资源')
  const comeMessages = await keepBack(page, 'message/getMessageList')
  // The former company's answer is replaced by one with 7 tasks. The new company has none, so a
  // late answer taken by mistake would show as 7 in place of 0.
  const comeTasks = await keepBack(page, 'task/get_task_num', { principal_count_ing: 7 })
  await page.getByRole('tab', { name: '消息' }).tap()
  await place(page).tap()
  const drawer = page.locator('.drawer')
  await drawer.getByRole('navigation').getByRole('button', { name }).tap()
  await swipe(page, { x: 300, y: 400 }, { x: 200, y: 400 })
  await expect(drawer).toBeHidden()
  await expect(place(page)).toContainText(name)
  await comeMessages()
  await comeTasks()
  await expect(page.getByRole('region', { name: '消息盒子' })).toBeHidden()
  await expect(page.getByRole('button', { name: '我负责的' })).toContainText('0')
})

test('what is chosen and typed on a sheet stays when the page below loads again', async ({
  page,
  service,
  signIn,
}) => {
  const { mobile } = service.accounts[3]!
  const records = await recordsOf(service, mobile)
  const id = await records.add('签证单', { 编号: 'QZ-1', 主题: '加固' }, { price1: 8000, check_status2: 2 })
  await signIn(page, mobile)
  await page.goto(`/#/pages/project/workbench/visa_application_form/details?id=${id}`)
  await button(page, '更多').tap()
  await button(page, '操作记录').tap()
  // Going back makes the details load again. This answer is held until the sheet is open and
  // filled in, when it could reset both the choice and the amount.
  const comeAgain = await keepBack(page, 'form/get_info')
  await page.goBack()
  await button(page, '取消').tap()
  await button(page, '更新状态').tap()
  await page.locator('.sheet').getByText('已审定').tap()
  await page.getByPlaceholder('请输入金额').fill('5000')
  await comeAgain()
  await expect(page.getByPlaceholder('请输入金额')).toHaveValue('5000')
  await button(page, '更新').tap()
  // The price was 8000, so 5000 can only come from the input that outlived the loading.
  await expect(shown(page, '¥5,000.00')).toBeVisible()
  await expect(page.getByText('已审定').filter({ visible: true }).first()).toBeVisible()
})

test('a task keeps what is typed before whoever it is for has come', async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/')
  const comeMembers = await keepBack(page, 'auth/getProjectMemberList')
  // The address names the person by number, and the form can show him only when the list of
  // members has come.
  const user = await page.evaluate(() => {
    const { vuex_info } = JSON.parse(localStorage.getItem('vuex_store')!) as {
      vuex_info: { user_id: number }
    }
    return vuex_info.user_id
  })
  await page.goto(`/#/pages/task/project/task_form/index?user_id=${user}`)
  await field(page, '任务名称').fill('复测梁底标高')
  await comeMembers()
  // One button to remove someone means that the person was filled in, beside the name typed
  // before. The form must still count as changed, so going back asks.
  await expect(page.getByRole('button', { name: /^移除/ })).toHaveCount(1)
  await button(page, '返回').tap()
  await expect(page.getByText('内容还没有保存')).toBeVisible()
})

test('what a colleague has changed is not undone by whoever began before he saw it', async ({
  page,
  service,
  signIn,
}) => {
  const { mobile } = service.accounts[0]!
  const { token, record_cid } = await signInUser(service.url, mobile, service.password)
  await signIn(page, mobile)
  await page.goto('/#/pages/manage/enterprise/maintenance/index')
  await expect(shown(page, '税号')).toBeVisible()
  // Plays the colleague: the service has the new number while the open page still shows the old
  // state.
  await fetch(`${service.url}/api/auth/company_edit?token=${token}&source=app`, {
    method: 'POST',
    body: new URLSearchParams({ id: String(record_cid), name: 'tax_no', value: '913300001' }),
  })
  // Coming back to the app loads the company anew, and the dialog is opened before that answer is
  // there. The edit therefore began from the old value, even though the new one arrives while it
  // is open.
  const comeAgain = await keepBack(page, 'auth/company_info')
  await comeBackToApp(page)
  await shown(page, '税号').tap()
  await comeAgain()
  await page.getByRole('dialog').getByRole('textbox').fill('913300002')
  await button(page, '确定').tap()
  await expect(page.getByText('已将此信息改为“913300001”')).toBeVisible()
  // The first confirmation is stopped and names the colleague's value; only this second one, given
  // in knowledge of it, replaces it.
  await button(page, '确定').tap()
  await expect(shown(page, '913300002')).toBeVisible()
})
