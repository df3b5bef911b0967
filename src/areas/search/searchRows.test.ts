/*
 * Checks that a text is cut so that the sought word falls on the odd places, and that a search
 * answer becomes one run of rows with its page count.
 */
import { expect, it } from 'vitest'
import type { PagedList } from '@/service/reply'
import { cutAt, searchPages, searchRows } from './searchRows'

// Signs such as ( and * are found as they stand. A word at the very end leaves an empty last
// piece, so 'a*b*' gives five pieces with the word at 1 and 3.
it.each([
  ['甲(乙)', '(', ['甲', '(', '乙)']],
  ['a*b*', '*', ['a', '*', 'b', '*', '']],
  ['C30混凝土', '混凝土', ['C30', '混凝土', '']],
  ['C30混凝土', '钢筋', ['C30混凝土']],
  ['C30混凝土', '', ['C30混凝土']],
  ['钢筋 HRB400E Φ25', 'hrb400e φ25', ['钢筋 ', 'HRB400E Φ25', '']],
])('cuts %s at %s', (text, word, pieces) => {
  expect(cutAt(text, word)).toEqual(pieces)
})

const page = <Row>(last_page: number, ...data: Row[]): PagedList<Row> => ({
  data,
  last_page,
  current_page: 1,
  total: data.length,
})
const place = { company_name: '青禾', project_name: '滨江' }

it('lists what was found kind by kind, as long as the longest list goes on', () => {
  const result = {
    form_list_1: page(3, { ...place, id: 4, search_all_data: '合同', img: '', form_title: '施工合同' }),
    lxr_list: page(1, { ...place, id: 2, username: '李工', avatar: '', mobile: '' }),
    getProjectMessageList: page(2, { ...place, id: 1, title: '例会', project_id: 7 }),
  }
  // The answer names the form list first, yet its row comes last.
  expect(searchRows(result).map(({ id, content, place }) => [id, content, place])).toEqual([
    [1, '例会', '滨江'],
    [2, '李工', '通讯录'],
    [4, '合同', '滨江'],
  ])
  expect(searchPages(result)).toBe(3)
})
