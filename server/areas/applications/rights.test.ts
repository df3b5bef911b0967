/*
 * Exercises giving, changing, copying and withdrawing rights on applications, pausing an
 * application, and the life of one that a company makes itself. Calls are made under a role such
 * as 'boss' or 'worker', and the outcome is read from the reply, from a second listing or straight
 * from the tables. All tests share one set of records and leave changes in it, so some first set
 * the rows they count on, and one puts roles back for those after it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { OperationName } from '../../../src/service/operations'
import type { ApplicationList, ApplicationMember } from '../../../src/service/types/application'
import { startTestRecords, type Who } from '../../testing/testRecords'
import { templateOf } from '../forms/templates'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/**
 * The first takes its rights in `auth`, on the company side; the other two take them in
 * `project_auth`, on the project side.
 */
const [LIBRARY, CONTRACTS, SHEETS] = [1, 22, 35]
const idOf = (mobile: string) =>
  books.db.get<{ id: number }>('select id from users where mobile = ?', mobile)!.id
const other = () => idOf('13800000010')

/**
 * Flattens the headings into two lists, company side first. An answer without data also gives two
 * empty lists, so an absent application does not show by itself whether the call was refused.
 */
const listOf = async (who: Who, params: Record<string, string | number>) => {
  const { data } = await books.as<ApplicationList | undefined>(who, 'getApplicationList', params)
  return [data?.resource, data?.itemResource].map((groups) => groups?.flatMap(({ list }) => list) ?? [])
}

test('each operation on rights is for those who run the place', async () => {
  const user_id = other()
  const boards = JSON.stringify([{}, {}, {}, {}])
  // The same calls are made by four people in turn, so they have to be repeatable. The pause sends
  // status 1, which keeps the application in use; 2 would stop it for the calls and tests that
  // follow.
  const calls: [string, OperationName, Record<string, string | number>][] = [
    [
      'company application',
      'setPermissions',
      { menu_id: LIBRARY, user_ids: user_id, type: 'edit', auth: '0,1' },
    ],
    [
      'project application',
      'setPermissions',
      { menu_id: SHEETS, user_ids: user_id, type: 'edit', project_auth: '2' },
    ],
    ['members', 'project_member_list', { menu_id: SHEETS }],
    ['pause', 'setApplicationStatus', { menu_id: CONTRACTS, status: 1 }],
    ['address book', 'updateCompanyAuth', { user_id, auth: 0 }],
    ['teams', 'updateTeamAuth', { user_id, project_team_auth: 0 }],
    ['boards', 'setItemViewAuth', { user_id, visit_content: boards }],
    ['applications', 'getApplicationList', { admin_hidden: '1' }],
    ['rights of a member', 'getApplicationList', { is_auth_type: 4, menu_user_id: user_id }],
  ]
  // Names are collected in the order of `calls`, and the expected lists have to follow it.
  const opened = async (who: Who) => {
    const names: string[] = []
    for (const [name, operation, params] of calls) {
      if ((await books.as(who, operation, params)).code === 1) names.push(name)
    }
    return names
  }
  const all = calls.map(([name]) => name)
  expect(await opened('boss')).toEqual(all)
  // The manager's role lies in the project department, so the company application is missing here,
  // as are the teams and the boards.
  const own = [
    'project application',
    'members',
    'pause',
    'address book',
    'applications',
    'rights of a member',
  ]
  expect(await opened('manager')).toEqual(own)
  expect(await opened('worker')).toEqual([])
  expect(await opened('neighbour')).toEqual([])
})

test('a member gets an application to look at, keeps what he may do, and loses it again', async () => {
  const user = other()
  // Undefined when the application is not in the list of that member; an empty text would mean
  // that he has it without any right.
  const held = async () => {
    const [, list] = await listOf('manager', { is_auth_type: 4, menu_user_id: user })
    return list!.find(({ id }) => id === CONTRACTS)?.project_auth
  }
  const change = (params: object) =>
    books.as('manager', 'setPermissions', { menu_id: CONTRACTS, user_ids: user, is_build: 0, ...params })
  const remove = () => books.as('manager', 'delMemberUse', { menu_id: CONTRACTS, user_id: user })

  // The test before this one may have left any state, so the member is taken out first, whatever
  // the reply.
  await remove()
  expect(await held()).toBeUndefined()
  // An edit changes only what is there and does not let anybody in.
  expect(await change({ type: 'edit', project_auth: '2,0' })).toMatchObject({
    code: 0,
    msg: '该成员已不再使用该应用',
  })
  await change({ type: 'add' })
  expect(await held()).toBe('2')
  await change({ type: 'edit', project_auth: '2,0' })
  // Adding somebody again must not set him back to the first right, '2'.
  await change({ type: 'add' })
  expect(await held()).toBe('2,0')
  // Codes are separated by commas only, so '2;0' is one unknown code and is refused like '9'. A
  // refusal comes before anything is written, which the next check of `held` confirms.
  for (const project_auth of ['9', '2;0', 'x']) {
    expect(await change({ type: 'edit', project_auth })).toMatchObject({ code: 0 })
  }
  expect(await held()).toBe('2,0')

  // The boss has his rights by role and not from a row, so there is nothing that could be taken
  // from him.
  const boss = { menu_id: CONTRACTS, user_id: idOf('13800000001') }
  expect(await books.as('manager', 'delMemberUse', boss)).toMatchObject({
    code: 0,
    msg: '无法编辑企业超管权限',
  })
  const users = await books.as<{ data: ApplicationMember[] }>('manager', 'project_member_list', {
    menu_id: CONTRACTS,
    keyword: '陈建华',
  })
  expect(users.data.data).toMatchObject([{ username: '陈建华', project_auth: '2,0,3,5,1,4' }])
})

test('after a lost answer others take the place of whom the first try let in, and other applications are added', async () => {
  const people = ['13800000006', '13800000009', '13800000010'].map(idOf)
  const [there, wrong, right] = people as [number, number, number]
  // Keeps the order of `people`, so the expected lists do not depend on the order of the rows.
  const usersOf = (menu_id: number) => {
    const found = 'select 1 from application_members where application_id = ? and user_id = ?'
    return people.filter((id) => books.db.get(found, menu_id, id))
  }
  // The `request_id` is the same each time, which makes a further call for the same application a
  // repetition of the first.
  const add = (menu_id: number, ...users: number[]) => {
    const sent = { menu_id, user_ids: users.join(), is_build: 0, type: 'add', request_id: 'people' } as const
    return books.as('manager', 'setPermissions', sent)
  }
  books.db.run('delete from application_members where user_id in (?, ?)', wrong, right)
  // The first try lets in `wrong`. Its repetition names `right` instead, so `wrong` has to go
  // again while `there` stays. The third call has the same `request_id` but another application,
  // so it only adds and takes nobody out of the first.
  await add(SHEETS, there, wrong)
  expect(await add(SHEETS, there, right)).toMatchObject({ code: 1 })
  expect(await add(CONTRACTS, wrong)).toMatchObject({ code: 1 })
  expect([SHEETS, CONTRACTS].map(usersOf)).toEqual([
    [there, right],
    [there, wrong],
  ])
})

test('nobody sets his own view of the address book, nor that of who is above him', async () => {
  const [boss, manager, worker] = ['13800000001', '13800000003', '13800000007'].map(idOf) as [
    number,
    number,
    number,
  ]
  const levelOf = (id: number) =>
    books.db.get<{ auth: number }>('select auth from company_members where user_id = ?', id)!.auth
  const set = async (who: Who, user_id: number, auth: number) =>
    (await books.as(who, 'updateCompanyAuth', { user_id, auth })).code
  // Copying rights also carries over the view of the address book, so it is a second way to the
  // same column and has to keep the same rule.
  const copy = (from: number, to: number) =>
    books.as('manager', 'getApplicationList', { is_auth_type: 4, menu_user_id: from, copy_user_id: to })

  // The two levels differ, 2 and 1, so that a copy which got through would show.
  expect(await set('boss', manager, 2)).toBe(1)
  expect(await set('manager', worker, 1)).toBe(1)
  expect([await set('manager', manager, 0), await set('manager', boss, 2)]).toEqual([0, 0])
  await copy(worker, manager)
  expect(levelOf(manager)).toBe(2)

  // With a role in the company the worker is now out of the manager's reach. Both ways are tried
  // again, and his level has to stay 1.
  books.db.run('update company_members set role = 2 where user_id = ?', worker)
  expect(await set('manager', worker, 2)).toBe(0)
  await copy(manager, worker)
  expect(levelOf(worker)).toBe(1)
  // Later tests need the worker without a role: he must be refused when he makes or renames an
  // application.
  books.db.run('update company_members set role = 0, auth = 0 where user_id in (?, ?)', worker, manager)
})

test('a copy replaces the rights of one family and the view of the address book', async () => {
  const [from, to] = [idOf('13800000007'), other()]
  // Type 3 asks for the drive applications and type 4 for the regular ones.
  const rightsOf = (menu_user_id: number, is_auth_type: number) =>
    listOf('boss', { is_auth_type, menu_user_id }).then(([, list]) =>
      list!.map(({ title, project_auth, build_auth }) => [title, project_auth, build_auth]),
    )
  await books.as('boss', 'updateCompanyAuth', { user_id: from, auth: 1 })
  // An application held without any right is the edge case: the copy has to bring it along with
  // its empty right, not leave it out.
  await books.as('boss', 'setPermissions', {
    menu_id: SHEETS,
    user_ids: from,
    type: 'edit',
    project_auth: '',
  })
  // Taken before the copy, to show afterwards that the other family was not touched.
  const drives = await rightsOf(to, 3)
  await listOf('boss', { is_auth_type: 4, menu_user_id: from, copy_user_id: to })
  expect(await rightsOf(to, 4)).toEqual(await rightsOf(from, 4))
  expect(await rightsOf(to, 3)).toEqual(drives)
  // The level is read as the member himself sees it; 1 is what `from` was given above.
  const { data } = await books.as<{ auth: number }>('other', 'userSupilerAdmin')
  expect(data.auth).toBe(1)
})

test('nobody works in a paused application, and it is back with all rights', async () => {
  // Two views of one state: whether the worker still finds the application in his list, and what
  // the boss gets when he opens it. His full rights do not help against a pause, hence the 403.
  const reach = async () => {
    const [, list] = await listOf('worker', { is_hidden: 1 })
    return [
      list!.some(({ id }) => id === CONTRACTS),
      (await books.as('boss', 'getFormList', { title: '施工合同' })).code,
    ]
  }
  expect(await reach()).toEqual([true, 1])
  const turn = (status: number) => books.as('manager', 'setApplicationStatus', { menu_id: CONTRACTS, status })
  await turn(2)
  expect(await reach()).toEqual([false, 403])
  // Nothing is granted again here, so the worker's rights must have outlasted the pause.
  await turn(1)
  expect(await reach()).toEqual([true, 1])
})

test('a refusal names the pause to those whom nothing else keeps out, on both sides', async () => {
  const [PAUSED, NO_RIGHT] = ['该应用已暂停使用，请联系管理员启用', '您暂无权限，请联系管理员']
  const [MATERIALS, LEFTOVERS] = [2, 7]
  const leftover = await books.add('worker', '余料信息', { 经办人: '黄文斌' })
  // An empty right keeps this member out with or without a pause. He has to read the same refusal
  // in every round and not learn of the pause.
  books.grant('other', '施工合同', '')
  const neighbour = idOf('13800000004')
  await books.as('boss', 'setPermissions', { menu_id: LEFTOVERS, user_ids: neighbour, type: 'add' })
  const answers = async () => {
    const contract = { form_id: templateOf('施工合同').id, data_object: '[]' }
    const calls = [
      books.as('boss', 'getFormList', { title: '物料库' }),
      books.as('neighbour', 'getFormDetails', { id: leftover, project_id: '' }),
      books.as('worker', 'getFormList', { title: '施工合同' }),
      books.as('worker', 'saveForm', contract),
      books.as('other', 'getFormList', { title: '施工合同' }),
    ]
    return (await Promise.all(calls)).map(({ code, msg }) => (code === 1 ? '' : msg))
  }
  expect(await answers()).toEqual(['', '', '', '', NO_RIGHT])
  // Pauses all three and then starts them again. The second round shows that the first four calls
  // work as before, and it leaves the applications in use for the next test.
  for (const status of [2, 1]) {
    for (const menu_id of [MATERIALS, LEFTOVERS, CONTRACTS]) {
      expect(await books.as('boss', 'setApplicationStatus', { menu_id, status })).toMatchObject({ code: 1 })
    }
    expect(await answers()).toEqual([...Array<string>(4).fill(status === 2 ? PAUSED : ''), NO_RIGHT])
  }
})

test("a company's own application is made, renamed and, once it is empty, deleted", async () => {
  const add = (who: Who) =>
    books.as<{ menu_id: number }>(who, 'addApp', { project_id: '', title: '安全交底' })
  expect(await add('worker')).toMatchObject({ code: 0 })
  const { menu_id: id } = (await add('boss')).data
  // Asks anew each time, because the title changes and the application finally disappears.
  const find = async () =>
    (await listOf('boss', { project_id: 0, admin_hidden: '1' }))[0]!.find(
      (application) => application.id === id,
    )
  expect(await find()).toMatchObject({ title: '安全交底', menu_type: 'qvbank', is_del: 1 })

  expect(await books.as('worker', 'editMenu', { id, name: '施工合同' })).toMatchObject({ code: 0 })
  expect(await books.as('boss', 'editMenu', { id, name: '施工合同' })).toMatchObject({ code: 1 })
  expect(await find()).toMatchObject({ title: '施工合同' })

  // The application keeps its files in this folder, and a new title has to reach the folder's name
  // as well.
  const folder = Number((await find())!.dish_id)
  expect((await books.as('boss', 'dish_list', { parent_id: folder, types: '1,2' })).data).toMatchObject({
    name_arr: [{ name: '施工合同' }],
  })
  const file = { name: '交底.pdf', type: 2, parent_id: folder, catalog: '/files/a.pdf' } as const
  expect(await books.as('worker', 'add_dish', file)).toMatchObject({ status: 403 })
  const stored = await books.as('boss', 'add_dish', file)
  // A file inside blocks the deletion even for the boss; once it is deleted, the same call
  // succeeds.
  expect(await books.as('boss', 'deleteMenu', { id })).toMatchObject({ msg: '请先删除或转移该应用内的文件' })
  await books.as('boss', 'del_dish', { id: stored.data.id, edit_type: 'del' })
  expect(await books.as('boss', 'deleteMenu', { id })).toMatchObject({ code: 1 })
  expect(await find()).toBeUndefined()
  // An application that every company has cannot be deleted, whatever the role.
  expect(await books.as('boss', 'deleteMenu', { id: LIBRARY })).toMatchObject({ code: 0 })
})
