/*
 * Builds small approval forms and checks which control is named as the first one lacking a value,
 * or that none is.
 */
import { expect, it } from 'vitest'
import type { ApprovalControl } from './types/approvalControl'
import { missingControl, requiredDetails } from './missingControl'

const settings = (is_required: 0 | 1) => ({ hint: '', is_print: 0 as const, is_required })
const control = (type: 'text' | 'formula' | 'attachment', value: unknown, is_required: 0 | 1 = 1) =>
  ({ name: type, type, ext_id: 1, value, content: [settings(is_required)] }) as ApprovalControl
/**
 * Each row becomes one content entry with a single child. Without rows `content` is empty, so the
 * detail no longer shows that it is required.
 */
const detail = (...rows: ApprovalControl[]): ApprovalControl => ({
  name: '明细',
  type: 'detail',
  ext_id: 2,
  content: rows.map((child) => ({ ...settings(1), childs: [child] })),
})

// Truthiness decides: the text '0' passes, the number 0 doesn't.
it.each<[what: string, controls: ApprovalControl[], missing: string | undefined]>([
  ['an empty text', [control('text', '')], 'text'],
  ['a typed 0', [control('text', '0')], undefined],
  ['a computed 0', [control('formula', 0)], 'formula'],
  ['no files', [control('attachment', [])], 'attachment'],
  ['an empty text that nobody asks for', [control('text', '', 0)], undefined],
  ['a detail whose second row is empty', [detail(control('text', 'a'), control('text', ''))], '明细'],
  ['a full detail', [detail(control('text', 'a'))], undefined],
])('looks at %s', (_, controls, missing) => {
  expect(missingControl(controls)?.name).toBe(missing)
})

// The ids are taken while the detail still has a row; once emptied, it is reported only when they
// are passed along.
it('asks for a row of a required detail, also when all have been deleted', () => {
  const details = requiredDetails([detail(control('text', ''))])
  expect(missingControl([detail()], details)?.name).toBe('明细')
  expect(missingControl([detail()])).toBeUndefined()
})
