import { afterAll, expect, test } from 'vitest'
import { formsFamily } from '../forms'
import { startTestRecords, type Who } from '../../testing/testRecords'

const { as, add, db, filled, grant, list, saveFields, close } = await startTestRecords()
afterAll(close)

interface Hits {
  data: { search_all_data?: string; username?: string }[]
}

/** What each list holds, by its shown text. */
async function search(who: Who, keywords: string, params: Record<string, number> = {}) {
  const { data } = await as<Record<string, Hits>>(who, 'searchAllDate', {
    keywords,
    type: 0,
    page: 1,
    pagesize: 20,
    ...params,
  })
  return Object.fromEntries(
    Object.entries(data).map(([list, { data: hits }]) => [
      list,
      hits.map(({ search_all_data, username }) => search_all_data ?? username),
    ]),
  )
}

test('one text finds people, library entries and records, each where the caller may look', async () => {
  await add('boss', '供应商库', { 供应商名称: '大勇(钢)构件厂' })
  const id = await add('worker', '施工合同', { 合同名称: '厂房合同', 备注: '含 (钢)结构' })
  const nothing = { getProjectMessageList: [], lxr_list: [], dish_list: [] }
  const library = ['大勇(钢)构件厂']
  const record = ['厂房合同 含 (钢)结构']

  expect(await search('worker', '(钢)')).toEqual({ ...nothing, form_list_1: library, form_list_2: record })
  expect(await search('boss', '(钢)', { project_id: 0 })).toMatchObject({ form_list_2: record })
  expect(await search('neighbour', '(钢)', { project_id: 0 })).toMatchObject({ form_list_2: [] })
  expect(await search('worker', '群', { type: 2 })).toEqual({ lxr_list: ['马超群'] })

  // Whom the address book is closed to finds colleagues in his project department alone.
  db.run(
    'update company_members set auth = 2 where user_id = (select id from users where username = ?)',
    '马超群',
  )
  expect(await search('worker', '群', { type: 2, project_id: 0 })).toEqual({ lxr_list: [] })
  expect(await search('worker', '群', { type: 2 })).toEqual({ lxr_list: ['马超群'] })

  grant('worker', '施工合同', '')
  expect(await search('worker', '(钢)')).toMatchObject({ form_list_1: library, form_list_2: [] })
  await as('boss', 'delForm', { id })
  expect(await search('boss', '(钢)')).toMatchObject({ form_list_2: [] })
})

test('any piece of a text is found, as it stands now, also in records from before there was an index', async () => {
  const found = async (keywords: string) => (await search('boss', keywords)).form_list_2
  const id = await add('worker', '联系单', { 编号: 'LX-7', 主题: '基坑 A"区 降水\n夜间值守' })
  const pieces = ['坑', '守', '降水', 'a"区 降', '基坑 A"区 降水', 'lx-7', '间值守', 'LX-7 基坑', '降水 夜间']
  const findAll = async () => (await Promise.all(pieces.map(found))).flat()
  expect(await findAll()).toHaveLength(pieces.length)
  expect(await found('水夜')).toEqual([])
  expect(await found('坑基')).toEqual([])

  db.exec('delete from record_search')
  expect(await findAll()).toEqual([])
  formsFamily.upgrade?.(db)
  expect(await findAll()).toHaveLength(pieces.length)

  await saveFields('worker', filled('联系单', { 编号: 'LX-7', 主题: '土方外运' }), { id })
  expect(await found('降水')).toEqual([])
  expect(await found('土方')).toEqual(['LX-7 土方外运'])
  expect(await list('boss', '联系单', { keyword: '方外' })).toMatchObject({ total: 1 })
})
