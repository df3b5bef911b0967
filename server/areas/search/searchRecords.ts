import type { RecordHit } from '../../../src/service/types/search'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Call, CallOf } from '../../core/family'
import { pageOf, type Paged } from '../../core/paging'
import { projectsOf } from '../../core/workspaces'
import { mayDo, rightsOn } from '../../core/rights'
import { templateById, templates } from '../forms/templates'
import { writtenText } from '../forms/fields'
import { fieldsOfRecord } from '../forms/records'
import { matching, ofProject } from '../forms/searchIndex'

export type SearchCall = CallOf<'searchAllDate'>

/** Nobody looks through more, and counting them all would take as long as there are records. */
const MOST_HITS = 1000

interface Row extends Omit<RecordHit, 'form_title' | 'img' | 'search_all_data'> {
  id: number
  form_id: number
  name: string
}

/** The records of the company's libraries that the caller may see. */
export const searchLibraries = (call: SearchCall, _at: Workspace, keyword: string) =>
  searchBooks(call, [workspaceOf(call, 0)], true, keyword)

/** The records of the project department; on the company side, of all that the caller can enter. */
export function searchProjectBooks(call: SearchCall, at: Workspace, keyword: string): Paged<RecordHit> {
  const places = at.projectId
    ? [at]
    : projectsOf(call.db, call.user.id)
        .filter(({ company_id }) => company_id === at.companyId)
        .map(({ project_id }) => workspaceOf(call, project_id))
  return searchBooks(call, places, false, keyword)
}

/** The newest come first. */
function searchBooks(
  call: SearchCall,
  places: Workspace[],
  ofCompany: boolean,
  keyword: string,
): Paged<RecordHit> {
  const { db, params } = call
  const books = places.flatMap((place) =>
    templates
      .filter((template) => template.ofCompany === ofCompany)
      .filter(({ application }) => mayDo(rightsOn(call, place, application), place, 'view'))
      .map(({ id }) => [place.projectId, id]),
  )
  const wanted = keyword.toLowerCase()
  const found = books.length
    ? db.all<{ id: number }>(
        `select r.id from record_search s cross join form_records r on r.id = s.rowid
         where s.record_search match ? and r.deleted_at is null
           and (r.project_id, r.form_id) in (select value ->> 0, value ->> 1 from json_each(?))
         order by s.rowid desc limit ?`,
        matching(
          places.map(({ companyId, projectId }) => ofProject(companyId, projectId)),
          wanted,
        ),
        JSON.stringify(books),
        MOST_HITS,
      )
    : []
  const page = pageOf(found, params)
  const rows = db.all<Row>(
    `select r.id, r.form_id, r.name, o.name as company_name,
       coalesce(p.project_name, '') as project_name
     from json_each(?) wanted join form_records r on r.id = wanted.value ->> 'id'
     join companies o on o.id = r.company_id left join projects p on p.id = r.project_id order by wanted.key`,
    JSON.stringify(page.data),
  )
  return { ...page, data: rows.map((row) => hitOf(call, row, wanted)) }
}

/** Shows the record's name and, when the text was found elsewhere, the value that holds it. */
function hitOf({ db }: Call, { form_id, name, ...row }: Row, keyword: string): RecordHit {
  const template = templateById(form_id)
  const isFound = (text: string) => text.toLowerCase().includes(keyword)
  const found = () => writtenText(fieldsOfRecord(db, row.id)).split('\n').find(isFound) ?? ''
  const icon = db.get<{ icon: string }>(
    'select icon from applications where title = ?',
    template?.application,
  )
  return {
    ...row,
    form_title: template?.title ?? '',
    img: icon?.icon ?? '',
    search_all_data: isFound(name) ? name : `${name} ${found()}`,
  }
}
