import { expect, test } from 'vitest'
import type { FormField } from '@/service/types/formField'
import type { FormValues } from './fieldValues'
import type { FormContext } from './formContext'
import { handBack } from './handBack'
import type { Picks } from './picks'
import { recordColumns } from './record/recordColumns'
import { titleRules } from './titles'

const field = (title: string) => ({ type: '数据源', title }) as FormField

function formOf(title: string, target: FormField, values: FormValues = {}) {
  const form = { title, rules: titleRules(title), given: {}, target: { field: target, values } }
  return { form: form as unknown as FormContext, target, values }
}

test('a pick goes to the field that waits for it, once, and the record belongs to what was picked', () => {
  const steel = { id: 5, name: '钢筋 HRB400 吨', type: 2, form_unit: '吨' } as Picks['选择材料']
  const { form, target, values } = formOf('量价对比', field('选择物料'))
  handBack(form, '选择材料', steel)
  handBack(form, '选择材料', { ...steel, name: '别的' })
  expect(values).toEqual({ 选择物料: '钢筋 HRB400 吨', id: 5, tag_type: 2, form_unit: '吨', 单位: '吨' })
  expect(target).toMatchObject({ cite_id: '5', type_value: 2 })
  expect(form.given).toEqual({ distinct_val: 5 })
})

test('an expense is booked on the contract that was picked for it', () => {
  const contract = { id: 8, name: '钢材合同', supplierName: '宏达' } as Picks['选择材料']
  const { form, values } = formOf('收支明细', field('合同名称'))
  handBack(form, '选择材料', contract)
  expect(values).toEqual({ 合同名称: '钢材合同', 收款方: '宏达', 供应商: '宏达' })
  const payee = (value: string) => [{ ...field('收款对象'), value } as FormField]
  expect(recordColumns('收支明细', payee('合同支付'), form).ext4).toBe(8)
  expect(recordColumns('收支明细', payee('指定收款方'), form).ext4).toBeUndefined()
})
