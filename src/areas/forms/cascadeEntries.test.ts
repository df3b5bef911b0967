/*
 * Checks how a field's two levels of choices are refreshed from the service, and what happens when
 * the reply fails to come. Only the service call is mocked, so the check against the known sources
 * and the merging run for real.
 */
import { expect, test, vi } from 'vitest'
import { $api } from '@/service/api'
import { hasEntries, loadEntries, type CascadeField } from './cascadeEntries'

vi.mock('@/service/api', () => ({ $api: { getDiyApi: vi.fn() } }))

const steel = { id: 6, title: '钢筋' }
const material = { id: 5, title: '材料费', children: [steel] }
const wages = { id: 7, title: '人工费', children: [] }
const offer = (...data: object[]) => vi.mocked($api.getDiyApi).mockResolvedValue({ code: 1, data })

/**
 * Made anew for each test, since loading changes the field in place.
 */
const chosen = (): CascadeField => ({
  id: '1',
  type: '动态下拉框',
  title: '所属分类',
  option: [{ label: 'api/form/expenses_type_list?type=1' }],
  value: '材料费',
  value1: '钢筋',
  arr: [material],
  arr1: [steel],
})

test('an old record is offered what was added since, and keeps what has gone', async () => {
  const field = chosen()
  // 材料费 is offered without children now, so 钢筋 survives only because it is the present choice and
  // is still in the old arr1.
  offer(wages, { ...material, children: [] })
  await loadEntries(field, 2)
  expect($api.getDiyApi).toHaveBeenCalledWith({ type: '1', project_id: 2 }, '/api/form/expenses_type_list')
  expect(field).toMatchObject({ arr: [{ id: 7 }, { id: 5 }], arr1: [steel] })

  // Now the category itself is missing; its entry is taken over from the previous arr and put
  // last.
  offer(wages)
  await loadEntries(field, 2)
  expect(field.arr).toMatchObject([{ id: 7 }, { id: 5, title: '材料费' }])
})

test('choices that got lost are asked for again when they are wanted', async () => {
  const field = { ...chosen(), value: '', arr: [] }
  // The false reply holds for the retry as well, so the first question still finds the choices
  // lost.
  vi.mocked($api.getDiyApi).mockResolvedValue(false)
  await loadEntries(field, 2)
  expect(await hasEntries(field, 2)).toBe(false)
  offer(wages)
  expect(await hasEntries(field, 2)).toBe(true)
  expect(field.arr).toEqual([wages])
})
