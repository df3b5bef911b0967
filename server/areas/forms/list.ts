import { setImmediate } from 'node:timers/promises'
import { applicationCalled, type ApplicationName } from '../../../src/service/applications'
import { projectPattern } from '../../../src/service/rights'
import type { FormField } from '../../../src/service/types/formField'
import type { FormRecord, FormRecordList, Rights } from '../../../src/service/types/formRecord'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, CallOf } from '../../core/family'
import { paged } from '../../core/paging'
import { refuse } from '../../core/reply'
import { mayDo, requireView, rightsOn } from '../../core/rights'
import { templateOf, type Template } from './templates'
import { addExtSelect, addFilters, addKeyword, Conditions, extSelectIn } from './conditions'
import { orderOf } from './order'
import { companyApplication } from './rights'
import { listRows, requireShort } from './rows'
import { ofForm, ofProject } from './searchIndex'
import { totalsOf } from './totals'

const PAGE_SIZE = 15
/** Pages ask for two. A list of all would read every record of the company. */
const MOST_TITLES = 3

/** So many rows are read at once; on a longer page others are served in between. */
const PART = 500

/** The records of one or more form titles. */
export function listRecords(call: CallOf<'getFormList'>): FormRecordList {
  const { ids, answerWith } = findRecords(call)
  return answerWith(listRows(call.db, ids))
}

export function answerList(call: CallOf<'getFormList'>): FormRecordList | Promise<FormRecordList> {
  const { ids, answerWith } = findRecords(call)
  return ids.length > PART ? readInParts(call.db, ids).then(answerWith) : answerWith(listRows(call.db, ids))
}

async function readInParts(db: Database, ids: number[]): Promise<FormRecord[]> {
  requireShort(db, ids)
  const rows: FormRecord[] = []
  for (let start = 0; start < ids.length; start += PART) {
    await setImmediate()
    rows.push(...listRows(db, ids.slice(start, start + PART)))
  }
  return rows
}

function findRecords(call: CallOf<'getFormList'>) {
  const { db, params } = call
  const wanted = [...new Set(params.text('title').split('|'))]
  if (wanted.length > MOST_TITLES) refuse(`一次最多查询${MOST_TITLES}种表单`)
  const templates = wanted.map((title) => templateOf(title) ?? refuse('该表单不存在'))
  const conditions = new Conditions()
  const rights = addPlace(call, conditions, templates)
  const entries = extSelectIn(params)
  addFilters(conditions, params)
  addExtSelect(conditions, entries)
  const page = paged<{ id: number }>(
    db,
    params,
    {
      columns: 'r.id',
      from: `form_records r where ${conditions}`,
      order: orderOf(params, entries),
      values: conditions.values,
    },
    PAGE_SIZE,
  )
  const beside = {
    ...totalsOf(db, params, conditions, templates[0]),
    ...rights,
    form_ids: templates.map(({ id }) => id),
  }
  return {
    ids: page.data.map(({ id }) => id),
    answerWith: (rows: FormRecord[]): FormRecordList => ({
      ...page,
      data: isOfferingLinks(params) ? rows.map(withTextsRead) : rows,
      ...beside,
    }),
  }
}

/** The list of records that can be linked comes whole, with the states counted. */
const isOfferingLinks = (params: CallOf<'getFormList'>['params']) =>
  !params.has('page') && params.text('count_value') === 'check_status2'

function withTextsRead(row: FormRecord): FormRecord {
  const fields = JSON.parse(row.data_object) as FormField[]
  return { ...row, new_data_object: fields.filter(({ value }) => typeof value === 'string' && value) }
}

/** Where the records lie that the caller asks for and may see. */
function addPlace(call: CallOf<'getFormList'>, conditions: Conditions, templates: Template[]): Rights {
  const companyId = call.params.id('company_id') || homeOf(call)
  const ofCompany = templates.every((template) => template.ofCompany)
  const at = workspaceOf(call, ofCompany ? 0 : call.params.id('project_id'), companyId)
  conditions.add('r.company_id = ?', companyId)
  conditions.add(
    `r.form_id in (${templates.map(() => '?').join(', ')})`,
    ...templates.map((template) => template.id),
  )
  conditions.add('r.deleted_at is null')
  if (!ofCompany && !at.projectId) {
    addKeyword(
      conditions,
      call.params,
      templates.map(({ id }) => ofForm(companyId, id)),
    )
    return addAllProjects(call, conditions, at, templates)
  }
  conditions.add('r.project_id = ?', at.projectId)
  addKeyword(conditions, call.params, [ofProject(companyId, at.projectId)])
  return templates.map(({ application }) => requireView(call, at, application)).at(-1) as Rights
}

/** On the company side, the records of all its project departments, or of those that the caller may look into. */
function addAllProjects(call: Call, conditions: Conditions, at: Workspace, templates: Template[]): Rights {
  const rights = templates.map((template) => rightsOn(call, at, companyApplication(template)))
  templates.forEach((template, index) => {
    const { id, application } = template
    const mayViewAll = mayDo(rights[index] as Rights, at, 'view')
    // A list of the company's own is there while its application is.
    if (mayViewAll && template.companyApplication) return
    const paused = pausedPlaces(call.db, at.companyId, application)
    if (paused.length) {
      conditions.add(
        'r.form_id <> ? or not exists (select 1 from json_each(?) where value in (0, r.project_id))',
        id,
        JSON.stringify(paused),
      )
    }
    if (mayViewAll) return
    conditions.add(
      `r.form_id <> ? or r.project_id in (
        select m.project_id from project_members m where m.user_id = ? and (m.role = 1 or exists (
          select 1 from application_members x
          where x.project_id = m.project_id and x.user_id = m.user_id and x.application_id = ?
            and x.project_auth glob ?
        ))
      )`,
      id,
      call.user.id,
      applicationCalled(application).id,
      projectPattern('view'),
    )
  })
  return rights.at(-1) as Rights
}

/** The project departments in which an application is paused; 0 stands for all of them. */
const pausedPlaces = (db: Database, companyId: number, application: ApplicationName): number[] =>
  db
    .all<{ project_id: number }>(
      'select project_id from paused_applications where company_id = ? and application_id = ?',
      companyId,
      applicationCalled(application).id,
    )
    .map(({ project_id }) => project_id)

/** Some lists of the company's libraries name no company: it is the one where the caller is. */
function homeOf({ db, user }: Call): number {
  return db.get<{ record_cid: number }>('select record_cid from users where id = ?', user.id)?.record_cid ?? 0
}
