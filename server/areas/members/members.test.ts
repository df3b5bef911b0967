/*
 * Runs the operations on members, departments, project teams and outside contacts against one test
 * company, mostly through calls made as one of five people. The company is set up once and shared,
 * so the tests build on each other and their order matters: the worker, for instance, must still
 * be outside the project team when access to it is tested, and joins it only later. In the
 * answers, code 1 is success, 0 a refusal with a message and 403 a forbidden call.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { OperationName } from '../../../src/service/operations'
import type { CallAs } from '../../testing/operationCalls'
import { startTestCompany, type Person } from '../../testing/testCompany'

let company: Awaited<ReturnType<typeof startTestCompany>>
let call: CallAs<Person>
let owner: Person, admin: Person, leader: Person, worker: Person, colleague: Person

// The owner has the company, admin gets a role in it, and the leader gets the project department.
// Worker and colleague start without any role, so they show what a plain member may do.
beforeAll(async () => {
  company = await startTestCompany()
  const names = ['王建国', '李梅', '赵强', '周平', '吴敏']
  ;[owner, admin, leader, worker, colleague] = (await Promise.all(names.map(company.person))) as [
    Person,
    Person,
    Person,
    Person,
    Person,
  ]
  const company_id = await company.company(owner, admin, leader, worker, colleague)
  await company.as(owner, 'setCompanyAdmin', { company_id, user_id: admin.id })
  const { project_id } = await company.project(owner, company_id, leader)
  call = company.callsIn({ company_id, project_id })
})
afterAll(() => company.close())

/**
 * What the tests read from the various lists. Not every list fills all of it: outside contacts,
 * for one, have a username but no user_id.
 */
interface Row {
  user_id: number
  member_id: number
  project_member_id: number
  username: string
}

/**
 * Asks as the owner, whose rights hide nobody, and for a page large enough to hold all rows, so
 * that a missing name means a missing row.
 */
async function rows(operation: OperationName, params = {}): Promise<Row[]> {
  return (await call<{ data: Row[] }>(owner, operation, { page: 1, pagesize: 1000, ...params })).data.data
}
/**
 * The person must be in the list; otherwise this is undefined and taking a field from it throws.
 */
const rowOf = async (operation: OperationName, { id }: Person) =>
  (await rows(operation)).find(({ user_id }) => user_id === id)!
const namesIn = async (operation: OperationName, params = {}) =>
  (await rows(operation, params)).map(({ username }) => username)

test('departments belong to who runs the company, and a member keeps those that are not named', async () => {
  const codes = []
  // Each name carries the caller's id, so a refusal comes from missing rights and not from a name
  // already taken.
  for (const who of [owner, admin, leader, worker]) {
    codes.push((await call(who, 'addDepartment', { name: `工程部 ${who.id}` })).code)
  }
  expect(codes).toEqual([1, 1, 0, 0])
  // The owner's department already has this name, so even an administrator is refused.
  expect(await call(admin, 'addDepartment', { name: `工程部 ${owner.id}` })).toMatchObject({
    code: 0,
    msg: '该部门名称已存在',
  })
  // A plain member may read the departments. These two are the ones that the owner and admin have
  // just added.
  const [first, second] = (await call(worker, 'getDepartment')).data.data.map(({ id }) => id) as [
    number,
    number,
  ]
  const { member_id } = await rowOf('getCMember', worker)

  const members = { member_ids: member_id, type: 1 }
  expect(await call(admin, 'addDepartmentMember', { ...members, department_id: first })).toMatchObject({
    code: 1,
  })
  // Adding him to the same department again succeeds and, as the card shows below, doesn't list it
  // twice.
  expect(await call(admin, 'addDepartmentMember', { ...members, department_id: first })).toMatchObject({
    code: 1,
  })
  // This edit names no department and the next one no job; each must leave the other value in
  // place.
  await call(admin, 'editCompanyMemberInfo', { member_id, type: 2, job: '电工' })
  const card = async () => (await call(owner, 'getMemberInfo', { member_id })).data
  expect(await card()).toMatchObject({ job: '电工', department_list: [{ id: first }] })
  await call(admin, 'editCompanyMemberInfo', { member_id, type: 1, department_id: second })
  expect(await card()).toMatchObject({ job: '电工', department_list: [{ id: second }] })
  expect(await namesIn('getUnallocatedMember')).not.toContain('周平')
  // It was his only department, so deleting it puts him back among the unallocated.
  await call(admin, 'delDepartment', { department_id: second })
  expect(await namesIn('getUnallocatedMember')).toContain('周平')
})

test('who sees only the list gets no cards, and who sees no list gets no numbers either', async () => {
  const { member_id } = await rowOf('getCMember', admin)
  const seen = async (auth: number) => {
    // Sets the level straight in the table, so each round differs in nothing else. The card asked
    // for is that of admin, not the colleague's own.
    company.db.run('update company_members set auth = ? where user_id = ?', auth, colleague.id)
    const picker = await call(colleague, 'getCMember')
    return {
      book: (await call(colleague, 'getCMember', { cate: 1 })).code,
      card: (await call(colleague, 'getMemberInfo', { member_id })).code,
      departments: (await call(colleague, 'getUnallocatedMember')).code,
      picker: picker.code,
      numbers: picker.data.data.some(({ mobile }) => mobile),
    }
  }
  // At level 2 the book is closed, yet the picker still answers, with each number blanked. Level 1
  // passes the check for numbers (1 <= 1) but not the one for details (1 <= 0), so cards stay shut
  // until level 0.
  expect(await seen(2)).toEqual({ book: 0, card: 403, departments: 0, picker: 1, numbers: false })
  expect(await seen(1)).toEqual({ book: 1, card: 403, departments: 1, picker: 1, numbers: true })
  expect(await seen(0)).toEqual({ book: 1, card: 1, departments: 1, picker: 1, numbers: true })
})

test('a project department opens to its own members, and from the address book as far as the level reaches', async () => {
  const seen = async (who: Person, level: number) => {
    // The level in the address book is held at 1, so that only the level for project teams varies.
    company.db.run(
      'update company_members set project_team_auth = ?, auth = 1 where user_id = ?',
      level,
      who.id,
    )
    // Read as the owner, so the id is there even when the person under test can't see the team.
    const { project_member_id } = await rowOf('getMemberList', leader)
    return {
      teams: (await call(who, 'getHomeProjectList', { page: 1 })).code,
      members: (await call(who, 'getMemberList')).code,
      card: (await call(who, 'getProjectMemberInfo', { project_member_id })).code,
    }
  }
  // The leader gets in because he belongs to the team, although the level is the strictest and
  // closes the list of teams to him.
  expect(await seen(leader, 2)).toEqual({ teams: 403, members: 1, card: 1 })
  expect(await seen(worker, 2)).toEqual({ teams: 403, members: 403, card: 403 })
  // Level 1 opens the list of teams but not their people; teamOf lets an outsider without a role
  // in only at 0.
  expect(await seen(worker, 1)).toEqual({ teams: 1, members: 403, card: 403 })
  expect(await seen(worker, 0)).toEqual({ teams: 1, members: 1, card: 1 })
})

test('a new member is found, added once, and joins a project department with his groups', async () => {
  const mobile = '13900000077'
  expect((await call(worker, 'searchUser', { mobile })).code).toBe(0)
  // The leader's right to search comes from his project, so without one he is refused like the
  // worker.
  expect((await call(leader, 'searchUser', { mobile, project_id: '' })).code).toBe(0)
  expect((await call(leader, 'searchUser', { mobile })).data).toEqual({
    is_register: 0,
    is_company: 0,
    is_project: 0,
    info: '',
  })
  await call(leader, 'createProjectGroup', { name: '施工组' })
  const [group] = (await call(worker, 'getProjectGroup')).data.data
  const person = { mobile, username: '郑新', job: '木工', type: 1, group_id: group!.group_id }
  expect(await call(worker, 'addCompanyMember', person)).toMatchObject({ code: 0 })
  // One call puts him into the company, the project team and the group. He has no password yet,
  // hence is_join 0.
  const added = await call(leader, 'addCompanyMember', person)
  expect(added).toMatchObject({
    code: 1,
    data: { username: '郑新', job: '木工', is_join: 0, group_list: [{ name: '施工组' }] },
  })
  expect(await namesIn('getGroupDetail', { group_id: group!.group_id })).toEqual(['郑新'])
  expect((await call(leader, 'searchUser', { mobile })).data).toMatchObject({ is_company: 1, is_project: 1 })
  expect(await call(admin, 'addCompanyMember', { ...person, type: 0 })).toMatchObject({
    code: 0,
    msg: '该成员已在企业中',
  })

  const { member_id, project_member_id } = added.data
  expect((await call(owner, 'getMemberInfo', { member_id })).data).toMatchObject({
    department_list: [],
    group_list: [{ name: '施工组' }],
  })
  // A member must leave his project teams before he can leave the company.
  expect(await call(owner, 'delCompanyMember', { member_id })).toMatchObject({
    code: 0,
    msg: '该成员在项目中，若要删除成员，请先从项目部移除',
  })
  await call(leader, 'removeProjectMember', { project_member_id })
  // Leaving the project team keeps him in the company, where he can now be deleted.
  expect(await namesIn('getCMember')).toContain('郑新')
  expect(await call(admin, 'delCompanyMember', { member_id })).toMatchObject({ code: 1 })
  expect(await namesIn('getCMember')).not.toContain('郑新')
})

test('a mistyped name is put right by adding its owner anew, unless he has it himself', async () => {
  // Adds somebody and deletes him again, giving the name that the answer showed. Without the
  // deletion, the next call with this number would meet a present member and be refused.
  const name = async (mobile: string, username: string) => {
    const added = await call(owner, 'addCompanyMember', { mobile, username, job: '', type: 0 })
    await call(owner, 'delCompanyMember', { member_id: added.data.member_id })
    return added.data.username
  }
  expect(await name('13900000066', '张三峰')).toBe('张三峰')
  expect(await name('13900000066', '张三丰')).toBe('张三丰')
  // This person has registered and chosen his name himself, so the one typed by the owner gives
  // way to it.
  const registered = await company.person('陈静')
  expect(await name(registered.mobile, '陈京')).toBe('陈静')
})

test.each([0, 1])(
  'a new member whose name is corrected after a lost answer is there already (type %i)',
  async (type) => {
    // The type is the last digit of the number and part of the request id, so the two runs don't
    // meet. Within a run all calls share one request id.
    const add = (username: string, mobile = `1390000008${type}`) =>
      call(owner, 'addCompanyMember', { type, mobile, username, job: '', request_id: `new ${type}` })
    const first = await add('郑心')
    expect(first).toMatchObject({ code: 1 })
    // Under the same request id, but with other content, the call isn't taken for a repeat and
    // finds the member already there.
    expect(await add('郑新')).toMatchObject({ code: 0, msg: expect.stringContaining('该成员已在') })
    // An exact repeat gets the first answer again, word for word.
    expect(await add('郑心')).toEqual(first)
    // With another number, it is somebody else.
    expect(await add('郑新', `1390000009${type}`)).toMatchObject({ code: 1, data: { username: '郑新' } })
  },
)

test('who may change whose place in a project department', async () => {
  // The leader is left out because he is in the team already.
  for (const { id } of [owner, admin, worker, colleague]) {
    const { member_id } = await rowOf('getCMember', { id } as Person)
    await call(owner, 'addProjectMember', { member_ids: member_id })
  }
  // Gives the project team an administrator who ranks below the leader.
  await call(owner, 'setAdmin', { user_id: colleague.id })
  const team = { owner, admin, leader, colleague, worker }
  // Tries an edit on each of the five and gathers the names where it succeeded, in the order of
  // team. The viewer's own row is tried too but not counted.
  const changeable = async (viewer: Person) => {
    const names = []
    for (const [name, member] of Object.entries(team)) {
      const { project_member_id } = await rowOf('getMemberList', member)
      const { code } = await call(viewer, 'editProjectMember', { project_member_id, job: '', group_ids: '' })
      if (code === 1 && member !== viewer) names.push(name)
    }
    return names.join()
  }
  // The owner may change everybody and the leader all but the owner, even admin, who has a role in
  // the company. A project administrator reaches neither of these two, and a plain member nobody.
  expect(await changeable(owner)).toBe('admin,leader,colleague,worker')
  expect(await changeable(leader)).toBe('admin,colleague,worker')
  expect(await changeable(colleague)).toBe('admin,worker')
  expect(await changeable(worker)).toBe('')
})

test('contacts outside the company are kept in ordered groups of one kind', async () => {
  const contact = { type: 2, external_id: '', email: '', company_name: '', job: '', group_ids: '' }
  // The refusal comes while the values are gathered, before the insert, so no half-filled contact
  // turns up in the lists below.
  expect(await call(worker, 'addExternalMember', { ...contact, username: '钱伟' })).toMatchObject({
    code: 0,
    msg: '请输入电话',
  })
  // Both have the same number: unlike members, outside contacts may share one.
  for (const username of ['钱伟', '汤佳']) {
    await call(worker, 'addExternalMember', { ...contact, username, mobile: '13900000001' })
  }
  const free = async (params = {}) => namesIn('getUnallocatedContact', { type: 2, cate: 2, ...params })
  expect(await free()).toEqual(['钱伟', '汤佳'])
  // Without cate the call lists the people of a group, and as none is named, there are none.
  expect(await namesIn('getUnallocatedContact', { type: 2, group_id: '' })).toEqual([])
  // Contacts come in the order of their ids, so this is 钱伟, who goes into all three groups below.
  const [first] = (await call(worker, 'getUnallocatedContact', { type: 2, cate: 2 })).data.data
  for (const name of ['钢材', '混凝土', '木材']) {
    await call(worker, 'createGroup', {
      type: 2,
      name,
      note: '',
      group_id: '',
      external_ids: first!.external_id,
    })
  }
  const groups = async (keyword = '') =>
    (await call(worker, 'getOtherGroupList', { type: 2, keyword })).data.data
  const ids = (await groups()).map(({ id }) => id)
  // A search hides the second, which stays where it is.
  await call(worker, 'dragExternalGroup', { type: 2, group_id_str: [ids[2], ids[0]].join() })
  // No group has 钱 in its name; all three are found through 钱伟, whom they hold. The new order
  // swaps first and third around the second.
  expect((await groups('钱')).map(({ name }) => name)).toEqual(['木材', '混凝土', '钢材'])
  expect(await free()).toEqual(['汤佳'])
  // Without a group, 汤佳 is free as she is in none; with one, as she isn't in that one.
  expect(await free({ group_id: ids[0] })).toEqual(['汤佳'])
  // Deleting the groups takes only the links along, so 钱伟 stays and is free again.
  for (const group_id of ids) await call(worker, 'delGroup', { group_id })
  expect(await free()).toEqual(['钱伟', '汤佳'])
  // Nobody takes an id before a contact or a group of others gets it.
  const stranger = { ...contact, username: '外人', mobile: '13900000001', external_id: 999_999 }
  expect(await call(worker, 'addExternalMember', stranger)).toMatchObject({ msg: '该联系人已不存在' })
  const group = { type: 2, name: '外', note: '', external_ids: '', group_id: 999_999 }
  expect(await call(worker, 'createGroup', group)).toMatchObject({ msg: '该分组已不存在' })
})

test('what two people change at once stays, and nobody goes unseen', async () => {
  const mobile = '13911112222'
  const add = (job: string) =>
    call<Row>(owner, 'addCompanyMember', { type: 1, mobile, username: '何师傅', job, group_id: '' })
  const { data: member } = await add('电工')
  // The second call leaves the job empty, which must not wipe out the one given first.
  expect((await add('')).data).toMatchObject({ job: '电工' })

  await call(owner, 'createProjectGroup', { name: '水电组' })
  const group = async () =>
    (await call(owner, 'getProjectGroup')).data.data.find(({ name }) => name === '水电组')!
  const { group_id, updatetime: seen } = await group()
  // Somebody new in a group counts as a change of the group, so the updatetime read before is now
  // out of date.
  await call(leader, 'addGroupMember', { group_id, user_ids: member.user_id })
  const remove = (updatetime: number) => call(owner, 'delProjectGroup', { group_id, updatetime })
  expect(await remove(seen)).toMatchObject({ code: 0, data: { is_outdated: 1 } })
  // Once the group is read again, its updatetime is current and the deletion goes through.
  expect(await remove((await group()).updatetime)).toMatchObject({ code: 1 })

  const contact = { type: 4, username: '沈工', mobile: '13900000002', external_id: '', group_ids: '' }
  await call(leader, 'createGroup', { type: 4, name: '检测', group_id: '', external_ids: '' })
  const checkers = async () => (await call(leader, 'getOtherGroupList', { type: 4 })).data.data[0]!
  const opened = await checkers()
  // Saving a contact changes the group as well, since setLinks notes a change on the far side of
  // each link.
  await call(leader, 'addExternalMember', { ...contact, group_ids: opened.group_id })
  const rename = { type: 4, name: '检测站', group_id: opened.group_id, external_ids: '' }
  // The empty external_ids would take everybody out of the group. As its updatetime dates from
  // before the contact came, the save is refused before it gets that far.
  expect(await call(owner, 'createGroup', { ...rename, updatetime: opened.updatetime })).toMatchObject({
    code: 0,
  })
  // The opened group itself serves as the parameters: it has a group_id and no cate, so its people
  // are listed, and the contact is still among them.
  expect((await call(leader, 'getUnallocatedContact', opened)).data.data).toHaveLength(1)
})
