import { expect, test, vi } from 'vitest'
import * as forms from '../../server/areas/titles'
import type { FormField } from '@/service/types/formField'
import { everyField } from './forms/fieldValues'
import { pickerOf } from './forms/openPicker'
import { readFields, type FieldReader } from './forms/readFields'
import { titleRules } from './forms/titleRules'
import type { RecordBook } from './records/recordBook'
import * as titles from './titles'

/** Fields that only older records have, or the forms of another service. */
const former: Partial<Record<string, string[]>> = {
  收支明细: ['供应商'],
  收发票: ['关联供应合同'],
  物料单价: ['选择材料'],
  材料单价: ['选择物料'],
  领用: ['领用方经手人'],
  量价对比: ['选择材料', '1710833514193', '1710833488632'],
}

const namesOf = ({ title, object }: (typeof forms)[keyof typeof forms]) =>
  [...everyField(object)].flatMap(({ id, title }) => [id, title]).concat(former[title] ?? [])

/** Reads an empty form, and notes what it is asked for. */
function noting(fields: FormField[]) {
  const asked = new Set<string>()
  const reader = readFields(fields)
  const note = (name: string | string[]) => [name].flat().forEach((one) => asked.add(one))
  const read = (name: string | string[], ifEmpty?: string) => (note(name), reader(name, ifEmpty))
  const find = (name: string | string[]) => (note(name), reader.find(name))
  return { asked, field: Object.assign(read, { find, fields }) as FieldReader }
}

test.each(Object.entries<Partial<RecordBook>>(titles))(
  '%s bears its own title, and shows fields that its form has',
  (name, { title, card, detail }) => {
    expect(title).toBe(name)
    const form = Object.values(forms).find((one) => one.title === name)
    if (!form) return
    const { asked, field } = noting(form.object)
    card?.(field, {} as Parameters<typeof card>[1])
    detail?.(field, {})
    const known = namesOf(form)
    expect([...asked].filter((one) => !known.includes(one))).toEqual([])
  },
)

test.each(Object.values(forms))('the rules of $title are for fields that its form has', (form) => {
  const { headings, required, hints, gaps = [], fixed = [], columns = {} } = titleRules(form.title)
  const named = [headings, required, hints].flatMap((rules = {}) => Object.keys(rules))
  const known = namesOf(form)
  expect([...named, ...gaps, ...fixed].filter((one) => !known.includes(one))).toEqual([])

  for (const [column, rule] of Object.entries(columns)) {
    const fields = [...form.object]
    const find = vi.spyOn(fields, 'find')
    rule(fields, { given: {} })
    const found = find.mock.results.map(({ value }) => value !== undefined)
    expect(found.length === 0 || found.includes(true), `${column} finds its field`).toBe(true)
  }
})

test('every field that is picked has a page for it', () => {
  const lost = Object.values(forms).flatMap(({ title, object }) =>
    [...everyField(object)].filter((field) => field.type === '数据源' && !pickerOf(field, titleRules(title))),
  )
  expect(lost).toEqual([])
})
