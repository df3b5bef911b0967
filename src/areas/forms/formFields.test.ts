/*
 * Checks how a template's fields are turned into the fields to draw, the rules and the starting
 * values, and how a listed record gets its fields by title. The fields are built with only the
 * properties that matter to a case.
 */
import { expect, test, vi } from 'vitest'
import type { FormField } from '@/service/types/formField'
import { formatFormData, getFormItemVal } from './formFields'

/**
 * The title serves as the id too; the cast lets a test leave out what its type would demand.
 */
const field = (type: FormField['type'], title: string, more: object = {}) =>
  ({ id: title, type, title, ...more }) as FormField
const titles = (fields?: FormField[]) => fields?.map(({ title }) => title)

// The fold at position 2 takes over the children of the group at 3, and the group is no longer
// drawn by itself. With the fold at 0 the group stands at 1, below the required position 2, and
// stays.
test('a fold takes the fields of the group after it, unless it comes first', () => {
  // Built anew for each call, since formatting changes the fields in place.
  const group = () =>
    field('分组', 'group', { arr: [field('输入框', 'x', { value: '1' }), field('输入框', 'y')] })
  const model = formatFormData([field('输入框', 'A'), field('输入框', 'B'), field('折叠', 'fold'), group()])
  expect(titles(model.searchForm)).toEqual(['A', 'B', 'fold'])
  expect(titles((model.searchForm[2] as { arr: FormField[] }).arr)).toEqual(['x', 'y'])
  expect(model.baseData).toMatchObject({ x: '1' })
  expect(titles(formatFormData([field('折叠', 'fold'), group()]).searchForm)).toEqual(['fold', 'group'])
})

// The restriction isn't handed down to the children, so this child keeps its rule, while the field
// at the top is dropped before its rule is made.
test('quick creation leaves out the fields that are not meant for it, but no child of a group', () => {
  const child = field('输入框', 'child', { screate: '否', required: '是' })
  const { searchForm, formRules } = formatFormData(
    [field('输入框', 'hidden', { screate: '否', required: '是' }), field('分组', 'group', { arr: [child] })],
    true,
  )
  expect(titles(searchForm)).toEqual(['group'])
  expect(formRules).toEqual({
    child: [{ required: true, message: '不能为空', trigger: ['blur', 'change'] }],
  })
})

test('values: ids become titles, a repeating group starts with a row, a date with today', () => {
  // Months count from 0, so 4 is May.
  vi.setSystemTime(new Date(2024, 4, 9))
  const type = field('单选框', '类型', { value: '甲', option: [{ label: '甲' }] })
  // Value "2" finds the entry with id 2 and becomes its title. That entry is called 备注 like the
  // next field, yet 现金 stays, as entries aren't read as fields. The first row takes over only
  // filled radio choices, so 数量 is absent.
  const { baseData } = formatFormData([
    field('动态下拉框', '账户', { value: '2', arr: [{ id: 2, title: '备注' }] }),
    field('输入框', '备注', { value: '现金' }),
    field('分组', '明细', { copy: '是', value: '', arr: [type, field('输入框', '数量')] }),
    field('日期', '支出日期'),
  ])
  vi.useRealTimers()
  expect(baseData).toMatchObject({
    账户: '备注',
    备注: '现金',
    明细: [{ 明细: '', 类型: '甲' }],
    支出日期: '2024-05-09',
  })
  // An option without a value gets its label as the value.
  expect((type as { option: unknown }).option).toEqual([{ label: '甲', value: '甲' }])
})

// Were the children's values merged into the form, their empty 联系人 and 备注 would occupy those
// titles first, and neither the rows nor 长期合作 would get in.
test('the rows of a stored group stay, also when a child has the title of the group or of another field', () => {
  const contacts = [{ 联系人: '李工', 备注: '项目部' }]
  const { baseData } = formatFormData([
    field('分组', '联系人', {
      copy: true,
      value: contacts,
      arr: [field('输入框', '联系人', { value: '' }), field('输入框', '备注', { value: '' })],
    }),
    field('文本域', '备注', { value: '长期合作' }),
  ])
  expect(baseData).toEqual({ 联系人: contacts, 备注: '长期合作' })
})

// The fields arrive as JSON text; each is put on the row whole, so its content is read through
// value.
test('a listed record gets its fields by their titles', () => {
  const row = getFormItemVal({
    id: 3,
    data_object: JSON.stringify([field('输入框', '修订内容', { value: '加固' })]),
  })
  expect([row.id, row['修订内容']?.value]).toEqual([3, '加固'])
})
