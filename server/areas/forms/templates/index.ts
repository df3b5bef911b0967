import { books } from '../../records/templates'
import { finance } from '../../finance/templates'
import { inquiries } from '../../materials/inquiryTemplates'
import { libraries } from '../../libraries/templates'
import { materials } from '../../materials/templates'
import { ledgers, registers } from '../../records/registerTemplates'
import type { Template } from './template'

export type { Template }

export const templates: Template[] = [
  ...libraries,
  ...books,
  ...registers,
  ...ledgers,
  ...materials,
  ...inquiries,
  ...finance,
]

const byTitle = new Map(templates.map((template) => [template.title, template]))
const byId = new Map(templates.map((template) => [template.id, template]))

export const templateOf = (title: string): Template | undefined => byTitle.get(title)
export const templateById = (id: number): Template | undefined => byId.get(id)
