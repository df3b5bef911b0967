import type { ApplicationName } from '../../../src/service/applications'
import type { RecordHit } from '../../../src/service/types/search'
import { nameOfRecord, workspaceOf, type Workspace } from '../../core/access'
import type { CallOf, FoundRecord } from '../../core/family'
import { pageOf, type Paged } from '../../core/paging'
import { projectsOf } from '../../core/workspaces'
import { mayDo, rightsOn } from '../../core/rights'
import { iconOf } from '../applications/builtInApplications'
import { templateById, templates } from '../forms/templates'
import { writtenText } from '../forms/fields'
import { fieldsOfRecord } from '../forms/records'
import { linesOfSum, matching, ofProject } from '../forms/searchIndex'
import { placeNames } from './placeNames'

export type SearchCall = CallOf<'searchAllDate'>

/** Nobody looks through more, and counting them all would take as long as there are records. */
const MOST_HITS = 1000
/** Of each family whose records are compared one by one. A search for some material would bring up little else. */
const MOST_COMPARED = 100

/** Where the text of a record stands is only looked up for those that are shown. */
type Found = Omit<FoundRecord, 'text'> & Partial<FoundRecord>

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
  const { db, params, service } = call
  const placesOf = (application: ApplicationName) =>
    places
      .filter((at) => mayDo(rightsOn(call, at, application), at, 'view'))
      .map(({ projectId }) => projectId)
  const books = templates
    .filter((template) => template.ofCompany === ofCompany)
    .flatMap(({ id, application }) => placesOf(application).map((projectId) => [projectId, id]))
  const records = books.length
    ? db.all<Found>(
        `select r.id, r.project_id from record_texts s cross join form_records r on r.id = s.rowid
         where s.record_texts match ? and r.deleted_at is null
           and (r.project_id, r.form_id) in (select value ->> 0, value ->> 1 from json_each(?))
         order by s.rowid desc limit ?`,
        matching(
          places.map(({ companyId, projectId }) => ofProject(companyId, projectId)),
          keyword.toLowerCase(),
        ),
        JSON.stringify(books),
        MOST_HITS,
      )
    : []
  const sought = { text: keyword, placesOf, most: MOST_COMPARED }
  const others = service.families.flatMap(({ findRecords }) => findRecords?.(db, sought) ?? [])
  const found = [...records, ...others].sort((one, other) => other.id - one.id)
  const page = pageOf(found, params)
  return { ...page, data: page.data.map((record) => hitOf(call, record, keyword)) }
}

/** Shows the record's name and, when the text was found elsewhere, the line that holds it. */
function hitOf(call: SearchCall, { id, project_id, text }: Found, keyword: string): RecordHit {
  const { db } = call
  const { title, name, form_id = 0 } = nameOfRecord(call, id)!
  const isFound = (line: string) =>
    line.toLowerCase().includes(keyword.toLowerCase()) ||
    linesOfSum(keyword).some((sum) => ` ${line} `.includes(` ${sum} `))
  const lines = () => (text ?? writtenText(fieldsOfRecord(db, id))).split('\n')
  const application = templateById(form_id)?.application ?? title
  return {
    id,
    ...placeNames(db, call.params.id('company_id'), project_id),
    form_title: title,
    img: iconOf(application),
    search_all_data: isFound(name) ? name : `${name} ${lines().find(isFound) ?? ''}`.trim(),
  }
}
