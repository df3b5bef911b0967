/*
 * Joins the template lists of the seven modules into one and, once at load, indexes it by title
 * and by id, so that a lookup needn't search.
 */
import { books } from './books'
import { finance } from './finance'
import { inquiries } from './inquiries'
import { libraries } from './libraries'
import { materials } from './materials'
import { ledgers, registers } from './registers'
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

/**
 * If two entries shared a title, the later one would win here.
 */
const byTitle = new Map(templates.map((template) => [template.title, template]))
const byId = new Map(templates.map((template) => [template.id, template]))

export const templateOf = (title: string): Template | undefined => byTitle.get(title)
export const templateById = (id: number): Template | undefined => byId.get(id)
