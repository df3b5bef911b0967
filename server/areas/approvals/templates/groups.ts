/*
 * Lists a company's templates by group and lets its managers add, rename, delete and sort the
 * groups. Templates point to their group by id, and 0 means the built-in group OTHERS, which has
 * no row of its own and is appended to each listing. Changes to an existing group pass through
 * managedGroup, which finds the row and demands a manager of its company. Order is kept in the
 * sort columns, which a move rewrites from 0 for the whole company.
 */
import type { TemplateEntry, TemplateGroup } from '../../../../src/service/types/approvalTemplate'
import { requireShown } from '../../../core/changes'
import type { Database } from '../../../core/database'
import type { Call, CallOf, Family } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { done, refuse } from '../../../core/reply'
import { applicantPlaceOf, approvalPlaceOf, requireManager } from '../access'
import { mayApply, processesAt } from '../rules/process'
import { originIn } from '../rules/rule'
import { recommendedGroups } from './recommended'
import { companyOfTemplate, managedTemplate, OTHERS } from './template'

const RECOMMENDED = 4
/**
 * With this value the list is narrowed to templates that have a process and that the user may
 * apply with.
 */
const TO_START_FROM = 3

/**
 * A row as templatesOf reads it. rule_status is missing because it isn't stored but worked out for
 * each request.
 */
type Template = Omit<TemplateEntry, 'rule_status'> & { id: number; group_id: number }

interface Group {
  id: number
  name: string
}

/** The groups in which a company keeps its templates, and their order. */
export const approvalGroupsFamily: Family = {
  tables: `
    create table if not exists approval_groups (
      id integer primary key,
      company_id integer not null references companies on delete cascade,
      name text not null,
      sort integer not null default 0
    );
    create index if not exists approval_groups_of_company on approval_groups (company_id);
  `,
  operations: {
    getGroupList: (call) => {
      const { db, params, user } = call
      const { company_id: companyId } = applicantPlaceOf(
        call,
        params.id('company_id'),
        params.id('project_id'),
      )
      const from = params.number('from')
      if (from === RECOMMENDED) return { data: recommendedGroups }
      // Keyed by template id for the place of this request, so the same template can have a
      // process in one project and none in another.
      const processes = processesAt(db, companyId, originIn(call))
      const isOffered = ({ id }: Template) => {
        const process = processes.get(id)
        return from !== TO_START_FROM || (process !== undefined && mayApply(process, user.id))
      }
      const templates = templatesOf(db, companyId).filter(isOffered)
      // Takes group_id out of the answer and adds rule_status. A group without matching templates
      // stays in the list with an empty array.
      const entriesOf = (group: Group) =>
        templates
          .filter(({ group_id }) => group_id === group.id)
          .map(({ group_id, ...template }): TemplateEntry => ({
            ...template,
            rule_status: processes.has(template.id) ? 1 : 0,
          }))
      const groups = [...groupsOf(db, companyId), OTHERS]
      return { data: groups.map((group): TemplateGroup => ({ ...group, template: entriesOf(group) })) }
    },

    getGroupAdd: (call) => {
      const { companyId } = requireManager(approvalPlaceOf(call, call.params.id('company_id')))
      // An id in lostSave is used again, so that a repeated save meets the row of the first
      // instead of adding a second group.
      const known = call.lostSave?.id
      const id = known ?? nextId(call.db)
      // The new group goes last: a highest sort of 4 gives 5, and a company without groups gets 0,
      // since max over no rows is null. On a conflict just the name changes and the group keeps
      // its place.
      call.db.run(
        `insert into approval_groups (id, company_id, name, sort)
         select ?1, ?2, ?3, coalesce(max(sort), -1) + 1 from approval_groups where company_id = ?2
         on conflict (id) do update set name = excluded.name`,
        id,
        companyId,
        freeName(call, companyId, known),
      )
      if (call.lostSave) call.lostSave.isReplaced = true
      return done('添加成功', { id })
    },

    getGroupEdit: (call) => {
      const { id, company_id, name: stored } = managedGroup(call, call.params.id('id'))
      // The name is checked before requireShown is called, so a missing or taken name is refused
      // first. What requireShown returns is what gets stored.
      const name = requireShown(call, id, stored, freeName(call, company_id, id))
      call.db.run('update approval_groups set name = ? where id = ?', name, id)
      return done('修改成功')
    },

    getGroupDel: (call) => {
      const { id, name } = managedGroup(call, call.params.id('id'))
      requireShown(call, id, name, '')
      // Must come before the updates, so that a refusal leaves the group and its templates as they
      // were. The templates are then moved to group 0, because group_id has no foreign key that
      // would do it and a template with a stale id would appear under no group.
      call.db.run('update approval_templates set group_id = 0 where group_id = ?', id)
      call.db.run('delete from approval_groups where id = ?', id)
      return done('删除成功')
    },

    /** Sorts the templates too: both take the same path. */
    getGroupSort: (call) => {
      if (call.params.number('type') === 2) moveTemplate(call)
      else moveGroup(call)
      return done('排序成功')
    },
  },
}

const groupsOf = (db: Database, companyId: number) =>
  db.all<Group>('select id, name from approval_groups where company_id = ? order by sort, id', companyId)

const templatesOf = (db: Database, companyId: number) =>
  db.all<Template>(
    'select id, group_id, name, image, status from approval_templates where company_id = ? order by sort, id',
    companyId,
  )

/**
 * Refuses an unknown id before asking for the manager, since the company to check comes from the
 * row.
 */
function managedGroup(call: Call, id: number): Group & { company_id: number } {
  const group =
    call.db.get<Group & { company_id: number }>(
      'select id, company_id, name from approval_groups where id = ?',
      id,
    ) ?? refuse('分组不存在或已删除')
  requireManager(approvalPlaceOf(call, group.company_id))
  return group
}

/** Pages know the group without a name of its own by its name. */
function freeName({ db, params }: Call<'name'>, companyId: number, id?: number): string {
  const name = params.required('name', '请输入分组名称！')
  // Leaves out the group being renamed, so it may keep its own name. Without an id nothing is left
  // out.
  const others = [...groupsOf(db, companyId), OTHERS].filter((group) => group.id !== id)
  return others.some((group) => group.name === name) ? refuse('已有同名分组') : name
}

function moveGroup(call: CallOf<'getGroupSort'>): void {
  const { db, params } = call
  const one = managedGroup(call, params.id('this_id'))
  const other = managedGroup(call, params.id('below_id'))
  // Someone may manage both companies, so passing the two checks above doesn't prove that the
  // groups belong together.
  if (one.company_id !== other.company_id) refuse('分组不存在或已删除')
  const ids = groupsOf(db, one.company_id).map(({ id }) => id)
  // With a place, the group is taken out and put back at that index: 9 moved to place 0 turns 7,
  // 8, 9 into 9, 7, 8. Without one, the two groups change places: 7 and 9 give 9, 8, 7.
  const sorted = params.has('place')
    ? ids.filter((id) => id !== one.id).toSpliced(params.number('place'), 0, one.id)
    : ids.map((id) => (id === one.id ? other.id : id === other.id ? one.id : id))
  sorted.forEach((id, sort) => db.run('update approval_groups set sort = ? where id = ?', sort, id))
}

/**
 * Puts a template directly before the one named by below_id and leaves its group alone. The
 * numbering runs through all templates of the company, so the order inside other groups stays the
 * same.
 */
function moveTemplate(call: Call<'this_id' | 'below_id'>): void {
  const { db, params } = call
  const id = managedTemplate(call, params.id('this_id'))
  const others = templatesOf(db, companyOfTemplate(db, id))
    .map((template) => template.id)
    .filter((other) => other !== id)
  // Looked up after the moved template is taken out, so the index fits the shortened list: moving
  // 1 before 3 in 1, 2, 3 gives 2, 1, 3. An id that isn't in the list, such as one of another
  // company, puts the template last.
  const place = others.indexOf(params.id('below_id'))
  others.splice(place < 0 ? others.length : place, 0, id)
  others.forEach((other, sort) => db.run('update approval_templates set sort = ? where id = ?', sort, other))
}
