import { expect, test } from 'vitest'
import * as forms from '../../server/areas/titles'
import type { FormField } from '@/service/types/formField'
import { everyField } from './forms/fieldValues'
import { readFields, type FieldReader } from './forms/readFields'
import type { RecordBook } from './records/recordBook'
import * as titles from './titles'

/** Fields that only older records have. */
const former: Partial<Record<string, string[]>> = {
  物料单价: ['选择材料'],
  领用: ['领用方经手人'],
  量价对比: ['选择材料', '1710833514193', '1710833488632'],
}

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
    const fields = [...everyField(form.object)].flatMap(({ id, title }) => [id, title])
    const known = [...fields, ...(former[name] ?? [])]
    expect([...asked].filter((one) => !known.includes(one))).toEqual([])
  },
)
