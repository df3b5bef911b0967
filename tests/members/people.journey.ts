/*
 * Looks people up in the company, in a project department and among its outside contacts, and
 * checks what each account may see or change there. Entries open as dialogs named after the person
 * or group, so sheet finds by name what open has brought up. Several tests step in between the app
 * and its service, with altered replies or a changed browser function, to reach states that the
 * data alone would not give. Each test signs in by itself or through the hook of its group.
 */
import type { Page } from '@playwright/test'
import { button, dragUp, enterCompany, enterProject, field, shown } from '../screen'
import { expect, test } from '../test'

/**
 * Takes the first match, since a name may stand in several visible lists and a tap needs a single
 * target.
 */
const row = (page: Page, name: string) =>
  page.getByRole('listitem').filter({ hasText: name, visible: true }).first()
/**
 * The first button of a row is the one that opens it; later ones, such as 移除, act on the entry.
 */
const open = (page: Page, name: string) => row(page, name).getByRole('button').first().tap()
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })

/**
 * The search starts on Enter; filling the box alone isn't relied on.
 */
async function find(page: Page, name: string) {
  const box = page.getByPlaceholder('搜索').filter({ visible: true })
  await box.fill(name)
  await box.press('Enter')
}

test.describe('in the company', () => {
  test.beforeEach(async ({ page, service, signIn }) => {
    await signIn(page, service.accounts[0]!.mobile)
    await enterCompany(page, '通讯录')
  })

  test('a colleague is found, and taken out of a project department on his card', async ({ page }) => {
    // Part of the name is enough, and the count in the heading shows that just one person matched.
    await find(page, '马超')
    await expect(shown(page, '全部成员 （1）')).toBeVisible()
    await expect(button(page, '打电话给马超群')).toBeVisible()
    await open(page, '马超群')
    const card = sheet(page, '马超群')
    await expect(card.getByRole('button', { name: '权限' })).toBeVisible()
    await row(page, '城东中学项目部').getByRole('button', { name: '移除' }).tap()
    await button(page, '移除团队').tap()
    await expect(card.getByText('城东中学项目部')).toBeHidden()
    // The other project department has to stay on the card, so removal is shown to touch one team
    // only.
    await expect(card.getByText('滨江花园项目部')).toBeVisible()
    await card.getByRole('button', { name: '关闭' }).tap()

    await find(page, '陈建华')
    await open(page, '陈建华')
    // Waits for the card's content first. A check that 权限 is hidden would also pass before the
    // card has opened.
    await expect(sheet(page, '陈建华').getByText('总经理')).toBeVisible()
    await expect(button(page, '权限')).toBeHidden()
  })

  test('a department opens again, also after it did not come, and leads to a card', async ({ page }) => {
    await page.getByRole('tab', { name: '部门' }).tap()
    const members = '**/api/company/getDepartmentMemberList*'
    // Answers in place of the service with a refusal, so the department opens without its members.
    await page.route(members, (route) => route.fulfill({ json: { code: 0, msg: '稍后再试' } }))
    // Waiting starts before the tap, or a quick reply could be missed.
    const refused = page.waitForResponse(members)
    await button(page, '财务部 （3）').tap()
    await refused
    // Lifted only after the refusal has arrived, so the first request can't slip through to the
    // service. The second tap must ask again instead of keeping the failed result.
    await page.unroute(members)
    await button(page, '财务部 （3）').tap()
    await sheet(page, '财务部')
      .getByRole('listitem')
      .filter({ hasText: '余晓东' })
      .getByRole('button')
      .first()
      .tap()
    await expect(sheet(page, '余晓东').getByText('出纳')).toBeVisible()
    await expect(sheet(page, '财务部')).toBeHidden()
  })

  test('who asked to join is accepted', async ({ page }) => {
    await shown(page, '成员审核').tap()
    await row(page, '罗小军').getByRole('button', { name: '同意' }).tap()
    await button(page, '确定').tap()
    await expect(row(page, '罗小军')).toContainText('已通过')
    // Once accepted, the applicant must also turn up among the members, not just be marked as
    // passed in the list of requests.
    await page.goBack()
    await find(page, '罗小军')
    await expect(row(page, '罗小军')).toBeVisible()
  })
})

test('who may see names alone opens no card, and who may see nothing gets no list', async ({
  page,
  service,
  signIn,
}) => {
  await signIn(page, service.accounts[0]!.mobile)
  // Read afresh for each reply, so changing it later in the test changes the rights that the page
  // gets next. With 1 the names are listed but open no card; with 2 there is no list.
  let auth = 1
  await page.route('**/api/company/userSupilerAdmin*', (route) =>
    route.fulfill({
      json: { code: 1, data: { auth: String(auth), project_team_auth: '1', member_auth: 0 } },
    }),
  )
  await enterCompany(page, '通讯录')
  await open(page, '马超群')
  await expect(page.getByRole('dialog')).toBeHidden()
  await shown(page, '项目部团队').tap()
  await shown(page, '项目超管: 周志强').tap()
  await expect(page).toHaveURL(/projectTeam/)

  // Set before going back, because the page has to ask for its rights again on its return for the
  // list to disappear.
  auth = 2
  await page.goBack()
  await expect(page.getByRole('tab', { name: '全部成员' })).toBeHidden()
  await expect(row(page, '马超群')).toBeHidden()
})

test('a teammate is found in his group, and changed by who leads the project department alone', async ({
  page,
  service,
  signIn,
}) => {
  // The same way is walked twice on one page, as the leader of the project department and then as
  // a member who doesn't lead it.
  for (const [leader, mayEdit] of [
    [2, true],
    [6, false],
  ] as const) {
    await signIn(page, service.accounts[leader]!.mobile)
    await enterProject(page, '滨江花园项目部')
    await page.getByRole('tab', { name: '团队' }).tap()
    await page.getByRole('tab', { name: '分组' }).tap()
    await button(page, '施工组 （3）').tap()
    await sheet(page, '施工组')
      .getByRole('listitem')
      .filter({ hasText: '冯建国' })
      .getByRole('button')
      .first()
      .tap()
    await expect(sheet(page, '冯建国').getByText('施工组')).toBeVisible()
    // With visible set to false this expects the button to be absent. The group name awaited just
    // before shows that the card is open, so the absence means something.
    await expect(sheet(page, '冯建国').getByRole('button', { name: '编辑' })).toBeVisible({
      visible: mayEdit,
    })
  }
})

test('contacts outside the company are kept in groups, which are dragged into order', async ({
  page,
  service,
  signIn,
}) => {
  // Phones of 2020 don't know the signal that ends a listener.
  await page.addInitScript(() => {
    const { addEventListener } = EventTarget.prototype
    EventTarget.prototype.addEventListener = function (type, listener, options) {
      // Drops only the signal and passes every other option on. A listener that relied on the
      // signal alone to end therefore stays on, as it would on such a phone. The script runs again
      // on each load, so it also holds after the reload below.
      const known = typeof options === 'object' ? { ...options, signal: undefined } : options
      addEventListener.call(this, type, listener, known)
    }
  })
  await signIn(page, service.accounts[6]!.mobile)
  await enterProject(page, '滨江花园项目部')
  await page.getByRole('tab', { name: '团队' }).tap()
  await button(page, '外部联系人').tap()
  await button(page, '添加').tap()
  await page.getByRole('menuitem', { name: '添加成员' }).tap()

  await field(page, '姓名').fill('周师傅')
  await button(page, '保存').tap()
  // A contact without a telephone number is refused, and the form keeps the name already entered.
  await expect(shown(page, '请输入电话')).toBeVisible()
  await field(page, '电话').fill('13900000099')
  await button(page, '添加到分组').tap()
  await page.getByRole('checkbox', { name: '设计院' }).tap()
  await button(page, '确定').tap()
  await button(page, '保存').tap()

  await open(page, '设计院')
  await expect(sheet(page, '设计院').getByText('周师傅')).toBeVisible()
  await sheet(page, '设计院').getByRole('button', { name: '关闭' }).tap()

  const groups = page.locator('.groups [data-id]')
  await expect(groups).toHaveText(['建设与监理', '设计院'])
  // Set up before the drag, so that the reply to saving the new order can't be missed.
  const sorted = page.waitForResponse('**/api/project/saveExternalSort*')
  await dragUp(page, button(page, '移动设计院'), 60)
  await sorted
  // Moves the pointer after the drop. If the drag were still listening, the groups could change
  // places again.
  await page.mouse.move(200, 700)
  await expect(groups).toHaveText(['设计院', '建设与监理'])
  // After a reload the order can come only from what was kept, not from the dragged list on the
  // screen.
  await page.reload()
  await expect(groups).toHaveText(['设计院', '建设与监理'])
})

test('who corrects a contact still corrects that one when the phone has reloaded the app', async ({
  page,
  service,
  signIn,
}) => {
  // Accepts whatever the page asks, so a question about leaving an unsaved form can't hold up the
  // reload.
  page.on('dialog', (question) => question.accept())
  await signIn(page, service.accounts[2]!.mobile)
  await page.goto('/#/pages/project/projectTeam/external_contact/index')
  await open(page, '设计院')
  await sheet(page, '设计院').getByRole('listitem').first().getByRole('button').first().tap()
  await button(page, '编辑').last().tap()
  await field(page, '岗位').fill('总工')
  await page.reload()
  // The job was not saved before the reload, yet it must come back, together with the contact it
  // was typed for and the form for editing instead of adding.
  await expect(page.getByRole('heading', { name: '编辑外部联系人' })).toBeVisible()
  await expect(field(page, '姓名')).toHaveValue('顾明远')
  await expect(field(page, '岗位')).toHaveValue('总工')
})
