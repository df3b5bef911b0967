/*
 * Keeps the entries of the finance drop-downs in one table, separated by project department and
 * kind. Each operation picks a kind and goes on to read the entries as a tree or to save one. Both
 * ways first find the project department and then check rights for the application in which the
 * kind is used.
 */
import type { Id } from '../../../src/service/reply'
import type { CascadeEntry } from '../../../src/service/types/formField'
import type { InProject } from '../../../src/service/types/place'
import { workspaceOf, type Workspace } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { mayFillIn } from './rights'

/** What the drop-downs of the finance forms offer, each project department its own. */
type Kind = 'income' | 'expense' | 'account' | 'issuer' | 'recipient'

/**
 * Rights are given for an application, not for a kind, so each kind is checked under the form that
 * offers it.
 */
const applicationOf = (kind: Kind) => (kind === 'issuer' || kind === 'recipient' ? '开发票' : '收支明细')

/**
 * The unique key includes p_id, so the same title may stand under two different big categories,
 * but not twice under one.
 */
export const choiceTables = `
  create table if not exists form_choices (
    id integer primary key,
    project_id integer not null references projects on delete cascade,
    kind text not null,
    -- The category above; 0 at the top.
    p_id integer not null default 0,
    title text not null,
    unique (project_id, kind, p_id, title)
  );
`

/**
 * The type sent has two meanings here: "1" is an expense for categories and the issuer for
 * parties. Anything else, even a missing type, gives the other kind.
 */
export const choiceOperations: Family['operations'] = {
  IncomeTypeList: (call) => choicesOf(call, 'income'),
  expenses_type_list: (call) => choicesOf(call, 'expense'),
  income_expenses_amount_list: (call) => choicesOf(call, 'account'),
  payee_payer_list: (call) => choicesOf(call, partyOf(call)),
  income_expenses_type_save: (call) =>
    saveChoice(call, call.params.text('type') === '1' ? 'expense' : 'income', call.params.id('p_id')),
  income_expenses_amount_save: (call) => saveChoice(call, 'account'),
  payee_payer_save: (call) => saveChoice(call, partyOf(call)),
}

const partyOf = (call: Call<'type'>): Kind => (call.params.text('type') === '1' ? 'issuer' : 'recipient')

/** These calls often name the project department alone. */
function projectSide(call: Call<keyof InProject>): Workspace {
  // The company is taken from the stored project; the one in the call counts only if there is no
  // such project.
  const projectId = call.params.id('project_id') || refuse('请先选择项目部')
  const project = call.db.get<{ company_id: number }>(
    'select company_id from projects where id = ?',
    projectId,
  )
  return workspaceOf(call, projectId, project?.company_id ?? call.params.id('company_id'))
}

interface Choice {
  id: number
  title: string
  p_id: number
}

/**
 * Ordered by id, so that renaming an entry doesn't move it in the list.
 */
const storedChoices = (db: Database, { projectId }: Workspace, kind: Kind) =>
  db.all<Choice>(
    'select id, title, p_id from form_choices where project_id = ? and kind = ? order by id',
    projectId,
    kind,
  )

function choicesOf(call: Call<keyof InProject>, kind: Kind): CascadeEntry[] {
  const at = projectSide(call)
  // Whoever may not fill in the form gets an empty list, not an error; saving is refused instead.
  if (!mayFillIn(call, at, applicationOf(kind))) return []
  const choices = storedChoices(call.db, at, kind)
  // Starts from the entries with p_id 0 and calls itself for what lies below each, down to those
  // with no children.
  const under = (parent: number): CascadeEntry[] =>
    choices.filter(({ p_id }) => p_id === parent).map((choice) => ({ ...choice, children: under(choice.id) }))
  return under(0)
}

/** Adds an entry, or gives the one with the id another name. Forms find it by that, so that no two may share one. */
function saveChoice(
  call: CallOf<'income_expenses_amount_save'>,
  kind: Kind,
  category = 0,
): Reply<{ id: Id }> {
  const { db, params } = call
  const at = projectSide(call)
  requireRight(call, at, applicationOf(kind), 'add')
  const title = params.required('title', '请输入名称')
  const id = params.id('id')
  const choices = storedChoices(db, at, kind)
  // Sought only among the entries of this project department and kind, so an id from elsewhere
  // counts as unknown.
  const known = choices.find((choice) => choice.id === id)
  if (id && !known) refuse('该名称不存在')
  // A known entry stays where it is, whatever category was sent with it.
  const parent = known?.p_id ?? category
  // The parent must itself be at the top, which keeps the tree to two levels.
  if (parent && !choices.some((choice) => choice.id === parent && !choice.p_id)) refuse('请先选择所属分类')
  // The entry itself is left out, so saving it under an unchanged name passes.
  if (choices.some((choice) => choice.p_id === parent && choice.title === title && choice.id !== id)) {
    refuse('该名称已存在')
  }

  if (known) {
    db.run('update form_choices set title = ? where id = ?', title, id)
    return done('保存成功', { id })
  }
  const newId = nextId(db)
  db.run(
    'insert into form_choices (id, project_id, kind, p_id, title) values (?, ?, ?, ?, ?)',
    newId,
    at.projectId,
    kind,
    parent,
    title,
  )
  return done('保存成功', { id: newId })
}
