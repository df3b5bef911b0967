/*
 * Tells which months the 收支明细 records of a project fall in, after checking the right to view them.
 */
import { projectOf } from '../../core/access'
import type { CallOf } from '../../core/family'
import { requireView } from '../../core/rights'
import { inBook } from './boardAccess'

/** The months that have entries, such as "2024.5", the latest first. */
export function ledgerMonths(call: CallOf<'GetExpensesTime'>): { month: string }[] {
  const at = projectOf(call)
  requireView(call, at, '收支明细')
  const { where, values } = inBook({ company_id: at.companyId, project_id: at.projectId }, '收支明细')
  // Sorted while the month still has two digits: as text, "2024.10" would come after "2024.5" in
  // descending order. Only then does "2024-05" become "2024.5".
  return call.db
    .all<{ month: string }>(
      `select distinct strftime('%Y-%m', cast(ext3 as integer), 'unixepoch') as month
       from form_records where ${where} and ext3 <> '' and month is not null order by 1 desc`,
      ...values,
    )
    .map(({ month }) => ({ month: month.split('-').map(Number).join('.') }))
}
