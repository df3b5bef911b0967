import { afterAll, expect, test } from 'vitest'
import { startTestRecords, type Who } from '../../testing/testRecords'

const { as, add, grant, project_id, close } = await startTestRecords()
afterAll(close)

interface Hits {
  data: { search_all_data?: string; username?: string }[]
}

/** What each list holds, by its shown text. */
async function search(who: Who, keywords: string, params: Record<string, number> = {}) {
  const { data } = await as<Record<string, Hits>>(who, 'GET /api/form/search_all', {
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

  grant('worker', '施工合同', '')
  expect(await search('worker', '(钢)')).toMatchObject({ form_list_1: library, form_list_2: [] })
  await as('boss', 'GET /api/form/del', { id, project_id })
  expect(await search('boss', '(钢)')).toMatchObject({ form_list_2: [] })
})
