import { books } from './books'
import { finance } from './finance'
import { inquiries } from './inquiries'
import { libraries } from './libraries'
import { materials } from './materials'
import type { TitleRules } from './titleRules'

export type { FormStart, SavedColumns, TitleRules } from './titleRules'

/** Everything that depends on a form title: one entry for each title that differs from a plain record book. */
const rules: Record<string, TitleRules | undefined> = {
  ...books,
  ...materials,
  ...inquiries,
  ...finance,
  ...libraries,
}

export const titleRules = (title: string): TitleRules =>
  rules[title] ?? (title.split('-')[0]!.includes('询价记录') ? rules.询价记录! : {})
