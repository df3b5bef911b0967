/*
 * Checks the drive's operations through a test company that is started once and kept for all
 * tests, so whatever a test stores is still there for the next. The wrappers below fill in the
 * company and the usual parameters, and each test makes spaces of its own to stay apart from the
 * others. Lists that aren't tied to one folder, such as the recycle bin, reach across those
 * spaces, so tests that expect an exact list there depend on what earlier ones left behind. A
 * reply is judged by its code, 1 for done and 0 for refused, or by status 403 where the caller has
 * no access at all.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { DeletedItem, DriveItem } from '../../../src/service/types/drive'
import { startTestCompany, type Person } from '../../testing/testCompany'

/**
 * Filled in before the first test, so nothing may read these while the module loads.
 */
let service: Awaited<ReturnType<typeof startTestCompany>>
let boss: Person, editor: Person, reader: Person, stranger: Person
let at: { company_id: number; project_id: number }

beforeAll(async () => {
  service = await startTestCompany()
  boss = await service.person('陈建华')
  editor = await service.person('孙丽')
  reader = await service.person('许敏')
  stranger = await service.person('何俊杰')
  at = { company_id: await service.company(boss, editor, reader, stranger), project_id: 0 }
})
afterAll(() => service.close())

/**
 * Looks up the service and the company at each call rather than once, because both are still
 * undefined when this constant is made. The casts keep the typed signature of the service's own
 * function for the tests.
 */
const as: typeof service.as = ((who: Person, operation: never, params?: object) =>
  service.callsIn(at)(who, operation, params as never)) as never

/**
 * Expects success itself, so a failed preparation shows up here and not as a puzzling result
 * later. Calls that are meant to be refused go through the plain wrapper instead. What the entry
 * holds overrides the defaults, a folder without a name.
 */
async function made(who: Person, entry: object): Promise<number> {
  const reply = await as(who, 'add_dish', { name: '', type: 1, ...entry })
  expect(reply).toMatchObject({ code: 1 })
  return reply.data.id
}

/** A new space: the boss has made it, the editor may edit, the reader may download. */
const space = (name = '技术资料') =>
  made(boss, {
    name,
    type: 0,
    user_ids: `${editor.id},${reader.id}`,
    types: 'edit_dish_id,download_dish_id',
  })
/**
 * The size is in KB, the unit in which the sizes of folders come back.
 */
const file = (parent_id: number, name = 'a.pdf', size = 2, who = boss) =>
  made(who, { name, type: 2, parent_id, size, catalog: '/files/a.pdf', file_type: 'pdf' })

/**
 * Gives the whole reply, since some tests need its status, the caller's right or the path and not
 * the list.
 */
const inFolder = (who: Person, parent_id: number, more = {}) =>
  as(who, 'dish_list', { parent_id, types: '1,2', ...more })
const namesIn = async (who: Person, parent_id: number, more = {}) =>
  (await inFolder(who, parent_id, more)).data.list.data.map(({ name }) => name)
/**
 * One operation serves many kinds of change, told apart by edit_type. Most name their entry with
 * id, but edit_parent takes move_dish_id for what moves and dish_id for where it goes.
 */
const change = (who: Person, edit_type: string, more: object) =>
  as(who, 'edit_dish', { edit_type, ...more } as never)
/**
 * No folder is named, so this lists what was thrown away in all the spaces this person can see. A
 * test that expects an exact list needs earlier ones to have emptied the bin of their folders and
 * files.
 */
const binOf = async (who: Person, types = '1,2') =>
  (await as(who, 'dish_list', { types, isvalid: 0, is_menu_type: '' })).data.list.data as DeletedItem[]
/**
 * Asks as the boss, so it works only for folders that he can open.
 */
const sizeOf = async (folder: number) => (await inFolder(boss, folder)).data.info.size_count

test('a right holds in all folders below, and another one in a single folder', async () => {
  const root = await space()
  const open = await made(boss, { name: '共同编辑', parent_id: root })
  const inner = await made(boss, { name: '内层', parent_id: open })
  const deep = await file(inner)
  // The reader now has two rights: download from the root, and edit from this folder downwards.
  await as(boss, 'add_dish_staff', { dish_id: open, user_ids: String(reader.id), types: 'edit_dish_id' })

  const mayAdd = async (who: Person, parent_id: number) =>
    (await as(who, 'add_dish', { name: '新', type: 1, parent_id })).code === 1
  // The root offers him only download; the folder with the extra right and the one inside it both
  // let him add.
  expect([await mayAdd(reader, root), await mayAdd(reader, open), await mayAdd(reader, inner)]).toEqual([
    false,
    true,
    true,
  ])
  // That is a right on what is in the folder, and not on the folder itself.
  expect(await change(reader, 'del', { id: open })).toMatchObject({ code: 0 })
  // The inner folder lies in the one he may edit, so he may rename it, though he could not delete
  // the outer one.
  expect(await change(reader, 'edit_name', { id: inner, name: '内层资料' })).toMatchObject({ code: 1 })
  expect((await inFolder(reader, root)).data.get_dish_type).toBe('download_dish_id')
  // The path runs from the space down to the folder itself, and the right shown is the higher one
  // he got on the way.
  expect((await inFolder(reader, inner)).data).toMatchObject({
    get_dish_type: 'edit_dish_id',
    name_arr: [{ id: root }, { id: open, name: '共同编辑' }, { id: inner }],
  })

  // Whoever doesn't belong there reaches nothing, whatever id he sends.
  for (const id of [root, open, inner]) expect((await inFolder(stranger, id)).status).toBe(403)
  // One set of parameters serves all three changes. An outsider gets status 403, where a member
  // with too low a right gets code 0.
  for (const type of ['edit_name', 'del', 'top']) {
    expect(await change(stranger, type, { id: deep, name: 'x', is_top: 1 })).toMatchObject({ status: 403 })
  }
  expect(await change(stranger, 'edit_parent', { move_dish_id: deep, dish_id: root })).toMatchObject({
    status: 403,
  })
  expect(await as(stranger, 'dish_staff_list', { dish_id: root })).toMatchObject({ status: 403 })
})

test('a folder moves with all in it, its sizes and the rights that were given on it', async () => {
  const [from, to] = [await space('一'), await space('二')]
  const folder = await made(boss, { name: '图纸', parent_id: from })
  const inner = await made(boss, { name: '结构', parent_id: folder })
  await file(inner, '梁.pdf', 1536)
  await as(boss, 'add_dish_staff', { dish_id: folder, user_ids: String(reader.id), types: 'edit_dish_id' })
  // A namesake waits in the target, so the folder that moves there has to take a number.
  await made(boss, { name: '图纸', parent_id: to })

  const move = (who: Person, move_dish_id: number, dish_id: number) =>
    change(who, 'edit_parent', { move_dish_id, dish_id })
  // A folder inside its own subfolder would form a ring, and the queries that follow parent_id up
  // or down would never end.
  expect(await move(boss, folder, inner)).toMatchObject({ code: 0, msg: '不能移动到自身或其子文件夹中' })
  // The reader may edit what is in the folder, but not the folder itself, and in the target he may
  // only download.
  expect(await move(reader, folder, to)).toMatchObject({ code: 0 })
  expect(await move(boss, folder, to)).toMatchObject({ code: 1 })

  expect(await namesIn(boss, from)).toEqual([])
  expect(await namesIn(boss, to)).toEqual(['图纸', '图纸(2)'])
  // The 1536 KB leave the first space and arrive in the second, while the folder keeps its own
  // count.
  expect([await sizeOf(from), await sizeOf(to), await sizeOf(folder)]).toEqual([0, 1536, 1536])
  // The reader belongs to the target space as well, so the higher right he was given on the folder
  // survives the move.
  expect((await inFolder(reader, inner)).data.get_dish_type).toBe('edit_dish_id')
  // Only the space is deleted, yet a folder two levels below it must answer as deleted too.
  await change(boss, 'del', { id: to })
  expect(await inFolder(boss, inner)).toMatchObject({ code: 0, msg: '该内容已被删除' })
})

test('letting people into a folder lowers nobody, and nobody gains more than he has or changes a superior', async () => {
  const root = await space()
  // The stranger's right comes from the space above, not from the folder on which the others will
  // try to change it.
  await as(boss, 'add_dish_staff', { dish_id: root, user_ids: `${stranger.id}`, types: 'admin_dish_id' })
  const folder = await made(editor, { name: '编辑的', parent_id: root })
  const levelOf = async (who: Person) => (await inFolder(who, folder)).data.get_dish_type
  const everybody = [boss, stranger, editor].map(({ id }) => id).join()
  // Users and rights are two lists matched by position, so three people need the same right
  // written three times.
  const all = (type: string) => ({ dish_id: folder, user_ids: everybody, types: Array(3).fill(type).join() })
  // The first round tries to lower the boss and the stranger, the second to raise the editor above
  // his own right. Both are accepted, and both leave all three levels as they were.
  for (const type of ['download_dish_id', 'admin_dish_id']) {
    expect(await as(editor, 'add_dish_staff', all(type))).toMatchObject({ code: 1 })
    expect([await levelOf(boss), await levelOf(stranger), await levelOf(editor)]).toEqual([
      'super_admin',
      'admin_dish_id',
      'edit_dish_id',
    ])
  }
  // Unlike adding people, this operation can also lower a right, so it has to refuse where the
  // other merely changes nothing.
  const set = (who: Person, whom: Person, types: string) =>
    as(who, 'user_cut_auth', { dish_id: folder, user_ids: `${whom.id}`, types })
  // The reader becomes an administrator of this folder alone, which gives him no power over one
  // whose right comes from the space.
  await as(boss, 'add_dish_staff', { dish_id: folder, user_ids: `${reader.id}`, types: 'admin_dish_id' })
  expect(await set(reader, stranger, 'download_dish_id')).toMatchObject({ code: 0 })
  expect(await as(editor, 'del_dish_staff', { dish_id: folder, user_ids: `${stranger.id}` })).toMatchObject({
    code: 0,
  })
  expect(await levelOf(stranger)).toBe('admin_dish_id')
})

test('rights on a folder end when it moves to where their holders have no business', async () => {
  const from = await space()
  // Nobody but the boss is let into this space, so the reader has no right here that could carry
  // his right on the folder.
  const to = await made(boss, { name: '财务', type: 0 })
  const folder = await made(boss, { name: '合同', parent_id: from })
  await as(boss, 'add_dish_staff', { dish_id: folder, user_ids: `${reader.id}`, types: 'edit_dish_id' })
  await change(boss, 'edit_parent', { move_dish_id: folder, dish_id: to })
  expect((await inFolder(reader, folder)).status).toBe(403)

  // Whoever comes in later begins anew.
  await as(boss, 'add_dish_staff', { dish_id: to, user_ids: `${reader.id}`, types: 'download_dish_id' })
  // He gets the download right of the space and not his former edit right, which shows that the
  // move ended that right and didn't just hide it.
  expect((await inFolder(reader, folder)).data.get_dish_type).toBe('download_dish_id')
})

test('rights on the folders of an application end with the right on the application', async () => {
  const { data } = await as(boss, 'addApp', { type: 0, title: '安全交底', parent_id: 3, is_dish: 1 })
  const { menu_id } = data
  // The reply names only the application, so its folder is looked up by the menu_id stored with
  // it.
  const root = service.db.get<{ id: number }>('select id from drive_items where menu_id = ?', menu_id)!.id
  const folder = await made(boss, { name: '三月', parent_id: root })
  service.db.run(
    'insert or replace into application_members (application_id, company_id, project_id, user_id, build_auth) values (?, ?, 0, ?, 3)',
    ...[menu_id, at.company_id, reader.id],
  )
  // This right goes beyond the membership and is given on a folder below the application's own.
  await as(boss, 'add_dish_staff', { dish_id: folder, user_ids: `${reader.id}`, types: 'edit_dish_id' })
  expect((await inFolder(reader, folder)).data.get_dish_type).toBe('edit_dish_id')
  // Only the membership is deleted here. The right on the folder was not withdrawn, yet it must no
  // longer open anything.
  service.db.run('delete from application_members where application_id = ?', menu_id)
  expect((await inFolder(reader, folder)).status).toBe(403)
})

test('an editor deletes for good only what is his own, whatever folder of his he puts it into', async () => {
  const root = await space()
  const [own, others] = [await made(editor, { name: '我的', parent_id: root }), await file(root)]
  await file(own, '自己的.pdf', 1, editor)
  // Gives undefined when the folder is not in the editor's bin, so a 0 or 1 also proves that it is
  // there.
  const binned = async () => (await binOf(editor)).find(({ id }) => id === own)?.is_grain_del
  await change(editor, 'del', { id: own })
  expect(await binned()).toBe(1)
  await change(editor, 'recover', { id: own })
  // The boss's file goes into the editor's folder before that is thrown away again, so the folder
  // is no longer wholly the editor's.
  await change(editor, 'edit_parent', { move_dish_id: others, dish_id: own })
  await change(editor, 'del', { id: own })
  expect(await binned()).toBe(0)
  // The refusal has to agree with the flag in the list, which is what tells a client whether to
  // offer the deletion.
  expect(await change(editor, 'in_grain_del', { id: own })).toMatchObject({ code: 0 })
  // Whoever runs the space may delete the work of others for good.
  expect(await change(boss, 'in_grain_del', { id: own })).toMatchObject({ code: 1 })
})

test('nobody takes what others have made to where he alone can delete it', async () => {
  // In the second space the editor is alone and runs it, so anything moved there would be his to
  // delete.
  const [shared, own] = [await space(), await made(editor, { name: '自己的', type: 0 })]
  const folder = await made(editor, { name: '我的', parent_id: shared })
  const others = await file(folder)
  const move = (move_dish_id: number) => change(editor, 'edit_parent', { move_dish_id, dish_id: own })
  // The file of the boss is refused by itself and also when it would travel inside the editor's
  // own folder.
  for (const id of [others, folder]) expect(await move(id)).toMatchObject({ code: 0 })
  // What lies in the recycle bin would go along.
  await change(editor, 'del', { id: others })
  expect(await move(folder)).toMatchObject({ code: 0 })
  // Once the foreign file is gone for good, only the editor's own folder is left, and it may move.
  await change(boss, 'in_grain_del', { id: others })
  expect(await move(folder)).toMatchObject({ code: 1 })

  // Whom he lets run a folder of his has no more of a say in what others have put there.
  const open = await made(editor, { name: '共用', parent_id: shared })
  const drawing = await file(open)
  const pair = { dish_id: open, user_ids: `${reader.id}`, types: 'admin_dish_id' }
  expect(await as(editor, 'add_dish_staff', pair)).toMatchObject({ code: 1 })
  // Throwing away can be undone, so the right on the folder is enough; deleting for good is
  // refused to him in the next step.
  expect(await change(reader, 'del', { id: drawing })).toMatchObject({ code: 1 })
  expect(await change(reader, 'in_grain_del', { id: drawing })).toMatchObject({ code: 0 })
  // Besides proving the boss's power, this takes the drawing out of the bin, where the exact list
  // of a later test would show it.
  expect(await change(boss, 'in_grain_del', { id: drawing })).toMatchObject({ code: 1 })
})

test('folders have a greatest depth, also by moving', async () => {
  const root = await space()
  let [deep, top] = [root, 0]
  // The space itself is level 1, so the loop ends with a folder at level 50, the deepest there may
  // be.
  for (let level = 2; level <= 50; level++) {
    deep = await made(boss, { name: `${level}`, parent_id: deep })
    // Starts at 0 and therefore takes only the first folder, the one at level 2.
    top ||= deep
  }
  // The path to the deepest folder has 50 levels, and one more makes 51.
  expect(await as(boss, 'add_dish', { name: '51', type: 1, parent_id: deep })).toMatchObject({ code: 0 })
  const other = await made(boss, { name: '旁边', parent_id: root })
  // The chain from level 2 to level 50 is 49 levels high. Under a folder at level 2 that comes to
  // 2 + 49 = 51, which is too many.
  expect(await change(boss, 'edit_parent', { move_dish_id: top, dish_id: other })).toMatchObject({ code: 0 })
  // The other way round a single level goes below level 2, which gives 2 + 1 = 3.
  expect(await change(boss, 'edit_parent', { move_dish_id: other, dish_id: top })).toMatchObject({ code: 1 })
})

test('what was thrown away comes back with all in it, or goes for good after 30 days', async () => {
  const root = await space()
  const folder = await made(boss, { name: '旧图', parent_id: root })
  // The two files are 1 and 4 KB so that each sum below tells which of them was counted.
  const single = await file(folder, '单独.pdf', 1)
  await file(folder, '一起.pdf', 4)
  // Thrown away by itself before its folder, so it has its own place in the bin and its 1 KB
  // leaves the space at once.
  await change(editor, 'del', { id: single })
  expect(await sizeOf(root)).toBe(4)
  await change(editor, 'del', { id: folder })
  expect(await sizeOf(root)).toBe(0)

  const shown = (await binOf(editor)).map(({ name, size, del_day, is_recover_auth, is_grain_del }) => [
    name,
    size,
    del_day,
    is_recover_auth,
    is_grain_del,
  ])
  // The folder shows 4 KB, without the file that went before it. Sorting makes the check
  // independent of the order in the bin.
  expect(shown.sort()).toEqual([
    ['单独.pdf', 1, 30, 1, 0],
    ['旧图', 4, 30, 1, 0],
  ])
  // Whoever may only download sees both entries but can restore neither.
  expect((await binOf(reader)).map(({ is_recover_auth }) => is_recover_auth)).toEqual([0, 0])
  expect(await binOf(stranger)).toEqual([])

  // Its folder is in the bin too, so there is no place to put the file back until the folder
  // returns.
  expect(await change(editor, 'recover', { id: single })).toMatchObject({ msg: '请先还原它所在的“旧图”' })
  expect(await change(reader, 'recover', { id: folder })).toMatchObject({ code: 0 })
  expect(await change(editor, 'in_grain_del', { id: folder })).toMatchObject({ code: 0 })
  await change(editor, 'recover', { id: folder })
  // Restoring the folder brings back what was thrown away with it, and leaves in the bin what had
  // been thrown away before.
  expect([await namesIn(editor, folder), await sizeOf(root)]).toEqual([['一起.pdf'], 4])

  // The folder goes for good; what was thrown away before it can still be brought back.
  await change(boss, 'del', { id: folder })
  await change(boss, 'in_grain_del', { id: folder })
  await change(editor, 'recover', { id: single })
  // The file's folder no longer exists, so it comes back directly in the space, and its 1 KB is
  // all that is counted there.
  expect([await namesIn(editor, root), await sizeOf(root)]).toEqual([['单独.pdf'], 1])

  await change(editor, 'del', { id: single })
  // Moves the deletion 30 days of 86400 seconds into the past, so that the test needn't wait for
  // the period to end.
  service.db.run('update drive_items set deleted_at = deleted_at - 30 * 86400 where id = ?', single)
  expect(await binOf(editor)).toEqual([])
  expect(await change(boss, 'del', { id: root })).toMatchObject({ code: 1 })
  // Asks the table itself, because an empty bin could also mean that the entry is merely hidden.
  expect(service.db.get('select 1 from drive_items where id = ?', single)).toBeUndefined()
})

test('names that exist, long ones, and files of no size', async () => {
  const root = await space()
  // 197 characters and the four of the ending make 201, one more than allowed.
  const long = '长'.repeat(197) + '.txt'
  // The same name twice: a second file is not refused but numbered before its last ending, as
  // a.b(2).pdf.
  for (const name of ['a.b.pdf', 'a.b.pdf', 'R&D #1 50%.pdf']) await file(root, name, 0)
  expect(await as(boss, 'add_dish', { name: long, type: 1, parent_id: root })).toMatchObject({
    msg: '名称不能超过200个字',
  })
  await made(boss, { name: '图纸', parent_id: root })
  const photos = await made(boss, { name: '照片', parent_id: root })
  for (const number of ['10', '2', '01']) await file(photos, `照片 ${number}.jpg`)
  // Numbers in names compare by value, so 01 comes before 2 and 2 before 10, where plain text
  // order would put 10 before 2.
  expect(await namesIn(boss, photos, { orderby: 'nameDesc' })).toEqual([
    '照片 01.jpg',
    '照片 2.jpg',
    '照片 10.jpg',
  ])
  await change(boss, 'del', { id: photos })
  // A new folder with a name in use is refused, while an uploaded file or a folder that moves in
  // gets a number.
  expect(await as(boss, 'add_dish', { name: '图纸', type: 1, parent_id: root })).toMatchObject({
    msg: '已有同名的文件或文件夹',
  })
  // The folder comes first, then the files with the latest at the top. The deleted photos are left
  // out.
  expect(await namesIn(boss, root)).toEqual(['图纸', 'R&D #1 50%.pdf', 'a.b(2).pdf', 'a.b.pdf'])
  // The signs in the search text must be found as they are written, also the percent sign, which
  // is a wildcard in SQL patterns.
  expect(await namesIn(boss, root, { name: '#1 50%' })).toEqual(['R&D #1 50%.pdf'])
  // A catalog is what a client opens, so one that would run a script is refused.
  expect(
    await as(boss, 'add_dish', { name: 'x', type: 2, parent_id: root, catalog: 'javascript:alert(1)' }),
  ).toMatchObject({ code: 0 })
})

test('a folder whose first answer got lost takes the name that was corrected meanwhile', async () => {
  const parent_id = await space()
  const folder = { parent_id, type: 1, request_id: 'lost-folder' } as const
  // The reply is dropped, as if it had never arrived, and the client then repeats the request with
  // the same request_id.
  await as(editor, 'add_dish', { ...folder, name: '图纸' })
  await as(editor, 'add_dish', { ...folder, name: '施工图纸' })
  // The repeat renames the folder of the first request and makes no second one.
  expect(await namesIn(editor, parent_id)).toEqual(['施工图纸'])
})

test('a corrected choice of members replaces the first one, but for whom others have appointed since', async () => {
  const people = (...chosen: [Person, string][]) => ({
    user_ids: chosen.map(([{ id }]) => id).join(),
    types: chosen.map(([, right]) => right).join(),
  })
  // Maps each user to his right, so the checks don't depend on the order of the members.
  const levels = async (dish_id: number) =>
    Object.fromEntries(
      (await as(boss, 'dish_staff_list', { dish_id })).data.list.map((row) => [
        row.user_id,
        row.get_dish_type,
      ]),
    )
  const lost = { name: '共享', type: 0, request_id: 'lost-space' }
  const id = await made(boss, { ...lost, ...people([editor, 'admin_dish_id']) })
  // The same request_id finds the space of the first call, and the new choice lowers the editor
  // from administrator to edit.
  await made(boss, { ...lost, ...people([editor, 'edit_dish_id']) })
  expect(await levels(id)).toMatchObject({ [editor.id]: 'edit_dish_id' })

  // The editor needs this right to let others in, which the corrected choice above took from him.
  await as(boss, 'user_cut_auth', { dish_id: id, ...people([editor, 'admin_dish_id']) })
  // Each call uses the same request_id, so it counts as a correction of the one before and not as
  // a further addition.
  const add = (person: Person) =>
    as(editor, 'add_dish_staff', {
      dish_id: id,
      request_id: 'lost-staff',
      ...people([person, 'download_dish_id']),
    })
  await add(reader)
  await add(stranger)
  // The second choice names only the stranger, so the reader from the first one is out again.
  expect(await levels(id)).not.toHaveProperty(String(reader.id))
  // The boss now sets the stranger's right himself, and it no longer belongs to the editor's
  // request.
  await as(boss, 'user_cut_auth', { dish_id: id, ...people([stranger, 'admin_dish_id']) })
  await add(reader)
  // The last choice names only the reader, but the stranger stays with what the boss gave him.
  expect(await levels(id)).toMatchObject({
    [stranger.id]: 'admin_dish_id',
    [reader.id]: 'download_dish_id',
  })
})

test('an entry says where it was made', async () => {
  // The module is sent as a number here and as text below, and comes back as text either way.
  const root = await made(boss, { name: '项目资料', type: 0, module: 3 })
  await made(boss, { name: '图纸', parent_id: root, module: '4' })
  await made(boss, { name: '照片', parent_id: root, module: '别处' })
  const { data } = (await inFolder(boss, root, { orderby: 'asc' })).data.list
  // The oldest comes first. A module that isn't accepted becomes empty instead of failing the
  // request.
  expect(data.map(({ module }) => module)).toEqual(['4', ''])
  const spaces = (await as(boss, 'dish_list', { types: '0' })).data.list.data
  // The list also holds the spaces of other tests, so this one is picked out by its id.
  expect(spaces.find(({ id }) => id === root)).toMatchObject({ module: '3' })
})

test('files are found by any piece of their names, where the caller may look', async () => {
  const root = await space('检索')
  const id = await file(root, '3号楼 (防水)节点.PDF')
  const found = async (who: Person, keywords: string) => {
    const { data } = await as(who, 'searchAllDate', { type: 5, keywords, page: 1, pagesize: 20 })
    return data.dish_list!.data.map(({ name }) => name)
  }
  const name = ['3号楼 (防水)节点.PDF']
  // A piece may begin in the middle of a word and contain a space or a bracket, and the case of
  // letters doesn't matter. The stranger has no right on the space, so he finds nothing.
  expect([
    await found(reader, '楼 (防'),
    await found(reader, '节点.pdf'),
    await found(stranger, '防水'),
  ]).toEqual([name, name, []])
  // Renaming has to renew the search index as well, or the old name would still be found and the
  // new one not.
  await change(boss, 'edit_name', { id, name: '屋面.pdf' })
  expect([await found(reader, '防水'), await found(reader, '屋面')]).toEqual([[], ['屋面.pdf']])
  await change(boss, 'del', { id })
  expect(await found(reader, '屋面')).toEqual([])
})

test('the members of a space, and who may change whom', async () => {
  const root = await space()
  const list = async () =>
    (await as(boss, 'dish_staff_list', { dish_id: root })).data.list.map(({ username, get_dish_type }) => [
      username,
      get_dish_type,
    ])
  expect(await list()).toEqual([
    ['陈建华', 'super_admin'],
    ['孙丽', 'edit_dish_id'],
    ['许敏', 'download_dish_id'],
  ])
  const set = (who: Person, whom: Person, types: string) =>
    as(who, 'user_cut_auth', { dish_id: root, user_ids: String(whom.id), types })
  // The edit right covers what is in the space, not its members.
  expect(await set(editor, reader, 'edit_dish_id')).toMatchObject({ code: 0 })
  await set(boss, editor, 'admin_dish_id')
  await set(boss, reader, 'admin_dish_id')
  // Both are administrators by now, and equals can't change each other, nor the one who runs the
  // space.
  expect(await set(editor, reader, 'edit_dish_id')).toMatchObject({ msg: '管理员不能修改其他管理员的权限' })
  expect(await set(editor, boss, 'edit_dish_id')).toMatchObject({ msg: '不能修改超级管理员的权限' })
  // Not even the boss can hand out the highest right in this way.
  expect(await set(boss, reader, 'super_admin')).toMatchObject({ code: 0 })

  // An administrator may leave the space but not delete it; with the boss it is the other way
  // round, as he may not leave what he runs.
  expect(await change(editor, 'del', { id: root })).toMatchObject({ code: 0 })
  expect(await change(boss, 'quit', { id: root })).toMatchObject({ code: 0 })
  await change(editor, 'quit', { id: root })
  expect((await inFolder(editor, root)).status).toBe(403)
  await as(boss, 'del_dish_staff', { dish_id: root, user_ids: String(reader.id) })
  expect(await list()).toEqual([['陈建华', 'super_admin']])
})

test('pins and views are those of each user, and the company looks into the drives of its sites', async () => {
  const root = await space()
  const folder = await made(boss, { name: '常用', parent_id: root })
  const read = await file(folder)
  await change(reader, 'top', { id: folder, is_top: 1 })
  await as(reader, 'look_dish', { dish_id: read })
  // Names no folder, so it looks through all the spaces this person can reach.
  const across = async (who: Person, params: object) =>
    (await as(who, 'dish_list', { types: '1', ...params })).data.list.data as DriveItem[]
  expect((await across(reader, { is_top: 1 })).map(({ name }) => name)).toEqual(['常用'])
  expect((await across(reader, { is_look: 1, types: '1,2' })).map(({ name }) => name)).toEqual(['a.pdf'])
  // The boss can open the same folder, but the pin is the reader's.
  expect(await across(boss, { is_top: 1 })).toEqual([])
  await change(boss, 'del', { id: folder })
  expect([await across(reader, { is_top: 1 }), await across(reader, { is_look: 1 })]).toEqual([[], []])

  const { project_id } = await service.project(boss, at.company_id, editor)
  const site = await as(editor, 'add_dish', { name: '现场', type: 0, project_id })
  const spaces = await across(reader, { types: '0', project_id })
  // Nobody let the reader in. He gets the download right because the project belongs to his
  // company.
  expect(spaces).toMatchObject([{ name: '现场', get_dish_type: 'download_dish_id' }])
  expect(await as(reader, 'add_dish', { name: '新', type: 1, parent_id: site.data.id })).toMatchObject({
    code: 0,
  })
  // He was never made a member of this space, so there is nothing for him to leave.
  expect(await change(reader, 'quit', { id: site.data.id })).toMatchObject({ code: 0 })

  await file(site.data.id, 'b.pdf', 8, editor)
  const { data } = await as(boss, 'qvBankInfo')
  // The exact list holds because no earlier test makes a project; the later ones do. The 8 KB are
  // the single file added above.
  expect(data.project_list).toEqual([{ id: project_id, project_name: '滨江项目部', size_num: 8 }])
  expect(data.company_size_total).toBe(
    data.company_menu_total + data.company_dish_total + data.company_del_total,
  )
  expect(data.project_size_total).toBe(data.project_menu_total + data.project_dish_total)
})

test('the spaces of somebody who leaves the company pass to who runs it', async () => {
  const leaver = await service.person('曹磊')
  const key = await service.keyOf(boss, at.company_id)
  await as(leaver, 'applayJoinCompany', key)
  const { apply_id } = (await as(boss, 'getCompanyapplyRecord')).data.data[0]!
  await as(boss, 'agreeCompanyapply', { apply_id })
  // The boss may only download here, so the higher right he has at the end can come only from the
  // handover.
  const shared = { type: 0, user_ids: String(boss.id), types: 'download_dish_id' }
  const root = await made(leaver, { ...shared, name: '离职交接' })
  await file(root, '清单.txt', 1, leaver)

  // Removal needs the id of the membership and not of the person, so the member is searched by
  // name first.
  const { data } = await as(boss, 'getCompanyMember', { keyword: '曹磊' })
  expect(await as(boss, 'delCompanyMember', { member_id: data.data[0]!.member_id })).toMatchObject({
    code: 1,
  })
  expect((await inFolder(leaver, root)).status).toBe(403)
  // The file of the one who left is still there, so the space was handed over and not deleted.
  expect((await inFolder(boss, root)).data).toMatchObject({
    get_dish_type: 'super_admin',
    list: { total: 1 },
  })
})

test('the spaces of a removed head of a department pass to an administrator there, else to the head of the company', async () => {
  const place = await service.project(boss, at.company_id, editor, reader)
  const { project_id } = place
  const { id } = (await as(editor, 'add_dish', { name: '现场', type: 0, project_id })).data
  const remove = async (keyword: string) => {
    const { data } = await as(boss, 'getProjectMemberList', { project_id, keyword })
    const { project_member_id } = data.data[0]!
    expect(await as(boss, 'removeProjectMember', { project_id, project_member_id })).toMatchObject({
      code: 1,
    })
  }
  const levelOf = async (who: Person) => (await inFolder(who, id)).data.get_dish_type
  await remove('孙丽')
  // The reader takes over as administrator of the project. The editor still belongs to the company
  // and keeps its download right.
  expect([await levelOf(reader), await levelOf(editor)]).toEqual(['super_admin', 'download_dish_id'])
  await remove('许敏')
  // No administrator is left in the project, so the space goes to the head of the company.
  expect([await levelOf(boss), await levelOf(reader)]).toEqual(['super_admin', 'download_dish_id'])
})

test('who comes from elsewhere to run a department still looks into its drive; an ordinary member needs a right', async () => {
  const { project_id } = await service.project(boss, at.company_id, editor, reader)
  const { id } = (await as(editor, 'add_dish', { name: '现场', type: 0, project_id })).data
  // Two ways to the same space, its place in the list and opening it by id, which must agree.
  const seen = async (who: Person) => [
    (await as(who, 'dish_list', { types: '0', project_id })).data.list.data.length,
    (await inFolder(who, id)).status,
  ]
  // The stranger isn't in the project yet, and looks in as a member of the company.
  expect(await seen(stranger)).toEqual([1, 200])
  const setRole = (role: number) =>
    service.db.run(
      'insert or replace into project_members (id, project_id, user_id, role) values (999, ?, ?, ?)',
      project_id,
      stranger.id,
      role,
    )
  setRole(0)
  // As an ordinary member he sees less than before he joined, because a member needs a right of
  // his own.
  expect(await seen(stranger)).toEqual([0, 403])
  setRole(1)
  expect(await seen(stranger)).toEqual([1, 200])
})
