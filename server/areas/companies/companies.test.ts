/*
 * Takes companies through joining, leaving and dissolution, and checks who may read or change
 * their data. All tests share one service but create their own people and companies, then call
 * operations as these people and compare the code, message or status of the replies. Within a test
 * the steps build on each other, so their order matters.
 */
import { afterAll, describe, expect, test } from 'vitest'
import type { OperationName } from '../../../src/service/operations'
import { startTestCompany, type Person } from '../../testing/testCompany'

const { person, as, position, keyOf, company, project, close } = await startTestCompany()
afterAll(close)

describe('joining a company', () => {
  test('takes its code and the number of its super administrator, and an acceptance', async () => {
    const [owner, applicant, stranger] = [await person('王建国'), await person('李梅'), await person('赵强')]
    const company_id = await company(owner)
    const key = await keyOf(owner, company_id)

    const search = (mobile: string) => as(applicant, 'searchCompany', { ...key, mobile })
    // Puts a space and a dash into the number, as in 138 0000-1111 for 13800001111, to show that
    // the search looks at the digits only.
    const asCopied = owner.mobile.replace(/(\d{3})(\d{4})/, '$1 $2-')
    // The company code is right here and the number belongs to somebody else, which is enough to
    // find nothing.
    expect(await search(stranger.mobile)).toMatchObject({ code: 0 })
    expect(await search(asCopied)).toMatchObject({
      code: 1,
      data: { company_id, super_admin_name: '王建国' },
    })

    const apply = () => as(applicant, 'applayJoinCompany', key)
    const mine = async () => (await as(applicant, 'getApplyInfoList')).data.data
    expect(await apply()).toMatchObject({ code: 1 })
    expect(await apply()).toMatchObject({ code: 0, msg: '您已申请加入该企业，请等待审核' })

    const [first] = await mine()
    const cancel = (who: Person) => as(who, 'cancelApply', { apply_id: first!.apply_id })
    // The application exists and is pending, but it isn't the stranger's, so he can't withdraw it.
    expect(await cancel(stranger)).toMatchObject({ code: 0 })
    expect(await cancel(applicant)).toMatchObject({ code: 1 })
    // A withdrawn application doesn't stand in the way of a new one. From here on there are two,
    // and the newer one comes first in the list.
    await apply()
    const [second] = await mine()
    const agree = (who: Person, apply_id: number) => as(who, 'agreeCompanyapply', { company_id, apply_id })
    // The applicant has no role in the company, so he can't accept himself. The owner has one and
    // fails only on the application that was withdrawn.
    expect(await agree(applicant, second!.apply_id)).toMatchObject({ status: 403 })
    expect(await agree(owner, first!.apply_id)).toMatchObject({ code: 0 })
    expect(await agree(owner, second!.apply_id)).toMatchObject({ code: 1 })
    // Newest first: the second application is accepted (2), and the first remains withdrawn (4).
    expect((await mine()).map(({ status }) => status)).toEqual([2, 4])
    expect((await as(applicant, 'getCompanyList')).data).toMatchObject([{ company_id }])
  })

  test('is settled for an applicant who is added by his number', async () => {
    const [owner, applicant] = [await person('王建国'), await person('李梅')]
    const company_id = await company(owner)
    await as(applicant, 'applayJoinCompany', await keyOf(owner, company_id))
    // Nobody calls agreeCompanyapply here. The new row in company_members fires the trigger that
    // accepts the pending application, so the count drops to 0.
    await as(owner, 'addCompanyMember', { company_id, mobile: applicant.mobile, username: '李梅', type: 0 })
    expect((await as(owner, 'getCompanyMember', { company_id })).data.applay_count).toBe(0)
    expect((await as(applicant, 'getApplyInfoList')).data.data).toMatchObject([{ status: 2 }])
  })

  test('ends for everybody but the super administrator, and the recorded position follows', async () => {
    const [owner, member] = [await person('王建国'), await person('李梅')]
    const company_id = await company(owner, member)
    const { project_id } = await project(owner, company_id, owner, member)
    // Puts the member inside the project department, so that each of his departures below has a
    // recorded position to correct.
    await as(member, 'getHomeRecordId', { company_id, project_id })

    const leave = (who: Person) => as(who, 'exitCompnay', { company_id })
    expect(await leave(owner)).toMatchObject({ code: 0, msg: '您是企业超管，请先转让企业超管' })
    // Leaving goes from the inside out: the project department first, then the company.
    expect(await leave(member)).toMatchObject({ code: 0, msg: '请先退出该企业的项目部' })

    const quit = (who: Person) => as(who, 'exitDepartment', { company_id, project_id })
    // The owner is super administrator of the project department as well and has to hand that role
    // over before he can leave.
    expect(await quit(owner)).toMatchObject({ code: 0 })
    expect(await quit(member)).toMatchObject({ code: 1 })
    // The position falls back to the company while he still belongs to it. Once he has left that
    // too and has no other, it becomes 0 and -1.
    expect(await position(member)).toEqual({ record_cid: company_id, record_pid: 0 })
    expect(await leave(member)).toMatchObject({ code: 1 })
    expect(await position(member)).toEqual({ record_cid: 0, record_pid: -1 })
  })
})

test('a company is dissolved after its project departments, and everybody gets a new position', async () => {
  const [owner, member] = [await person('王建国'), await person('李梅')]
  const company_id = await company(owner, member)
  // A company of his own gives the member somewhere to go when the first one is dissolved.
  const next = await company(member)
  const { project_id } = await project(owner, company_id, owner, member)
  const place = { company_id, project_id }
  for (const who of [owner, member]) await as(who, 'getHomeRecordId', place)

  const dissolve = (who: Person) => as(who, 'dissolveCompany', { company_id })
  expect(await dissolve(member)).toMatchObject({ status: 403 })
  // The remaining project department is reported before any password is asked for, although none
  // has been checked yet.
  expect(await dissolve(owner)).toMatchObject({ code: 0, msg: '请先解散企业名下所有项目部' })
  // Belonging to the project department isn't enough to dissolve it.
  expect(await as(member, 'dissolveProject', place)).toMatchObject({ status: 403 })
  expect(await as(owner, 'dissolveProject', place)).toMatchObject({ msg: '请先验证密码' })
  // One check of the password covers both dissolutions that follow, of the project department and
  // of the company.
  await as(owner, 'checkPassword', { password: 'secret-1' })
  expect(await as(owner, 'dissolveProject', place)).toMatchObject({ code: 1 })
  expect(await position(member)).toEqual({ record_cid: company_id, record_pid: 0 })
  // The owner has no second company, so the reply sends him to position 0, while the member moves
  // on to his own.
  expect(await dissolve(owner)).toMatchObject({ code: 1, data: { record_cid: 0 } })
  expect(await position(member)).toEqual({ record_cid: next, record_pid: 0 })
})

test('who may see and change the registration data', async () => {
  const [owner, admin, projectAdmin, member] = [
    await person('王建国'),
    await person('李梅'),
    await person('赵强'),
    await person('周伟'),
  ]
  const company_id = await company(owner, admin, projectAdmin, member)
  await as(owner, 'setCompanyAdmin', { company_id, user_id: admin.id })
  // projectAdmin has a role here but none in the company, which sets him apart from admin, who has
  // it the other way round.
  const { project_id } = await project(owner, company_id, owner, projectAdmin)
  const edit = async (who: Person, name = 'tax_no', value = '9133') =>
    (await as(who, 'editCompanyInfo', { id: company_id, name, value })).code

  const seen = async (who: Person) => (await as(who, 'getCompanyInfo', { id: company_id })).data.tax_no
  // The expected lists below follow this order: owner, project administrator, company
  // administrator, plain member.
  const everybody = [owner, projectAdmin, admin, member]

  // The company administrator may read the tax number but not change it, whereas a role in a
  // project department allows both.
  expect(await Promise.all(everybody.map((who) => edit(who)))).toEqual([1, 1, 403, 403])
  // The plain member isn't refused; he gets the record with this field emptied.
  expect(await Promise.all(everybody.map(seen))).toEqual(['9133', '9133', '9133', ''])
  const readsProject = async (who: Person) =>
    (await as(who, 'getProjectDetail', { company_id, project_id })).code
  expect(await Promise.all(everybody.map(readsProject))).toEqual([1, 1, 1, 403])
  // The company code isn't among the fields that can be changed, and a name of spaces counts as
  // missing. The tax number, however, may be cleared.
  expect(await edit(owner, 'company_code', '1')).toBe(0)
  expect(await edit(owner, 'name', ' ')).toBe(0)
  expect(await edit(owner, 'tax_no', '')).toBe(1)
})

test('strangers get nothing, and members of the company nothing from inside a project department', async () => {
  const [owner, member, stranger] = [await person('王建国'), await person('李梅'), await person('赵强')]
  const company_id = await company(owner, member)
  const { project_id } = await project(owner, company_id, owner)
  // The company appears twice because some operations read it from id and others from company_id.
  const place = { id: company_id, company_id, project_id }
  const inCompany: OperationName[] = [
    'getCompanyInfo',
    'getCompanyMember',
    'getProjectMember',
    'getAllProjectList',
    'departmentList',
    'getHomeProjectList',
  ]
  const inProject: OperationName[] = [
    'getProjectDetail',
    'changeProjectInfo',
    'getExternalMemberList',
    'getApplicationList',
    'searchAllDate',
  ]
  const refused = async (who: Person, operations: OperationName[]) => {
    const replies = await Promise.all(operations.map((operation) => as(who, operation, place)))
    // Promise.all keeps the order of the operations, so the index pairs each one with its reply.
    return operations.filter((_, index) => replies[index]!.status === 403)
  }
  expect(await refused(stranger, [...inCompany, ...inProject])).toEqual([...inCompany, ...inProject])
  // The member gets into everything at company level and is stopped at exactly the operations that
  // need the project department.
  expect(await refused(member, [...inCompany, ...inProject])).toEqual(inProject)
})
