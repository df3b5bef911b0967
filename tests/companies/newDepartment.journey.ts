/*
 * Checks the form for a new project department when an answer is lost or late, and when no super
 * administrator has been chosen. Before each test the first account goes from the company's home
 * to the form, so that going back has a page to lead to. Two tests intercept CreateProject; the
 * third opens the form from another address.
 */
import type { Page } from '@playwright/test'
import { expect, test } from '../test'

test.use({ expectedErrors: /CreateProject/ })
test.beforeEach(async ({ page, service, signIn }) => {
  await signIn(page, service.accounts[0]!.mobile)
  await page.goto('/#/pages/bloc/index')
  // %25 is an encoded percent sign, so the heading has to read 栎川 100%.
  await page.goto('/#/pages/manage/enterprise/create_project_form/index?title=栎川 100%25')
})

const confirm = (page: Page) => page.getByRole('button', { name: '确定' }).filter({ visible: true })

const superAdmin = (page: Page) => page.getByLabel('项目超管').filter({ visible: true })

async function fillIn(page: Page, name: string) {
  await page.getByPlaceholder('请输入项目部').filter({ visible: true }).fill(name)
  await page.getByPlaceholder('请输入工程名称').filter({ visible: true }).fill('教学楼')
}

test('a department is created once, though the first answer gets lost', async ({ page }) => {
  await expect(page.getByRole('heading', { name: '栎川 100%' })).toBeVisible()
  await fillIn(page, '东湖项目部')
  const answers: unknown[] = []
  await page.route('**/CreateProject*', async (route) => {
    // The request reaches the service on both taps, and the first answer is then thrown away.
    // Equal replies show that the second tap got the same department instead of another one.
    const response = await route.fetch()
    answers.push(await response.json())
    await (answers.length === 1 ? route.abort() : route.fulfill({ response }))
  })
  await confirm(page).tap()
  await expect(page.getByText('网络请求错误！')).toBeVisible()
  await confirm(page).tap()
  await expect(page).toHaveURL(/pages\/project\/index$/)
  expect(answers[1]).toEqual(answers[0])
})

test('a late answer leaves alone who has gone on', async ({ page }) => {
  await fillIn(page, '西湖项目部')
  let answer = () => {}
  await page.route('**/CreateProject*', async (route) => {
    // The handler puts the promise's resolver into answer, so the request waits until the test
    // calls it.
    await new Promise<void>((done) => (answer = done))
    await route.continue()
  })
  const asked = page.waitForRequest('**/CreateProject*')
  await confirm(page).tap()
  await asked
  // The app is covered meanwhile, but for the way back.
  await page.getByRole('button', { name: '返回' }).tap({ force: true })
  await page.getByRole('button', { name: '离开' }).tap()
  await expect(page).toHaveURL(/pages\/bloc\/index$/)
  answer()
  await expect(page.locator('.van-toast')).toBeVisible()
  // The address is right already and the check would pass at once; the pause gives a late redirect
  // time to happen.
  await page.waitForTimeout(1200)
  await expect(page).toHaveURL(/pages\/bloc\/index$/)
})

test('from the list of departments, nobody runs a new one until he is chosen', async ({ page }) => {
  await page.goto('/#/pages/createProject/createProject')
  await fillIn(page, '南湖项目部')
  await confirm(page).tap()
  await expect(page.getByText('请选择项目超管')).toBeVisible()
  await superAdmin(page).tap()
  await page.getByRole('listitem').filter({ hasText: '吴海涛', visible: true }).getByRole('checkbox').tap()
  await confirm(page).tap()
  await expect(superAdmin(page)).toHaveValue('吴海涛')
  // Going back asks first, and 继续填写 must keep what was filled in, since the form is submitted
  // right after it.
  await page.goBack()
  await page.getByRole('button', { name: '继续填写' }).tap()
  await confirm(page).tap()
  await expect(page).toHaveURL(/pages\/project\/index$/)
})
