import type { RecordHit } from '../../../src/service/types/search'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Call } from '../../core/family'
import { paged, type Paged } from '../../core/paging'
import { projectsOf } from '../../core/workspaces'
import { mayDo, rightsOn } from '../../core/rights'
import { templateById, templates } from '../forms/templates'

interface Row extends Omit<RecordHit, 'form_title' | 'img' | 'search_all_data'> {
  form_id: number
  name: string
  search_text: string
}

/** The records of the company's libraries that the caller may see. */
export const searchLibraries = (call: Call, _at: Workspace, keyword: string) =>
  searchBooks(call, [workspaceOf(call, 0)], true, keyword)

/** The records of the project department; on the company side, of all that the caller can enter. */
export function searchProjectBooks(call: Call, at: Workspace, keyword: string): Paged<RecordHit> {
  const places = at.projectId
    ? [at]
    : projectsOf(call.db, call.user.id)
        .filter(({ company_id }) => company_id === at.companyId)
        .map(({ project_id }) => workspaceOf(call, project_id))
  return searchBooks(call, places, false, keyword)
}

function searchBooks(call: Call, places: Workspace[], ofCompany: boolean, keyword: string): Paged<RecordHit> {
  const books = places.flatMap((place) =>
    templates
      .filter((template) => template.ofCompany === ofCompany)
      .filter(({ application }) => mayDo(rightsOn(call, place, application), place, 'view'))
      .map(({ id }) => [place.projectId, id]),
  )
  const wanted = keyword.toLowerCase()
  const page = paged<Row>(call.db, call.params, {
    columns: `r.id, r.form_id, r.name, c.search_text, o.name as company_name,
      coalesce(p.project_name, '') as project_name`,
    from: `form_records r join form_contents c on c.record_id = r.id
      join companies o on o.id = r.company_id left join projects p on p.id = r.project_id
      where r.company_id = ? and r.deleted_at is null and instr(c.search_text, ?)
        and (r.project_id, r.form_id) in (select value ->> 0, value ->> 1 from json_each(?))`,
    order: 'r.updated_at desc, r.id desc',
    values: [call.params.id('company_id'), wanted, JSON.stringify(books)],
  })
  return { ...page, data: page.data.map((row) => hitOf(call, row, wanted)) }
}

/** Shows the record's name and, when the text was found elsewhere, the value that holds it. */
function hitOf({ db }: Call, { form_id, name, search_text, ...row }: Row, keyword: string): RecordHit {
  const template = templateById(form_id)
  const found = search_text.split('\n').find((value) => value.includes(keyword)) ?? ''
  const icon = db.get<{ icon: string }>(
    'select icon from applications where title = ?',
    template?.application,
  )
  return {
    ...row,
    form_title: template?.title ?? '',
    img: icon?.icon ?? '',
    search_all_data: name.toLowerCase().includes(keyword) ? name : `${name} ${found}`,
  }
}
