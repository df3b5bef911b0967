import { createHash } from 'node:crypto'
import type { FormField } from '../../../../src/service/types/formField'
import type { Draft } from './fields'

/** The form of one title: one record book, library or register. */
export interface Template {
  /** Records are stored under it: it never changes. */
  id: number
  title: string
  /** The application whose rights count for its records. */
  application: string
  /** The records belong to the company, not to a project department. */
  ofCompany: boolean
  /** On the records of a register: the title of the register, whose project department they share. */
  parent?: string
  /** The fields whose values name a record in lists of links, follows and messages. */
  naming: string[]
  object: FormField[]
}

type Options = Partial<Pick<Template, 'application' | 'ofCompany' | 'parent' | 'naming'>>

export function template(
  id: number,
  title: string,
  fields: (Draft | Draft[])[],
  { application = title, ofCompany = false, parent, naming = ['编号', '主题'] }: Options = {},
): Template {
  return { id, title, application, ofCompany, parent, naming, object: withIds(fields.flat(), title) }
}

/** Fields without a fixed id get one from where they stand, so that it stays when others come and go. */
function withIds(fields: Draft[], path: string): FormField[] {
  return fields.map((field) => {
    const place = `${path}/${field.showwhere ?? ''}/${field.title}/${field.type}`
    const whole = { ...field, id: field.id ?? idOf(place) } as FormField
    if (whole.type === '分组') whole.arr = withIds(whole.arr, place)
    return whole
  })
}

function idOf(place: string): string {
  const digits = createHash('sha256').update(place).digest().readUIntBE(0, 6) % 1e11
  return `18${String(digits).padStart(11, '0')}`
}
