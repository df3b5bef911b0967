/*
 * Answers the reading and saving of approval rules: a rule is read, its nodes and applicants are
 * replaced, or a single setting is changed. Each operation makes sure that the template belongs to
 * the company. Reading goes through ruleFor and adds no row, while saving needs a rule with a row
 * of its own, which ownRule inserts where there is none. With source 0 a manager gets the rule's
 * own nodes; otherwise the answer is the whole process, with substitutes already filled in.
 */
import type { RuleNode, SavedNode } from '../../../../src/service/types/approvalRule'
import { replacing, requireShown, stateOf } from '../../../core/changes'
import type { Call, CallOf, Family } from '../../../core/family'
import { idsIn, type Sent } from '../../../core/params'
import { done, refuse } from '../../../core/reply'
import { applicantPlaceOf, approvalPlaceOf, requireManager } from '../access'
import { membersAmong } from '../../../core/people'
import { companyOfTemplate } from '../templates/template'
import { tellOfGaps } from './leaving'
import { nodesToStore, rulePeople } from './nodes'
import { processOf } from './process'
import { originIn, ownRule, ruleFor, rulesWhere, ruleTable, type Rule, type StoredNode } from './rule'
import { decidingOn } from './steps'

/** By which rules the applications of a template pass: three of them for each, by where an application starts. */
export const approvalRulesFamily: Family = {
  tables: ruleTable,
  memberLeft: tellOfGaps,
  operations: {
    templateRuleInfo: (call) => {
      const { db, params } = call
      const origin = originIn(call)
      const place = applicantPlaceOf(call, params.id('company_id'), origin.project_id)
      const companyId = place.company_id
      const templateId = ownTemplate(call, companyId)
      const rule = ruleFor(db, templateId, origin)
      if (params.number('source') === 0) {
        requireManager(approvalPlaceOf(call, companyId, origin.project_id))
        return ruleRecord(call, companyId, rule, rule.nodes)
      }
      // Undefined when the company's part is switched off or was never set; the process then
      // consists of the department's nodes alone.
      const company = rulesWhere(
        db,
        'r.template_id = ? and r.type = 2 and r.project_id = 0 and r.status = 1',
        templateId,
      )[0]
      // Without a project the rule is not a department's part, so no company part is merged in.
      // With one, processOf puts the company's nodes between the department's sections.
      const { nodes, is_opinion } = processOf(rule, origin.project_id ? company : undefined)
      // whenNobody is needed to find substitutes but is taken out of the node, so it doesn't reach
      // the answer. Nodes for copies keep their people, as they have no substitutes.
      const passed = nodes.map(({ whenNobody, ...node }) => ({
        ...node,
        people: node.type === 0 ? decidingOn(db, place, { ...node, whenNobody }) : node.people,
      }))
      const record = ruleRecord(call, companyId, { ...rule, is_opinion }, passed)
      return {
        ...record,
        rule_node_list: record.rule_node_list.map(({ user_list = [], ...node }): RuleNode => {
          // The ids come from the members found, not from the stored list: users 4 and 9 give
          // "4,9". An optional node with nobody goes out without a user_list at all.
          const shown = { ...node, approver_user_ids: user_list.map(({ id }) => id).join() }
          return node.is_optional && !user_list.length ? shown : { ...shown, user_list }
        }),
      }
    },

    ruleNode: (call) => {
      const { db, params } = call
      const companyId = params.id('company_id')
      const templateId = ownTemplate(call, companyId)
      const rule = ruleToSave(call, templateId)
      // The place to manage follows from the rule, because a rule named by its id brings its own
      // project_id.
      requireManager(approvalPlaceOf(call, companyId, rule.project_id))
      replacing(call, rule.id)
      const sent = params.list<SavedNode>('rule_node_arr')
      // The rule's present nodes go along so that those which stay keep their ids.
      const nodes = nodesToStore(db, companyId, sent, (node) => sectionOf(node, rule), rule.nodes)
      db.run(
        'update approval_rules set apply_type = ?, node_two_status = ?, applicants = ?, nodes = ? where id = ?',
        params.number('apply_type') === 2 ? 2 : 1,
        params.number('node_two_status') ? 1 : 0,
        JSON.stringify(membersAmong(db, companyId, params.ids('apply_user_ids'))),
        JSON.stringify(nodes),
        rule.id,
      )
      return done('保存成功')
    },

    ruleOperation: (call) => {
      const { db, params } = call
      const origin = originIn(call)
      const at = requireManager(approvalPlaceOf(call, params.id('company_id'), origin.project_id))
      const rule = ownRule(db, ownTemplate(call, at.companyId), origin)
      // Only the first entry counts. An empty object leaves the name undefined, which ends in the
      // refusal of an unknown setting below.
      const [[name, value] = []] = Object.entries(params.json('operate_arr') ?? {})
      const subject = `${rule.id} ${name}`
      if (name === 'assign_user_id') {
        // Those who have left are taken out here just as rulePeople does for the app, so both
        // sides compare the same list.
        const present = membersAmong(db, at.companyId, rule.assigned).join()
        const wanted = requireShown(call, subject, present, String(value), CHANGED_MEANWHILE)
        const assigned = membersAmong(db, at.companyId, idsIn(wanted))
        db.run('update approval_rules set assigned = ? where id = ?', JSON.stringify(assigned), rule.id)
        return done('设置成功')
      }
      // The name becomes a column in the update below, so it has to be one of the fixed list and
      // never the text sent.
      const setting = settings.find((setting) => setting === name) ?? refuse('没有此设置项')
      const code = Number(
        requireShown(call, subject, String(rule[setting]), String(value), CHANGED_MEANWHILE),
      )
      // Text that is no number becomes NaN, which is not in the list either and is refused.
      if (![0, 1, 2].includes(code)) refuse('设置有误')
      db.run(`update approval_rules set ${setting} = ? where id = ?`, code, rule.id)
      return done('设置成功')
    },
  },
}

const CHANGED_MEANWHILE = '其他人已修改此设置，请核对后再修改'

/**
 * Each name is both a field of Rule and a column of approval_rules.
 */
const settings = ['status', 'is_countersign_auth', 'is_opinion', 'approver_null_type'] as const

function ownTemplate({ db, params }: Call<'template_id'>, companyId: number): number {
  const id = params.id('template_id')
  return companyId && companyOfTemplate(db, id) === companyId ? id : refuse('模板不存在或已删除')
}

/** A project department's part has two sections, the company's has one. */
const sectionOf = (node: Sent<SavedNode>, { project_id }: Rule) =>
  project_id ? (Number(node.from_type) === 2 ? 2 : 1) : 0

/** The rule that a call names by its id. One that nobody has changed yet has none: the project department says which. */
function ruleToSave({ db, params }: CallOf<'ruleNode'>, templateId: number): Rule {
  const id = params.id('template_rule_id')
  if (!id) {
    // An empty project_id means the headquarters; any other makes it a rule for project
    // departments.
    const isHeadquarters = params.text('project_id') === ''
    return ownRule(db, templateId, { type: isHeadquarters ? 1 : 2, project_id: params.id('project_id') })
  }
  // The template is part of the condition, so the id of another template's rule finds nothing.
  const [rule] = rulesWhere(db, 'r.id = ? and r.template_id = ?', id, templateId)
  return rule ?? refuse('审批规则已变化，请重新打开')
}

/**
 * The nodes come separately because a caller may pass the merged process instead of the rule's
 * own. A rule without a row has the id 0 and goes out with an empty one.
 */
function ruleRecord({ db }: Call, companyId: number, rule: Rule, nodes: StoredNode[]) {
  const { id, assigned, applicants, type, project_id, template_id, nodes: _, ...settings } = rule
  return {
    id: id || ('' as const),
    ...settings,
    ...rulePeople(db, companyId, rule, nodes),
    updatetime: stateOf(db, id),
  }
}
