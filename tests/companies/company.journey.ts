/*
 * Takes one company through its whole life in a single test: registration, a colleague who joins,
 * a project department, a handover in both directions and dissolution. The steps share two phones
 * and build on one another, so they can't be run alone or reordered: the colleague must be
 * accepted before he can be chosen as administrator or take over the company. Codes for
 * registration and handover come from the sample service. Where the test calls the API itself, it
 * takes the session from the page's localStorage.
 */
import type { Page } from '@playwright/test'
import type { ApiReply, PagedList } from '../../src/service/reply'
import type { ApplicantRow } from '../../src/service/types/company'
import { place } from '../screen'
import type { SampleService } from '../sampleService'
import { expect, test } from '../test'

const founder = { name: '秦明', mobile: '13911110001' }
const colleague = { name: '白雪', mobile: '13911110002' }
const password = 'Spring-2026'
const [company, department] = ['远山建设有限公司', '南湖小学项目部']

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const field = (page: Page, hint: string) => page.getByPlaceholder(hint).filter({ visible: true })
const dialog = (page: Page) => page.getByRole('dialog').filter({ visible: true })
const message = (page: Page, text: string) => page.locator('.van-toast').filter({ hasText: text })
/**
 * A missing key gives null, because the text 'null' is parsed in its place. Stored values have to
 * be JSON; a bare word would make the parser throw.
 */
const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? 'null') as unknown, key)

async function register(page: Page, service: SampleService, { name, mobile }: typeof founder) {
  await page.goto('/')
  await button(page, '立即注册').tap()
  await field(page, '请输入手机号').fill(mobile)
  await field(page, '请设置密码').fill(password)
  await field(page, '请输入姓名').fill(name)
  await button(page, '获取验证码').tap()
  // Asked for after the tap that requests it. A code goes with a number and a purpose: register
  // here, changesuper in handOver.
  await field(page, '请输入验证码').fill(await service.code(mobile, 'register'))
  await button(page, '注册').tap()
}

/** A page for accepting applicants comes with the address book. */
async function acceptApplicant(page: Page) {
  // Company and token come from the page's own storage, so the page must be signed in and have a
  // company before this is called.
  const company_id = String(await stored(page, 'company_id'))
  const { vuex_token } = (await stored(page, 'vuex_store')) as { vuex_token: string }
  const ask = async <Data>(path: string, form: Record<string, string>) => {
    const response = await page.request.post(`/api/company/${path}?token=${vuex_token}`, { form })
    return (await response.json()) as ApiReply<Data>
  }
  const { data } = await ask<PagedList<ApplicantRow>>('applyRecord', { company_id })
  // Takes the first application in the list, which is enough here because one person has applied.
  // Success is read from code in the reply, not from the HTTP status.
  const accepted = await ask('agreeApply', { company_id, apply_id: String(data.data[0]!.apply_id) })
  expect(accepted.code).toBe(1)
}

/** From the company's details, with the own password and a code sent to the own phone. */
async function handOver(page: Page, service: SampleService, from: typeof founder, to: typeof founder) {
  await page.goto('/#/pages/administrator/administrator')
  await button(page, company).tap()
  await button(page, '转让').tap()
  await page.getByRole('listitem').filter({ hasText: to.name }).tap()
  await button(page, '确定').tap()
  await field(page, '请输入密码(必填)').fill(password)
  await button(page, '获取验证码').tap()
  // The code goes to whoever gives the company away, so the number is that of from, while to is
  // just picked from the list.
  await field(page, '请输入验证码').fill(await service.code(from.mobile, 'changesuper'))
  await dialog(page).getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText(`企业超管：${to.name}`).filter({ visible: true })).toBeVisible()
  // The new name alone would not show that the old owner has lost the right to hand over; the
  // missing button does.
  await expect(button(page, '转让')).toBeHidden()
}

test('a company from its creation to its dissolution, with a colleague who joins and leaves', async ({
  page,
  otherPhone,
  service,
}) => {
  // Triples the time limit, since the whole story runs as one test.
  test.slow()

  await test.step('a new user creates a company', async () => {
    await register(page, service, founder)
    await button(page, '创建企业').tap()
    await button(page, '创建').tap()
    await expect(page.getByText('请输入企业或组织名称')).toBeVisible()
    await field(page, '请输入企业或组织名称').fill(company)
    await button(page, '创建').tap()
    await expect(page).toHaveURL(/pages\/bloc\/index$/)
  })

  await test.step('a colleague finds it, applies and is accepted', async () => {
    await page.goto('/#/pages/administrator/administrator')
    await button(page, company).tap()
    // The number isn't known beforehand, so it is read from the page. The locator already demands
    // eight digits after ID：, so exec finds a match.
    const code = /\d{8}/.exec(await page.getByText(/ID：\s*\d{8}/).innerText())![0]

    await register(otherPhone, service, colleague)
    await button(otherPhone, '加入企业').tap()
    await field(otherPhone, '请输入企业ID').fill(code)
    // ID and mobile must belong together: the right ID with the colleague's own number finds
    // nothing, with the founder's number it finds the company.
    await field(otherPhone, '请输入超管11位手机号').fill(colleague.mobile)
    await button(otherPhone, '查找').tap()
    await expect(message(otherPhone, '未找到该企业')).toBeVisible()
    await field(otherPhone, '请输入超管11位手机号').fill(founder.mobile)
    await button(otherPhone, '查找').tap()
    await button(otherPhone, '申请加入').tap()
    await expect(button(otherPhone, '取消申请')).toBeVisible()
    await acceptApplicant(page)
    // The acceptance went through the API from the founder's side, so this page is loaded again to
    // show it.
    await otherPhone.reload()
    await expect(otherPhone.getByText('已通过')).toBeVisible()
    await otherPhone.goto('/#/pages/index/origin')
    await button(otherPhone, company).tap()
    await expect(otherPhone).toHaveURL(/pages\/bloc\/index$/)
  })

  await test.step('the founder creates a project department with an administrator and enters it', async () => {
    await button(page, '创建项目部').tap()
    await field(page, '请输入项目部').fill(department)
    await field(page, '请输入工程名称').fill('南湖小学教学楼')
    await page.getByLabel('管理员', { exact: true }).tap()
    await page.getByRole('listitem').filter({ hasText: colleague.name }).tap()
    await button(page, '确定').tap()
    await expect(page.getByLabel('管理员', { exact: true })).toHaveValue(colleague.name)
    // The 确定 before this one closed the picker; this one submits the form.
    await button(page, '确定').tap()
    await expect(page).toHaveURL(/pages\/project\/index$/)
    await expect(place(page)).toContainText(department)
  })

  await test.step('he switches to the company and back', async () => {
    await place(page).tap()
    await button(page, `${company} 超管：`).tap()
    await expect(page).toHaveURL(/pages\/bloc\/index$/)
    await page.goto('/#/pages/bloc/index?show=1')
    await button(page, department).tap()
    await expect(page).toHaveURL(/pages\/project\/index$/)
  })

  await test.step("he changes the company's record", async () => {
    await page.goto('/#/pages/manage/enterprise/index')
    await button(page, '信息维护').tap()
    await page.getByText('企业简称').tap()
    await field(page, '请输入').fill('远山')
    await button(page, '确定').tap()
    await expect(message(page, '修改成功')).toBeVisible()
    // Seeing the short name after a reload shows that it was stored, not just displayed.
    await page.reload()
    await expect(page.getByText('远山', { exact: true })).toBeVisible()
  })

  await test.step('the company changes hands and comes back', async () => {
    await handOver(page, service, founder, colleague)
    // Runs on the colleague's phone, as he is the owner now. The founder needs the company back
    // because he dissolves it in the last step.
    await handOver(otherPhone, service, colleague, founder)
  })

  await test.step('he dissolves the project department', async () => {
    await page.goto('/#/pages/manage/enterprise/project_maintenance/index')
    await button(page, department).tap()
    await button(page, '前往解散项目部').tap()
    await dialog(page).getByRole('button', { name: '解散项目部' }).tap()
    // The tap before this brings up the password field. A wrong password empties the field but
    // leaves the dialog open, so the right one can be typed straight away.
    await field(page, '输入密码').fill('wrong')
    await dialog(page).getByRole('button', { name: '解散项目部' }).tap()
    await expect(field(page, '输入密码')).toHaveValue('')
    await field(page, '输入密码').fill(password)
    await dialog(page).getByRole('button', { name: '解散项目部' }).tap()
    await expect(page).toHaveURL(/pages\/bloc\/index$/)
    // Dissolving the department the user is in resets the stored id to the number 0; a missing key
    // would give null and fail here.
    expect(await stored(page, 'project_id')).toBe(0)
  })

  await test.step('the colleague leaves', async () => {
    await otherPhone.goto('/#/pages/administrator/administrator')
    await button(otherPhone, company).tap()
    await button(otherPhone, '退出当前企业/组织').tap()
    await dialog(otherPhone).getByRole('button', { name: '确定' }).tap()
    await expect(otherPhone).toHaveURL(/pages\/administrator\/administrator$/)
    await expect(button(otherPhone, company)).toBeHidden()
  })

  await test.step('the founder dissolves the company and can create another', async () => {
    await page.goto('/#/pages/administrator/administrator')
    await button(page, company).tap()
    await button(page, '解散当前企业/组织').tap()
    await dialog(page).getByRole('button', { name: '确定' }).tap()
    await field(page, '输入密码').fill(password)
    await dialog(page).getByRole('button', { name: '解散企业' }).tap()
    await expect(page).toHaveURL(/pages\/index\/origin$/)
    await expect(button(page, '创建企业')).toBeVisible()
  })
})
