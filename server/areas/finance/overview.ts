/*
 * Keeps one overview per project: two lists of labelled facts and a remark. The lists are stored
 * as JSON text, written by sentFacts and parsed again by factsIn. Reading and saving share a state
 * key for the project, through which the updatetime handed out on reading belongs to what a later
 * save replaces. Reading is open to those with a role in the project or the right to view, whereas
 * saving takes a role in the project or the company's super administrator.
 */
import type { Id } from '../../../src/service/reply'
import type { ProjectFact, ProjectOverview } from '../../../src/service/types/settlement'
import { projectOf, SUPER_ADMIN } from '../../core/access'
import { replacing, stateOf } from '../../core/changes'
import type { Call, CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { requireView } from '../../core/rights'

/** What is generally known about each project. */
export const overviewTables = `
  create table if not exists project_overviews (
    id integer primary key,
    project_id integer not null unique references projects on delete cascade,
    -- Lists of facts as JSON text.
    participating_unit text not null,
    other text not null,
    remark text not null
  );
`

export const overviewOperations: Family['operations'] = {
  getProjectData: overviewOf,
  projectInfoSave: saveOverview,
}

/**
 * Reading and saving must use the same key, or a save would be held against another state than the
 * one shown.
 */
const overviewAt = (projectId: number) => `overview ${projectId}`

const blank = (...labels: string[]): ProjectFact[] => labels.map((label) => ({ label, value: '' }))

/** What a new project department is asked to fill in. */
const firstFacts = {
  participating_unit: blank('建设单位', '施工单位', '监理单位', '设计单位', '勘察单位'),
  other: blank('工程地点', '建筑面积', '结构形式', '合同工期'),
}

interface StoredOverview {
  id: number
  participating_unit: string
  other: string
  remark: string
}

function overviewOf(call: CallOf<'getProjectData'>): ProjectOverview {
  const { db } = call
  const at = projectOf(call)
  // Its administrators keep it, whatever their rights on applications.
  if (!at.projectRole) requireView(call, at, '工程概况')
  const project_info = db.get<ProjectOverview['project_info']>(
    'select project_name, project_department_name from projects where id = ?',
    at.projectId,
  )!
  const stored = db.get<StoredOverview>(
    'select id, participating_unit, other, remark from project_overviews where project_id = ?',
    at.projectId,
  )
  const updatetime = stateOf(db, overviewAt(at.projectId))
  // Nothing is written on reading. Until the first save the id is empty and the facts are labels
  // with empty values, ready to be filled in.
  if (!stored) return { id: '', updatetime, ...firstFacts, remark: '', project_info }
  // The two lists are taken out because they are still JSON text; id and remark pass through
  // unchanged.
  const { participating_unit, other, ...rest } = stored
  return {
    ...rest,
    updatetime,
    participating_unit: factsIn(participating_unit),
    other: factsIn(other),
    project_info,
  }
}

const factsIn = (text: string) => JSON.parse(text) as ProjectFact[]

function saveOverview(call: CallOf<'projectInfoSave'>): Reply<{ id: Id }> {
  const { db, params } = call
  const { companyRole, projectRole, projectId } = projectOf(call)
  if (companyRole !== SUPER_ADMIN && !projectRole) refuse('您暂无权限，请联系管理员')
  // Has to come before the write, while the state is still the one the user's copy is compared
  // with.
  replacing(call, overviewAt(projectId))
  // A project has one row at most, so a second save updates it. The row then keeps its first id,
  // which is what returning gives, and the new one from nextId goes unused.
  const { id } = db.get<{ id: number }>(
    `insert into project_overviews (id, project_id, participating_unit, other, remark) values (?, ?, ?, ?, ?)
     on conflict (project_id) do update set participating_unit = excluded.participating_unit,
       other = excluded.other, remark = excluded.remark returning id`,
    nextId(db),
    projectId,
    sentFacts(call, 'participating_unit'),
    sentFacts(call, 'other'),
    params.text('remark'),
  )!
  return done('保存成功', { id })
}

function sentFacts({ params }: Call<'participating_unit' | 'other'>, name: 'participating_unit' | 'other') {
  // Keeps label and value alone and makes both text, so a value of null is stored as '' and 12 as
  // "12".
  const facts = params
    .list<ProjectFact>(name)
    .map(({ label, value }) => ({ label: String(label ?? ''), value: String(value ?? '') }))
  return JSON.stringify(facts)
}
