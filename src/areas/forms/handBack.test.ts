// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'
import type { FieldListContext, FormContext } from './formContext'
import { handBack } from './handBack'
import type { Picks } from './picks'
import { recordColumns } from './record/recordColumns'
import { titleRules } from './titleRules'
import { waitForPick } from './waitingField'

const field = (title: string) => ({ id: title, type: '数据源', title }) as FormField

/**
 * The cast covers a form with just the parts these tests need. Its rules are looked up by title,
 * so a title's own `fromPick` takes part in the outcome.
 */
function formOf(title: string, fields: FormField[], values: FormValues = {}) {
  return { title, rules: titleRules(title), given: {}, fields, values } as unknown as FormContext
}
const inRow = (rowIndex: number) => ({ rowIndex, isFolded: false }) as FieldListContext

const steel = { id: 5, name: '钢筋 HRB400 吨', type: 2, form_unit: '吨' } as Picks['选择材料']

test('a pick goes to the field that waits for it, once, and the record belongs to what was picked', () => {
  const target = field('选择物料')
  const form = formOf('量价对比', [field('备注'), target])
  waitForPick(inRow(0), target)
  handBack(form, '选择材料', steel)
  // The first pick has used up the waiting field, so this one finds no target and changes nothing.
  handBack(form, '选择材料', { ...steel, name: '别的' })
  // `takeItem` writes the first four values; 单位 comes from `fromPick` in the rules of 量价对比.
  expect(form.values).toEqual({ 选择物料: '钢筋 HRB400 吨', id: 5, tag_type: 2, form_unit: '吨', 单位: '吨' })
  expect(target).toMatchObject({ cite_id: '5', type_value: 2 })
  expect(form.given).toEqual({ distinct_val: 5 })
})

test('a pick finds its row again after the app was reloaded', () => {
  const fields = () => [{ type: '分组', title: '物资', copy: true, arr: [field('名称/规格')] } as FormField]
  // This field object isn't the one in the reloaded form, so identity can't find the row.
  // `rowIndex` counts from 0: 1 means the second of the two rows.
  waitForPick(inRow(1), field('名称/规格'))
  const reloaded = formOf('领用', fields(), { 物资: [{}, {}] })
  handBack(reloaded, '选择材料', steel)
  expect(reloaded.values).toMatchObject({ 物资: [{}, { '名称/规格': steel.name, id: 5 }] })
})

test('an expense is booked on the contract that was picked for it', () => {
  const contract = { id: 8, name: '钢材合同', supplierName: '宏达' } as Picks['选择材料']
  const form = formOf('收支明细', [field('合同名称')])
  waitForPick(inRow(0), field('合同名称'))
  handBack(form, '选择材料', contract)
  // For 合同名称 the contract's id stays out of the values and goes to `form.given.contractId`.
  expect(form.values).toEqual({ 合同名称: '钢材合同', 收款方: '宏达', 供应商: '宏达' })
  const payee = (value: string) => [{ ...field('收款对象'), value } as FormField]
  // The 8 is the id kept in `given`; the same form yields no `ext4` when 收款对象 is 指定收款方.
  expect(recordColumns('收支明细', payee('合同支付'), form).ext4).toBe(8)
  expect(recordColumns('收支明细', payee('指定收款方'), form).ext4).toBeUndefined()
})
