import { applicationCalled, type ApplicationName } from '../../../src/service/applications'
import type { LinkableGroup } from '../../../src/service/types/task'
import { nameOfRecord, projectOf, type Workspace } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { mayDo, rightsOn } from '../../core/rights'
import { templateById, templates } from '../forms/templates'

/** What has a table of its own beside the forms, by the application whose rights count. */
const others: [application: ApplicationName, rows: string][] = [
  ['用工台账', `select id, created_at as at from ledgers where kind = 'labour' and project_id = ?1`],
  ['机械台账', `select id, created_at as at from ledgers where kind = 'machinery' and project_id = ?1`],
  ['询价比价', 'select id, updated_at as at from inquiries where project_id = ?1'],
  ['采购订单', 'select id, updated_at as at from purchase_orders where project_id = ?1'],
]

/**
 * The records of a project department that a task can be about, the latest first, each page grouped by their titles. The
 * one from which the task starts comes on the first page.
 */
export function linkableRecords(call: CallOf<'get_select_list'>): Paged<LinkableGroup> {
  const { db, params } = call
  const at = projectOf(call)
  const isWanted = applicationFilter(call, at, params.id('menu_id'))
  const forms = templates.filter(({ ofCompany, application }) => !ofCompany && isWanted(application))
  const parts = others
    .filter(([application]) => isWanted(application))
    .map(([, rows]) => `union all select *, 0, '' from (${rows})`)
  const page = paged<{ id: number; form_id: number; name: string }>(db, params, {
    columns: 'id, form_id, name',
    from: `(select id, updated_at as at, form_id, name from form_records
        where company_id = ?2 and form_id in (select value from json_each(?3)) and project_id = ?1 and deleted_at is null
        ${parts.join(' ')}) where ?4 is not null`,
    order: 'id = ?4 desc, at desc, id desc',
    values: [at.projectId, at.companyId, JSON.stringify(forms.map(({ id }) => id)), params.id('target_id')],
  })
  const groups = new Map<string, LinkableGroup>()
  for (const { id, form_id, ...record } of page.data) {
    // Asking each area for the name of each record would take long.
    const form = templateById(form_id)
    const { title, name } = form ? { ...record, title: form.title } : nameOfRecord(call, id)!
    if (!groups.has(title)) groups.set(title, { name: title, arrays: [] })
    groups.get(title)!.arrays.push({ id, form_id, form_data_title: name || title })
  }
  return { ...page, data: [...groups.values()] }
}

/** Whether the caller may see the records of an application, and asks for them. */
function applicationFilter(call: Call, at: Workspace, menuId: number) {
  const known = new Map<ApplicationName, boolean>()
  return (application: ApplicationName): boolean => {
    if (menuId && applicationCalled(application).id !== menuId) return false
    if (!known.has(application)) known.set(application, mayDo(rightsOn(call, at, application), at, 'view'))
    return known.get(application)!
  }
}
