/*
 * Checks how roles change hands in a company and in a project department, against one test service
 * shared by the whole file. Two of the tests run from a table, once with the company's operation
 * and once with the project department's, and read the roles back through getMemberUse. Each test
 * makes its own people and companies, so none depends on what another has left behind.
 */
import { afterAll, describe, expect, test } from 'vitest'
import { startTestCompany, type Person } from '../../testing/testCompany'

const { person, as, position, company, project, changeSuperCode, close } = await startTestCompany()
afterAll(close)

describe('the super administrator', () => {
  test.each([
    ['company', 'transferCompanyAdmin', 'c_identity'],
    ['project department', 'setAdmin', 'p_identity'],
  ] as const)('of a %s hands over with password and code', async (_, operation, role) => {
    const [owner, successor, outsider] = [await person('王建国'), await person('李梅'), await person('赵强')]
    const company_id = await company(owner, successor)
    const { project_id } = await project(owner, company_id, owner, successor)
    const place = { company_id, project_id }
    // The caller's params come last and override the defaults, so each case below spoils one part
    // of a transfer that would otherwise succeed. Type 1 is what makes setAdmin hand over.
    const transfer = (who: Person, params: Record<string, string | number>) =>
      as<unknown>(who, operation, {
        ...place,
        type: 1,
        user_id: successor.id,
        password: 'secret-1',
        ...params,
      })
    const roles = async () =>
      Promise.all([owner, successor].map(async (who) => (await as(who, 'getMemberUse', place)).data[role]))
    const before = await roles()

    // None of the refused attempts below uses this code up: the final transfer still succeeds with
    // it.
    const code = await changeSuperCode(owner)
    expect(await transfer(owner, { code, password: 'guess' })).toMatchObject({ code: 0, msg: '密码错误' })
    expect(await transfer(owner, { code: 'x' })).toMatchObject({ code: 0, msg: '验证码错误或已过期' })
    expect(await transfer(owner, { code, user_id: outsider.id })).toMatchObject({ code: 0 })
    expect(await transfer(owner, { code, user_id: owner.id })).toMatchObject({ msg: '所选人员已是超管' })
    // The successor brings a valid password and a code of his own, so only the missing role can
    // cause this 403.
    expect(await transfer(successor, { code: await changeSuperCode(successor) })).toMatchObject({
      status: 403,
    })
    expect(await roles()).toEqual(before)

    expect(await transfer(owner, { code })).toMatchObject({ code: 1, msg: '转让成功' })
    expect(await roles()).toEqual([0, 1])
  })

  test('leaves the project departments that were open by that role only', async () => {
    const [owner, successor] = [await person('王建国'), await person('李梅')]
    const company_id = await company(owner, successor)
    const { project_id, is_in } = await project(owner, company_id, successor)
    // The owner isn't a member of the project department, so it is only his role in the company
    // that lets him in.
    expect(is_in).toBe(0)
    // Records the project department as the owner's position, which the transfer then has to take
    // back to the company.
    await as(owner, 'getHomeRecordId', { company_id, project_id })
    const proof = { password: 'secret-1', code: await changeSuperCode(owner) }
    await as(owner, 'transferCompanyAdmin', { company_id, user_id: successor.id, ...proof })
    expect(await position(owner)).toEqual({ record_cid: company_id, record_pid: 0 })
  })
})

test('a company goes to nobody who has never registered', async () => {
  const owner = await person('王建国')
  const company_id = await company(owner)
  const invited = { company_id, mobile: '13911110000', username: '陈十', type: 0 }
  // Adding somebody by number works before he registers and yields a user_id. The transfer to that
  // id fails although password and code are right.
  const { user_id } = (await as(owner, 'addCompanyMember', invited)).data
  const proof = { password: 'secret-1', code: await changeSuperCode(owner) }
  expect(await as<unknown>(owner, 'transferCompanyAdmin', { company_id, user_id, ...proof })).toMatchObject({
    code: 0,
    msg: expect.stringContaining('还没有注册'),
  })
  expect((await as(owner, 'getMemberUse', { company_id })).data.c_identity).toBe(1)
})

test.each([
  ['company', 'setCompanyAdmin', 'c_identity'],
  ['project department', 'setAdmin', 'p_identity'],
] as const)('the administrators of a %s are replaced as a set, or not at all', async (_, operation, role) => {
  const [owner, one, other, outsider] = [
    await person('王建国'),
    await person('李梅'),
    await person('赵强'),
    await person('周伟'),
  ]
  const company_id = await company(owner, one, other)
  const { project_id } = await project(owner, company_id, owner, one, other)
  const place = { company_id, project_id }
  // Type 2 sets the administrators instead of handing over. The ids travel as one comma-separated
  // text, which is empty when nobody is named.
  const set = (...admins: Person[]) =>
    as<unknown>(owner, operation, { ...place, type: 2, user_id: admins.map(({ id }) => id).join() })
  const roles = () =>
    Promise.all([owner, one, other].map(async (who) => (await as(who, 'getMemberUse', place)).data[role]))

  // The owner is named as well but keeps 1, while the other person named gets 2.
  expect(await set(owner, one)).toMatchObject({ code: 1 })
  expect(await roles()).toEqual([1, 2, 0])
  // `other` is a member and could have the role, but the outsider in the same list makes the whole
  // change fail, and `one` keeps the role too.
  expect(await set(other, outsider)).toMatchObject({ code: 0 })
  expect(await roles()).toEqual([1, 2, 0])
  await set(other)
  expect(await roles()).toEqual([1, 0, 2])
  // Somebody whose page still shows nobody adds one more.
  await as<unknown>(owner, operation, { ...place, type: 2, user_id: one.id, added: one.id, removed: '' })
  expect(await roles()).toEqual([1, 2, 2])
  await set()
  expect(await roles()).toEqual([1, 0, 0])
})
