/*
 * Follows a form from opening to saving and, in some tests, back again. Each test builds a draft
 * from fields, changes its values as a user would, and looks at the params or at single stored
 * fields. Several feed the stored fields into a second draft, because what a save writes must open
 * again and save to the same result.
 */
import { expect, test, vi } from 'vitest'
import type { FormField } from '@/service/types/formField'
import type { FormRecordDetails } from '@/service/types/formRecord'
import { openForm } from '../openForm'
import type { FormStart } from '../titleRules'
import { saveParams } from './saveParams'

// Project 2 is the workspace's own, so a test can tell it from the project 9 of a stored record.
vi.mock('@/app/session/workspace', () => ({ workspaceIds: () => ({ company_id: 1, project_id: 2 }) }))

const field = (type: string, title: string, more: object = {}) =>
  ({ id: title, type, title, value: '', option: [], ...more }) as unknown as FormField

/**
 * The values returned are the very object that save reads, so a test types by assigning to them.
 * Each call of save works out the params from their present state, which lets one draft be saved
 * twice.
 */
function draft(title: string, fields: FormField[], start: FormStart = { given: {} }) {
  const form = openForm(title, fields, start)
  const save = () => {
    const { params } = saveParams({ title, formId: 20, fields: form.fields, values: form.baseData, start })
    const stored = params.data_object as FormField[]
    // Finds top-level fields only, and the first of a title; where a fold and a group share one,
    // the test has to filter by type instead.
    return { params, field: (name: string) => stored.find((one) => one.title === name) }
  }
  return { values: form.baseData, fields: form.searchForm, save }
}

const stored = (columns: object) => columns as Partial<FormRecordDetails>

test('a text is stored as typed, an emptied one is empty, and a mark is stored as templates write it', () => {
  const form = draft('联系单', [
    field('输入框', '主题', { required: '是' }),
    field('文本域', '详情'),
    field('文本域', '备注', { value: '旧' }),
  ])
  Object.assign(form.values, { 主题: '加固', 详情: '见图', 备注: '' })
  const { field: saved } = form.save()
  expect(saved('主题')).toMatchObject({ value: '加固', required: '是' })
  expect([saved('详情')?.value, saved('备注')?.value]).toEqual(['见图', ''])
})

test('a group says nothing of the fold around it, which has the same title', () => {
  const group = () => field('分组', '开票信息', { arr: [field('输入框', '税号', { value: '91' })] })
  const form = draft('供应商库', [field('输入框', '名称'), field('折叠', '开票信息'), group()])
  // Values are keyed by title, so this state of the fold is also found under the group's title. A
  // group's value that isn't a list of rows becomes ''.
  form.values.开票信息 = '1'
  const { params } = form.save()
  const groups = (params.data_object as FormField[]).filter(({ type }) => type === '分组')
  expect(groups.map(({ value }) => value)).toEqual([''])
})

test('an edit stays in its project department, and columns that the form leaves alone stay', () => {
  const own = stored({ project_id: 9, ext1: '4', ext4: '5' })
  // Made anew for each draft, since a prepare rule may change the fields that it is handed.
  const fields = () => [field('日期', '变更时间', { value: '2024-05-01' })]
  const edit = draft('设计变更单', fields(), { id: 3, stored: own, given: {} }).save()
  // ext3 comes from the date, midnight UTC of 2024-05-01 in seconds. Nothing writes ext1 and ext4,
  // so they fall back to the stored columns.
  expect(edit.params).toMatchObject({ id: 3, project_id: 9, ext1: '4', ext3: 1714521600, ext4: '5' })
  // Without an id the same stored record serves as a template: ext1 is still carried over, but the
  // project is that of the workspace.
  const copy = draft('设计变更单', fields(), { stored: own, given: {} }).save()
  expect(copy.params).toMatchObject({ id: '', project_id: 2, ext1: '4' })
  // A library belongs to the company, so no project is sent.
  expect(draft('物料库', fields()).save().params.project_id).toBeUndefined()
})

test('the price of a new quote can be typed again after a reload, which opens what a save would write', () => {
  const form = draft('询价记录-单项', [field('输入框', '报价')])
  const written = form.save().params.data_object as FormField[]
  expect(draft('询价记录-单项', written).fields).toMatchObject([{ title: '报价', type: '输入框' }])
})

test('a refused attempt leaves nothing behind for the next one', () => {
  const form = draft('收支明细', [
    field('单选框', '收支类型', { value: '支出' }),
    field('数字', '收款金额'),
    field('数字', '支出金额'),
  ])
  // This 50 stays in the values after the switch to income below, so the empty price2 there shows
  // that the columns follow the chosen side and not whatever is typed.
  form.values.支出金额 = '50'
  expect(form.save().params).toMatchObject({ price1: '', price2: '50' })
  Object.assign(form.values, { 收支类型: '收入', 收款金额: '100' })
  expect(form.save().params).toMatchObject({ check_status: 1, price1: '100', price2: '' })
})

test('categories are stored as ids, without the others on offer, and opened again as titles', () => {
  const steel = { id: 6, title: '钢筋' }
  const materials = { id: 5, title: '材料费', children: [steel] }
  const arr1 = [steel, { id: 7, title: '混凝土' }]
  const arr = [
    { ...materials, children: arr1 },
    { id: 8, title: '人工费' },
  ]
  const category = { value: '材料费', value1: '钢筋', arr, arr1 }
  const first = draft('收支明细', [field('动态下拉框', '所属分类', category)])
    .save()
    .field('所属分类')!
  // The ids are numbers in the lists but texts in the field. 人工费 and 混凝土 are gone, also from the
  // children of the chosen category.
  expect(first).toMatchObject({ value: '5', value1: '6', arr: [materials], arr1: [steel] })
  const again = draft('收支明细', [first])
  // chosenIds compares titles. If '5' stayed in the field, the next save would find no such title
  // and empty the category.
  expect(again.fields[0]).toMatchObject({ value: '材料费', value1: '钢筋' })
  expect(again.save().field('所属分类')).toMatchObject({ value: '5', value1: '6' })
})

test('rows and files that are still uploading', () => {
  const rows = [{ 姓名: '李工' }, { 姓名: '王工' }]
  const form = draft('供应商库', [
    field('分组', '联系人', { copy: '是', value: rows, arr: [field('输入框', '姓名')] }),
    field('分组', '附件', {
      arr: [],
      value: [
        { id: 'a', status: 1 },
        { id: 'b', status: 2 },
      ],
    }),
  ])
  const { field: saved } = form.save()
  // The group repeats, so its inner field isn't filled from the form's values and stays that of a
  // new row.
  expect(saved('联系人')).toMatchObject({ value: rows, arr: [{ value: '' }] })
  // Only a file with status 1 is kept, so 'b' is dropped.
  expect(saved('附件')?.value).toEqual([{ id: 'a', status: 1 }])
})

test('the drawings of a revision lie in a folder, once, however often it is edited', () => {
  const drawings = [
    { id: 3, name: '一层' },
    { id: 4, name: '二层' },
  ]
  const start = { given: {}, dishId: 8 }
  const first = draft('修订竣工图', [field('网盘文件', '相关图纸', { arr: drawings })], start).save()
  // Taken from the flat list, before finish wraps it; the folder itself would give '8'.
  expect(first.params.ext1).toBe('3,4')
  const folder = [{ name: '修订竣工图', id: 8, list: drawings }]
  expect(first.field('相关图纸')).toMatchObject({ arr: folder })
  const again = draft('修订竣工图', [first.field('相关图纸')!], start)
  // Opening takes the drawings out of the folder again. Otherwise the second save would put a
  // folder inside a folder.
  expect(again.fields[0]).toMatchObject({ arr: drawings })
  expect(again.save().field('相关图纸')).toMatchObject({ arr: folder })
})
