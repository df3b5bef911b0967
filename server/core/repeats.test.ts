/*
 * Checks what becomes of a call whose request_id has been used before, by calling the operations
 * as different users and then reading the tables. Sent again unchanged, a call gets its first
 * answer; sent again changed, it either corrects what the first try has stored or is refused with
 * a word on where that try stands. One set of records is started before the tests and closed after
 * them, so rows and kept answers pass from one test to the next. The tests therefore mostly go by
 * request ids, times and names of their own, or compare counts from before and after.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startTestRecords, type Who } from '../testing/testRecords'

let books: Awaited<ReturnType<typeof startTestRecords>>
beforeAll(async () => {
  books = await startTestRecords()
})
afterAll(() => books.close())

/** The page says where the first try stands. */
const isRefusedRepeat = {
  code: 0,
  msg: expect.stringContaining('已经提交'),
  data: { is_outdated: 1, first: {} },
}
const companies = () => books.db.get<{ count: number }>('select count(*) as count from companies')!.count
/**
 * Counts the kept answers of the whole file, not of one test: compare it with an earlier count,
 * unless the older ones have been made to expire first.
 */
const kept = () => books.db.get<{ count: number }>('select count(*) as count from answered_calls')!.count

const create = (who: Who, name: string, request_id: string) =>
  books.as(who, 'createCompany', { name, request_id })

test('a creation that is sent again is answered as the first time, to the same user alone', async () => {
  const before = companies()
  const first = await create('boss', '栎川建设', 'a')
  expect(first).toMatchObject({ code: 1 })
  expect(await create('boss', '栎川建设', 'a')).toEqual(first)
  // Same name and same id, but another user: the id counts per user, so the manager gets a company
  // of their own instead of the boss's answer.
  expect((await create('manager', '栎川建设', 'a')).data).not.toEqual(first.data)
  // Three calls, two companies: one for the boss, one for the manager, none for the repeat.
  expect(companies()).toBe(before + 2)
})

test('a refusal leaves its id free, and ten days later all are forgotten', async () => {
  expect(await create('boss', '', 'b')).toMatchObject({ code: 0 })
  // Had the refusal been kept under b, this changed name would meet it as a repeat. It is taken
  // like a first call.
  expect(await create('boss', '南山建设', 'b')).toMatchObject({ code: 1 })
  // Ten days are 864000 seconds, so 870000 puts the answers kept so far just past that age. The
  // next creation is what clears them, which is why exactly one, its own, is left.
  books.db.run('update answered_calls set answered_at = answered_at - 870000')
  await create('boss', '北岸建设', 'c')
  expect(kept()).toBe(1)
})

test('nothing is added beside what can no longer be corrected, however often it is tried', async () => {
  const complain = (cont: string) =>
    books.as('boss', 'getUserFeedback', { type: 1, cont, images: '', request_id: 'complaint' })
  expect(await complain('字太小')).toMatchObject({ code: 1 })
  expect(await complain('字太小了')).toMatchObject(isRefusedRepeat)
  // The refusal itself must not be kept as the answer for this id: a second changed try is refused
  // in the same way, and the first text still gets its success below, with one row in the table.
  expect(await complain('字太小了')).toMatchObject(isRefusedRepeat)
  expect(await complain('字太小')).toMatchObject({ code: 1 })
  expect(books.db.all('select content from feedback')).toEqual([{ content: '字太小' }])
})

test('only what has written something is kept', async () => {
  const before = kept()
  // A list that is only read succeeds with a request_id, yet leaves no row in answered_calls.
  expect(await books.as('boss', 'getLogList', { type: 1, request_id: 'd' })).toMatchObject({ code: 1 })
  expect(kept()).toBe(before)
})

/**
 * The fixed time marks the rows of this test, since logs() finds them by it. Tests that spread
 * this object and need rows of their own set another time.
 */
const log = { time: 1_800_000_000, attachment: '[]' }
const logs = () =>
  books.db.all<{ id: number; content: string }>('select id, content from work_logs where time = ?', log.time)

test('what follows a save whose answer got lost changes what that one has stored', async () => {
  // An empty id spreads nothing, so updatetime goes along only with the edit of a stored log.
  const save = (id: number | '', content: string, request_id: string, updatetime?: number) =>
    books.as('worker', 'createUserLog', { ...log, id, content, request_id, ...(id && { updatetime }) })

  await save('', '浇筑二层', 'new')
  // Still without an id, as the sender never learned it. The shared request_id leads to the row of
  // the first try, so one log remains, with the later text.
  expect(await save('', '浇筑三层', 'new')).toMatchObject({ code: 1 })
  const { id } = logs()[0]!
  expect(logs()).toEqual([{ id, content: '浇筑三层' }])

  // Read once and sent with the three edits below. By the second edit the row has already been
  // changed by the first, and it is taken all the same because that change came from the same
  // request_id.
  const { updatetime } = (await books.as('worker', 'getLogDetail', { id })).data
  await save(id, '浇筑四层', 'edit', updatetime)
  expect(await save(id, '浇筑五层', 'edit', updatetime)).toMatchObject({ code: 1 })
  // Only until somebody else has changed it.
  await books.as('manager', 'createUserLog', { ...log, id, content: '别人写的' })
  // The manager's save lies between, so the same id no longer helps: the edit is refused as
  // outdated and the manager's text stays.
  expect(await save(id, '浇筑六层', 'edit', updatetime)).toMatchObject({ code: 0, data: { is_outdated: 1 } })
  expect(logs()).toEqual([{ id, content: '别人写的' }])
})

test('a new entry never takes the place of an old one, nor of one that was deleted since', async () => {
  // Edit and creation share one request_id here, which must not make the one pass for a second try
  // of the other.
  const save = (id: number | '', content: string) =>
    books.as('worker', 'createUserLog', { ...log, time: 1_900_000_000, id, content, request_id: 'other' })
  const stored = () =>
    books.db.all<{ id: number; content: string }>(
      'select id, content from work_logs where time = 1900000000 order by id',
    )
  // Sent without a request_id, so this old log belongs to no earlier try.
  await books.as('worker', 'createUserLog', { ...log, time: 1_900_000_000, id: '', content: '旧日志' })
  const { id } = stored()[0]!
  await save(id, '改过的旧日志')
  // The last call under this id has edited the old log. If the creation were taken for its
  // correction, the old log would be overwritten and one row would be left instead of two.
  await save('', '新日志')
  expect(stored().map(({ content }) => content)).toEqual(['改过的旧日志', '新日志'])

  await books.as('worker', 'delUserLog', { id: stored()[1]!.id })
  // Word for word the creation from above, but its log has been deleted. Repeating the kept answer
  // would report a log that is gone, so it is stored anew and two rows are found again.
  expect(await save('', '新日志')).toMatchObject({ code: 1 })
  expect(stored().map(({ content }) => content)).toEqual(['改过的旧日志', '新日志'])
})

// The two names cover both ways of trying again: the first sends the same content, the second a
// changed one. Either way the record in the bin must not be used, so the id has to differ. The
// name is part of the request_id to keep the two runs apart.
test.each(['水泥', '白水泥'])('what was put into the recycle bin since is made anew, as %s', async (name) => {
  const save = (物料名称: string) => books.add('boss', '物料库', { 物料名称 }, { request_id: `then ${name}` })
  const id = await save('水泥')
  expect(await books.as('boss', 'shiftDelForm', { id })).toMatchObject({ code: 1 })
  expect(await save(name)).not.toBe(id)
})

test('what a colleague has changed in a new entry since is not undone by its second try', async () => {
  const time = 1_950_000_000
  const save = (content: string) =>
    books.as('worker', 'createUserLog', { ...log, time, id: '', content, request_id: 'mine' })
  const id = (await save('新日志')).data!.id
  await books.as('manager', 'createUserLog', { ...log, time, id, content: '别人补充的' })
  // Unlike an edit by id, this try names no row, yet it must still notice that the row it once
  // made now holds a colleague's text. It is refused and that text stays.
  expect(await save('改过的新日志')).toMatchObject({ code: 0, msg: expect.stringContaining('又作了修改') })
  expect(books.db.all('select content from work_logs where time = ?', time)).toEqual([
    { content: '别人补充的' },
  ])
})

test.each([
  ['addExternalMember', 'external_contacts', { type: 1, external_id: '', mobile: '13912345678' }, 'username'],
  ['createGroup', 'external_groups', { type: 1, group_id: '' }, 'name'],
  ['addReport', 'reports', { report_id: '', content: '' }, 'title'],
  ['createRemind', 'reminders', { id: '' }, 'name'],
  ['snapshotAdd', 'albums', { imgs: '/files/a.png' }, 'title'],
  ['createProjectGroup', 'project_groups', { group_id: '' }, 'name'],
  ['taskAdd', 'tasks', {}, 'task_title'],
] as const)('so it is where %s names its record in its own way', async (operation, table, sent, text) => {
  // One person's id goes out under both parameter names to each operation of the table, so that a
  // single helper can serve them.
  const { id } = books.db.get<{ id: number }>("select id from users where username = '陈建华'")!
  const save = (value: string) => {
    const params = {
      ...sent,
      receive_user_id: id,
      principal_man_id: id,
      [text]: value,
      request_id: operation,
    }
    return books.as('manager', operation, params as never)
  }
  // The last entry of a table row is both the parameter that is sent and the column that is read.
  // Searching for both names shows a leftover of the first try as well as a second record.
  const stored = () =>
    books.db.all<{ text: string }>(
      `select ${text} as text from ${table} where ${text} in ('栎川一队', '栎川二队')`,
    )
  expect(await save('栎川一队')).toMatchObject({ code: 1 })
  expect(await save('栎川二队')).toMatchObject({ code: 1 })
  expect(stored()).toEqual([{ text: '栎川二队' }])
})

test.each([
  ['addDepartment', 'departments', 'name'],
  ['getGroupAdd', 'approval_groups', 'name'],
  ['creatSupplierGroup', 'supplier_groups', 'group_name'],
] as const)('so it is with %s on the side of the company', async (operation, table, text) => {
  const save = (value: string) =>
    books.as('boss', operation, { [text]: value, request_id: operation } as never)
  // Two different names under one id must end as one row with the later name.
  expect(await save('栎川三队')).toMatchObject({ code: 1 })
  expect(await save('栎川四队')).toMatchObject({ code: 1 })
  const found = books.db.all(`select ${text} as text from ${table} where ${text} in ('栎川三队', '栎川四队')`)
  expect(found).toEqual([{ text: '栎川四队' }])
})

test.each([
  ['createCompany', 'companies', 'name'],
  ['createProject', 'projects', 'project_name'],
  ['addApp', 'applications', 'title'],
] as const)(
  'what %s has made stays as it is, for those who run it by now',
  async (operation, table, text) => {
    const { id } = books.db.get<{ id: number }>("select id from users where username = '陈建华'")!
    const save = (value: string) =>
      books.as('boss', operation, {
        [text]: value,
        project_department_name: '栎川',
        super_admin_id: id,
        request_id: operation,
      } as never)
    const first = await save('栎川五队')
    expect(first).toMatchObject({ code: 1 })
    // Here a changed second try is refused rather than taken as a correction, while the unchanged
    // one below still gets the first answer. The table keeps the first name alone.
    expect(await save('栎川六队')).toMatchObject(isRefusedRepeat)
    expect(await save('栎川五队')).toEqual(first)
    const found = books.db.all(
      `select ${text} as text from ${table} where ${text} in ('栎川五队', '栎川六队')`,
    )
    expect(found).toEqual([{ text: '栎川五队' }])
  },
)

test('of people who are added, a corrected try takes back only whom the first one has let in', async () => {
  const { id: group_id } = (
    await books.as('manager', 'createProjectGroup', {
      name: '夜班',
      group_id: '',
      before: undefined,
    } as never)
  ).data
  // Three members of the company who are in no project yet: one who is let in beforehand, one
  // added by mistake, and one who was meant.
  const [there, wrong, right] = books.db.all<{ id: number; user_id: number }>(
    `select id, user_id from company_members where company_id = (select min(company_id) from projects)
       and user_id not in (select user_id from project_members) limit 3`,
  ) as [{ id: number; user_id: number }, { id: number; user_id: number }, { id: number; user_id: number }]
  // Tells for the three, in that order, whether they are in the first project. The argument is a
  // further SQL condition put at the end of the query, empty for none.
  const isIn = (table: string) =>
    [there, wrong, right].map(({ user_id }) =>
      Boolean(
        books.db.get(
          `select 1 from project_members m where user_id = ? and project_id = (select min(id) from projects) ${table}`,
          user_id,
        ),
      ),
    )
  const add = (people: { user_id: number }[], request_id?: string) =>
    books.as('manager', 'addGroupMember', {
      group_id,
      user_ids: people.map(({ user_id }) => user_id).join(),
      ...(request_id && { request_id }),
    })
  // Let in by a call of its own without a request_id, so the later correction has no right to take
  // this person out. This operation takes ids of company_members, while addGroupMember takes user
  // ids.
  await books.as('manager', 'addProjectMember', { member_ids: String(there.id) })
  expect(await add([there, wrong], 'night')).toMatchObject({ code: 1 })
  expect(await add([right], 'night')).toMatchObject({ code: 1 })
  // The corrected list names the third person alone. The second leaves the project again, having
  // come in through the first try; the first stays in it, but leaves the group, as the next check
  // shows.
  expect(isIn('')).toEqual([true, false, true])
  const inGroup = 'and exists (select 1 from project_group_members where project_member_id = m.id)'
  expect(isIn(inGroup)).toEqual([false, false, true])
})

test.each(['addProjectMember', 'addGroupMember'] as const)(
  'nobody who runs the project department by now is taken back by %s',
  async (operation) => {
    const [first, second] = books.db.all<{ id: number; user_id: number }>(
      `select id, user_id from company_members where company_id = (select min(company_id) from projects)
         and user_id not in (select user_id from project_members) limit 2`,
    ) as [{ id: number; user_id: number }, { id: number; user_id: number }]
    const { id: group_id } = (
      await books.as('manager', 'createProjectGroup', { name: operation, group_id: '' } as never)
    ).data as { id: number }
    // Sends both kinds of id, so that it fits either operation.
    const add = ({ id, user_id }: typeof first) =>
      books.as('manager', operation, {
        member_ids: id,
        user_ids: user_id,
        group_id,
        request_id: operation,
      } as never)
    await add(first)
    // Stands for a promotion between the two tries. The second try names somebody else, which
    // would otherwise take the first person out; both must be found afterwards, with roles 0 and
    // 2.
    books.db.run('update project_members set role = 2 where user_id = ?', first.user_id)
    expect(await add(second)).toMatchObject({ code: 1 })
    const roles = books.db.all<{ role: number }>(
      'select role from project_members where user_id in (?, ?) order by role',
      first.user_id,
      second.user_id,
    )
    expect(roles).toEqual([{ role: 0 }, { role: 2 }])
    // The other run picks its two people by the same query, which passes over members of a
    // project, so these are taken out again.
    books.db.run('delete from project_members where user_id in (?, ?)', first.user_id, second.user_id)
  },
)

test('a new ledger has each of its types once, also after a corrected try', async () => {
  const save = (title: string) =>
    books.as('manager', 'editEmploymentLedger', {
      title,
      relate_man: '甲',
      relate_phone: '',
      work_type: JSON.stringify([{ type_name: '瓦工', status: 0 }]),
      request_id: 'ledger',
    } as never)
  const { id } = (await save('一号台账')).data as { id: number }
  // The same ledger id comes back under the new title. The type travels without an id both times,
  // so adding it again blindly would give two rows.
  expect(await save('二号台账')).toMatchObject({ code: 1, data: { id } })
  expect(books.db.all('select type_name from ledger_types where ledger_id = ?', id)).toEqual([
    { type_name: '瓦工' },
  ])
})

test('so it is with a single value', async () => {
  const rename = (value: string) =>
    books.as('manager', 'changeProjectInfo', { name: 'project_name', value, before, request_id: 'name' })
  // Must be read before rename is first called, which uses it. Both tries send this old name,
  // though the first has replaced it by the time of the second.
  const before = (await books.as('manager', 'getProjectDetail')).data.project_name
  expect(await rename('滨江二期')).toMatchObject({ code: 1 })
  expect(await rename('滨江三期')).toMatchObject({ code: 1 })
})

test('other saves of the same page, and steps on other rows, are calls of their own', async () => {
  const request_id = 'page'
  await create('boss', '城南建设', request_id)
  const count = companies()
  const before = (await books.as('manager', 'getProjectDetail')).data.project_name
  const renamed = { name: 'project_name', value: '滨江四期', before, request_id } as const
  // The same user and the same id as the creation above, but another operation: it is carried out,
  // not refused as a changed repeat.
  expect(await books.as('boss', 'changeProjectInfo', renamed)).toMatchObject({ code: 1 })
  // It has kept the first in mind.
  expect(await create('boss', '城北建设', request_id)).toMatchObject(isRefusedRepeat)
  expect(companies()).toBe(count)

  const rows = books.db.all<{ id: number }>('select id from work_logs limit 2')
  // With no rows the loop below would pass without checking anything.
  expect(rows).toHaveLength(2)
  for (const { id } of rows) {
    // The two calls differ in elevancy_id alone, and the second must not be refused as a changed
    // repeat of the first.
    const followed = { type: 4, elevancy_id: id, target_url: '', request_id }
    expect(await books.as('boss', 'attention', followed)).toMatchObject({ code: 1 })
  }
})

test('who hands a company over hears of it also at the second try', async () => {
  const { data } = await create('neighbour', '交接建设', 'e')
  const company_id = data.company_id
  // Puts the future owner straight into the new company's members, so that there is somebody to
  // hand it over to.
  const { user_id } = books.db.get<{ user_id: number }>(
    `insert into company_members (id, company_id, user_id)
     select 5, ?, id from users where mobile = '13800000007' returning user_id`,
    company_id,
  )!
  await books.call('getCodes', { mobile: '13800000004', event: 'changesuper' })
  const sent = { company_id, user_id, password: 'sample', request_id: 'f' }
  const handOver = () =>
    books.as('neighbour', 'transferCompanyAdmin', { ...sent, code: books.code('13800000004', 'changesuper') })
  const first = await handOver()
  expect(first).toMatchObject({ code: 1 })
  // The first try has already handed the company over, so the repeat has to be met with the kept
  // answer and not be judged by who runs the company now.
  expect(await handOver()).toEqual(first)
})
