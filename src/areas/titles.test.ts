/*
 * Holds the record books and the form rules against the forms that the server defines, so that a
 * field name misspelt or changed on one side is noticed. Nothing is rendered: cards, details and
 * rules are run on empty forms while the names they ask for are collected, and whatever the form
 * doesn't have is expected to be an empty list, which shows the stray names on failure. Names in
 * `former` count as known.
 */
import { expect, test, vi } from 'vitest'
import * as forms from '../../server/areas/titles'
import type { Template } from '../../server/areas/forms/templates/template'
import type { FormField } from '@/service/types/formField'
import { everyField, type FormValues } from './forms/fieldValues'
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
  供应合同: ['分组'],
}

/**
 * A field may be asked for by its id or by its title, so both are known, including those of nested
 * fields.
 */
const namesOf = ({ title, object }: (typeof forms)[keyof typeof forms]) =>
  [...everyField(object)].flatMap(({ id, title }) => [id, title]).concat(former[title] ?? [])

/** Reads an empty form, and notes what it is asked for. */
function noting(fields: FormField[]) {
  const asked = new Set<string>()
  const reader = readFields(fields)
  // Of several alternative names each one is noted, so each has to exist, not just the first that
  // would be found.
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
    // A book without a form on the server is checked for its title only.
    if (!form) return
    const { asked, field } = noting(form.object)
    card?.(field, {} as Parameters<typeof card>[1])
    detail?.(field, {})
    const known = namesOf(form)
    expect([...asked].filter((one) => !known.includes(one))).toEqual([])
  },
)

test.each(Object.values(forms))('the rules of $title are for fields that its form has', (form) => {
  const rules = titleRules(form.title)
  const { headings, required = {}, hints, gaps = [], fixed = [], columns = {} } = rules
  const read = new Set<string>()
  // Answers undefined for every field and notes its name, so the rules see an empty form and still
  // reveal what they read.
  const values = new Proxy<FormValues>({}, { get: (_, name: string) => void read.add(name) })
  for (const isRequired of Object.values(required)) isRequired(values)
  // The keys of what these rules return are the fields they would fill in, so they are checked
  // like the others.
  const written = { ...rules.follow?.(values, {}), ...rules.units?.(values) }
  const named = [headings, required, hints, written].flatMap((rules = {}) => Object.keys(rules))
  const known = [...namesOf(form), 'form_unit']
  expect([...named, ...read, ...gaps, ...fixed].filter((one) => !known.includes(one))).toEqual([])

  // Former fields have no definition any more; a stub with the title is enough for a search by
  // title.
  const there = [...form.object, ...(former[form.title] ?? []).map((title) => ({ title }) as FormField)]
  for (const [column, rule] of Object.entries(columns)) {
    const fields = [...form.object]
    // The spy sits on a copy of the list and still searches it. Each condition it was called with
    // is then tried on the fields including the former ones; a rule that searches for nothing
    // passes.
    const find = vi.spyOn(fields, 'find')
    rule(fields, { given: {} })
    const finds = find.mock.calls.every(([isWanted]) => there.some(isWanted))
    expect(finds, `${column} finds its fields`).toBe(true)
  }
})

test.each(Object.values<Partial<RecordBook>>(titles))(
  'the list of $title is ordered by columns that are written',
  ({ title = '', search, query }) => {
    // Searching the JSON text finds orders at any depth. An order like 'a desc,b asc' is cut into
    // the columns a and b.
    const named = JSON.stringify([search, query]).matchAll(/"field":"(.*?)"/g)
    const wanted = [...named].flatMap(([, order = '']) => order.replace(/ (asc|desc)/g, '').split(','))
    const form: Partial<Template> = Object.values(forms).find((one) => one.title === title) ?? {}
    // A column counts as written if a rule fills it, the form copies it or lists it as its own;
    // the two times are allowed for every list.
    const written = Object.keys({ ...titleRules(title).columns, ...form.copied })
    const known = [...written, ...(form.own ?? []), 'createtime', 'updatetime']
    expect(wanted.filter((column) => !known.includes(column))).toEqual([])
  },
)

test('every field that is picked has a page for it', () => {
  const lost = Object.values(forms).flatMap(({ title, object }) =>
    [...everyField(object)].filter((field) => field.type === '数据源' && !pickerOf(field, titleRules(title))),
  )
  expect(lost).toEqual([])
})
