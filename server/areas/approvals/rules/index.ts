import type { ApprovalRule, RuleNode, SavedNode } from '../../../../src/service/types/approvalRule'
import type { Database } from '../../../core/database'
import type { Call, Family } from '../../../core/family'
import { idsIn, readJson, type Sent } from '../../../core/params'
import { done, refuse } from '../../../core/reply'
import { approvalPlaceOf, requireManager } from '../access'
import { membersAmong } from '../../../core/people'
import { companyOfTemplate } from '../templates/template'
import { nodesToStore, rulePeople } from './nodes'
import { processOf } from './process'
import { originIn, ruleFor, rulesWhere, ruleTable, type Rule, type StoredNode } from './rule'

/** By which rules the applications of a template pass: three of them for each, by where an application starts. */
export const approvalRulesFamily: Family = {
  tables: ruleTable,
  operations: {
    templateRuleInfo: (call): ApprovalRule => {
      const { db, params } = call
      const origin = originIn(call)
      const at = approvalPlaceOf(call, params.id('company_id'), origin.project_id)
      const templateId = ownTemplate(call, at.companyId)
      const rule = ruleFor(db, templateId, origin)
      if (params.number('source') === 0) {
        requireManager(at)
        return ruleRecord(db, rule, rule.nodes)
      }
      const company = rulesWhere(
        db,
        'r.template_id = ? and r.type = 2 and r.project_id = 0 and r.status = 1',
        templateId,
      )[0]
      const { nodes, is_opinion } = processOf(rule, origin.project_id ? company : undefined)
      const stored = nodes.map(({ substitutes, ...node }) => node)
      const record = ruleRecord(db, { ...rule, is_opinion }, stored)
      const isChosenLater = (node: RuleNode) => node.is_optional && !node.user_list?.length
      return {
        ...record,
        rule_node_list: record.rule_node_list.map(({ user_list, ...node }) =>
          isChosenLater({ ...node, user_list }) ? node : { ...node, user_list },
        ),
      }
    },

    ruleNode: (call) => {
      const { db, params } = call
      const companyId = params.id('company_id')
      const templateId = ownTemplate(call, companyId)
      const rule =
        rulesWhere(db, 'r.id = ? and r.template_id = ?', params.id('template_rule_id'), templateId)[0] ??
        refuse('审批规则已变化，请重新打开')
      requireManager(approvalPlaceOf(call, companyId, rule.project_id))
      const sent = params.list<SavedNode>('rule_node_arr')
      const nodes = nodesToStore(db, companyId, sent, (node) => sectionOf(node, rule))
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
      const rule = ruleFor(db, ownTemplate(call, at.companyId), origin)
      const [[name, value] = []] = Object.entries(readJson(params.text('operate_arr')) ?? {})
      if (name === 'assign_user_id') {
        const assigned = membersAmong(db, at.companyId, idsIn(String(value)))
        db.run('update approval_rules set assigned = ? where id = ?', JSON.stringify(assigned), rule.id)
        return done('设置成功')
      }
      const setting = settings.find((setting) => setting === name) ?? refuse('没有此设置项')
      const code = Number(value)
      if (![0, 1, 2].includes(code)) refuse('设置有误')
      db.run(`update approval_rules set ${setting} = ? where id = ?`, code, rule.id)
      return done('设置成功')
    },
  },
}

const settings = ['status', 'is_countersign_auth', 'is_opinion', 'approver_null_type'] as const

function ownTemplate({ db, params }: Call<'template_id'>, companyId: number): number {
  const id = params.id('template_id')
  return companyOfTemplate(db, id) === companyId ? id : refuse('模板不存在或已删除')
}

/** A project department's part has two sections, the company's has one. */
const sectionOf = (node: Sent<SavedNode>, { project_id }: Rule) =>
  project_id ? (Number(node.from_type) === 2 ? 2 : 1) : 0

function ruleRecord(db: Database, rule: Rule, nodes: StoredNode[]): ApprovalRule {
  const { assigned, applicants, type, project_id, template_id, nodes: _, ...settings } = rule
  return { ...settings, ...rulePeople(db, rule, nodes) }
}
