/*
 * Keeps the choices of the finance forms: categories of income and expenses, accounts, and the
 * parties of invoices, all in one table told apart by kind. Each call first settles the project
 * department and its company, then checks the rights of the application whose records use that
 * kind. Reading builds a tree with the number of uses; saving and deleting look at the stored
 * choices and at those uses before they write. Some records hold a choice by name, so a new name
 * has to be carried into them.
 */
import { moneyKind, moneyKinds, partyTypes } from '../../../src/service/moneyKinds'
import type { Id } from '../../../src/service/reply'
import type { FinanceChoice } from '../../../src/service/types/finance'
import type { InProject } from '../../../src/service/types/place'
import { workspaceOf, type Workspace } from '../../core/access'
import { requireShown } from '../../core/changes'
import type { Call, CallOf, Family } from '../../core/family'
import { nextId } from '../../core/ids'
import { done, refuse, type Reply } from '../../core/reply'
import { requireRight } from '../../core/rights'
import { mayFillIn } from '../forms/rights'
import { applicationOf, renameInRecords, usesOf, type ChoiceKind } from './choiceUses'

/** What the drop-downs of the finance forms offer, each project department its own. */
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

export const choiceOperations: Family['operations'] = {
  // Also the big categories of both kinds, for a filter.
  IncomeTypeList: (call) =>
    call.params.has('type') && !call.params.text('type')
      ? [...choicesOf(call, 'income'), ...choicesOf(call, 'expense')]
      : choicesOf(call, 'income'),
  expenses_type_list: (call) => choicesOf(call, 'expense'),
  // Only here is a parent passed on; accounts and parties are saved at the top, whatever p_id was
  // sent.
  income_expenses_type_save: (call) =>
    saveChoice(call, moneyKind('categoryType', call.params.text('type')), call.params.id('p_id')),
  del_sz_type: (call) => deleteChoice(call, ['income', 'expense']),

  income_expenses_amount_list: (call) => choicesOf(call, 'account'),
  income_expenses_amount_save: (call) => saveChoice(call, 'account'),
  income_expenses_amount_del: (call) => deleteChoice(call, ['account']),

  payee_payer_list: (call) => choicesOf(call, partyOf(call)),
  payee_payer_save: (call) => saveChoice(call, partyOf(call)),
  // Names both kinds, as the type is not asked for: deleteChoice reads the kind from the stored
  // row.
  payee_payer_del: (call) => deleteChoice(call, ['issuer', 'recipient']),
}

/**
 * Any number but that of the issuer counts as recipient.
 */
const partyOf = (call: Call<'type'>): ChoiceKind =>
  call.params.number('type') === partyTypes.issuer ? 'issuer' : 'recipient'

/**
 * The number by which the app knows the kind. Accounts have none, so their type stays undefined.
 */
const typeOf = (kind: ChoiceKind) =>
  kind === 'income' || kind === 'expense'
    ? moneyKinds[kind].categoryType
    : kind === 'account'
      ? undefined
      : partyTypes[kind]

/** These calls often name the project department alone. */
function projectSide(call: Call<keyof InProject>): Workspace {
  const projectId = call.params.id('project_id') || refuse('请先选择项目部')
  return sideOf(call, projectId, call.params.id('company_id'))
}

/**
 * The company stored with the project goes before the one that was sent, which counts only if no
 * such project is found.
 */
function sideOf(call: Call, projectId: number, companyId = 0): Workspace {
  const project = call.db.get<{ company_id: number }>(
    'select company_id from projects where id = ?',
    projectId,
  )
  return workspaceOf(call, projectId, project?.company_id ?? companyId)
}

interface Choice {
  id: number
  title: string
  p_id: number
}

const storedChoices = ({ db }: Call, { projectId }: Workspace, kind: ChoiceKind) =>
  db.all<Choice>(
    'select id, title, p_id from form_choices where project_id = ? and kind = ? order by id',
    projectId,
    kind,
  )

/**
 * Whoever may not fill in the form gets an empty list, not a refusal.
 */
function choicesOf(call: Call<keyof InProject>, kind: ChoiceKind): FinanceChoice[] {
  const at = projectSide(call)
  if (!mayFillIn(call, at, applicationOf(kind))) return []
  const choices = storedChoices(call, at, kind)
  // Counts all uses once; the function it returns only looks them up, so the tree below costs no
  // query per choice.
  const uses = usesOf(call.db, at, kind)
  const type = typeOf(kind)
  // Works down from parent 0. It comes to an end because saveChoice accepts only top categories as
  // parents, which keeps the tree at two levels.
  const under = (parent: number): FinanceChoice[] =>
    choices
      .filter(({ p_id }) => p_id === parent)
      .map((choice) => ({ ...choice, type, count: uses(choice), children: under(choice.id) }))
  return under(0)
}

/** Adds an entry, or gives the one with the id another name. Forms find it by that, so that no two may share one. */
function saveChoice(
  call: CallOf<'income_expenses_amount_save'>,
  kind: ChoiceKind,
  category = 0,
): Reply<{ id: Id }> | Promise<Reply<{ id: Id }>> {
  const { db, params } = call
  const at = projectSide(call)
  requireRight(call, at, applicationOf(kind), 'add')
  const sent = params.required('title', '请输入名称')
  const id = params.id('id')
  const choices = storedChoices(call, at, kind)
  // Looked up among the choices of this project and kind only, so that an id from elsewhere is
  // refused as unknown.
  const known = choices.find((choice) => choice.id === id)
  const title = known ? requireShown(call, known.id, known.title, sent) : sent
  if (id && !known) refuse('该名称不存在')
  // A known choice keeps its parent: a p_id sent along with a new name does not move it.
  const parent = known?.p_id ?? category
  // The parent must exist in the same kind and stand at the top itself. Parent 0 needs no check.
  if (parent && !choices.some((choice) => choice.id === parent && !choice.p_id)) refuse('请先选择所属分类')
  // Names must differ only under the same parent, as the unique key of the table demands: two
  // categories may each have a subcategory of the same name. Leaving out the own id lets an entry
  // be saved with its name unchanged.
  if (choices.some((choice) => choice.p_id === parent && choice.title === title && choice.id !== id)) {
    refuse('该名称已存在')
  }

  if (known) {
    db.run('update form_choices set title = ? where id = ?', title, id)
    // Here known still has the old title, by which the records are searched. The reply waits until
    // they are indexed again.
    return renameInRecords(db, at, kind, known, title).then(() => done('保存成功', { id }))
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

/** What records name stays, also where they lie in the recycle bin. */
function deleteChoice(call: Call<'id'>, kinds: ChoiceKind[]): Reply {
  const { db } = call
  const choice = db.get<Choice & { kind: ChoiceKind; project_id: number }>(
    'select * from form_choices where id = ?',
    call.params.id('id'),
  )
  // Each operation deletes only its own kinds: the id of a category sent to the call for accounts
  // is refused like one that does not exist.
  if (!choice || !kinds.includes(choice.kind)) return refuse('该名称不存在')
  // The project comes from the stored row and not from the call, so the right is checked where the
  // choice belongs.
  const at = sideOf(call, choice.project_id)
  requireRight(call, at, applicationOf(choice.kind), 'add')
  // A category with subcategories stays, since deleting it would leave them with a parent that is
  // gone.
  if (db.get('select 1 from form_choices where p_id = ?', choice.id)) refuse('请先删除该分类下的小类')
  if (usesOf(db, at, choice.kind)(choice)) refuse('已有记录使用，不能删除')
  // Records in the recycle bin are counted apart, so that the message tells where to look for
  // them.
  if (usesOf(db, at, choice.kind, true)(choice)) refuse('回收站中有记录使用，不能删除')
  db.run('delete from form_choices where id = ?', choice.id)
  return done('操作成功')
}
