/*
 * Writes a company's groups and templates, then the rules that say who decides on them. The
 * templates come first because setRule looks their ids up by name in the map that addTemplates
 * fills and returns. Steps are described briefly with names of people and turned into stored nodes
 * with user ids on writing. A template listed in processes gets a rule of type 1 and, with one
 * exception, a rule of type 2 for the company and one for each project.
 */
import type { ApprovalRule } from '../../../../src/service/types/approvalRule'
import { nextId } from '../../../core/ids'
import type { Database } from '../../../core/database'
import { insert } from '../../../core/insert'
import { ownRule, type Origin, type StoredNode } from '../rules/rule'
import { recommendedTemplates } from '../templates/recommended'

/** The company's own templates by their groups; all of them began as recommended ones. */
const groups: [group: string, templates: string[]][] = [
  ['财务', ['费用报销', '付款申请', '备用金借款', '开票申请']],
  ['采购与物资', ['采购申请', '设备维修']],
  ['行政人事', ['用章申请', '用车申请', '请假', '加班', '出差', '离职']],
  ['', ['合同会签', '外出']],
]

/**
 * Stored with status 0, while the other templates get 1.
 */
const PAUSED = '外出'

type Person = (name: string) => number

/**
 * A step in short form. What is left out becomes 0 when setRule stores it, and people are user
 * names until then.
 */
interface Node {
  name: string
  people: string[]
  approver_type?: 0 | 1 | 2
  /** Receives a copy. */
  isCopy?: boolean
  isOptional?: boolean
  /**
   * Stored as is_apply_send 1 and from_type 2, which takes precedence over the 1 that other steps
   * of a project get.
   */
  isLast?: boolean
}

const boss: Node = { name: '总经理审批', people: ['陈建华'] }
const office: Node = { name: '行政审核', people: ['林晓燕'] }
const cost: Node = { name: '成本审核', people: ['许敏', '周志强'], approver_type: 1 }
const record: Node = { name: '抄送存档', people: ['何俊杰'], isCopy: true, isOptional: true }

type Settings = Partial<
  Pick<ApprovalRule, 'is_opinion' | 'is_countersign_auth' | 'apply_type' | 'node_two_status'>
>

/** The processes of the headquarters. A template without one can't be used yet. */
const processes: Record<string, [nodes: Node[], settings?: Settings]> = {
  费用报销: [[cost, boss, record], { is_countersign_auth: 1 }],
  付款申请: [[cost, { ...boss, approver_type: 2, people: ['林晓燕', '陈建华'] }, record], { is_opinion: 1 }],
  备用金借款: [[boss]],
  采购申请: [[cost, boss, record], { is_countersign_auth: 1, apply_type: 2 }],
  设备维修: [[{ name: '物资审核', people: ['黄文斌', '周志强'] }, record]],
  用章申请: [[office, boss, record]],
  用车申请: [[office]],
  请假: [
    [
      { name: '部门审批', people: ['周志强', '许敏'] },
      { ...office, isCopy: true },
    ],
  ],
  加班: [[boss]],
  出差: [[office, boss]],
  合同会签: [[{ ...cost, name: '会签', people: ['许敏', '林晓燕', '周志强'] }, boss]],
  外出: [[office]],
}

/**
 * Written as the applicants of rules whose apply_type is 2; other rules store an empty list.
 */
const buyers = ['黄文斌', '孙丽', '陈建华']

/** Writes the templates with their rules; returns the ids by name. */
export function addTemplates(db: Database, companyId: number, projectIds: number[], idOf: Person) {
  const ids = new Map<string, number>()
  groups.forEach(([group, names], sort) => {
    // The empty name stands for no group: nothing is inserted, and the empty string becomes
    // group_id 0 below.
    const group_id = group && insert(db, 'approval_groups', { company_id: companyId, name: group, sort })
    for (const name of names) {
      // Found by name, so each name in groups must match a recommended template exactly; otherwise
      // taking the result apart fails.
      const { image, label_list } = recommendedTemplates.find((template) => template.name === name)!
      const template = {
        company_id: companyId,
        group_id: group_id || 0,
        name,
        image,
        status: name === PAUSED ? 0 : 1,
        sort: ids.size,
        label_list: JSON.stringify(label_list),
      }
      ids.set(name, insert(db, 'approval_templates', template))
    }
  })

  // Obtains the rule of this template and origin from ownRule and overwrites its columns. Steps
  // are numbered from 1 in the order given, while their ids come from nextId.
  const setRule = (template: string, origin: Origin, nodes: Node[], settings: Settings = {}) => {
    const { id } = ownRule(db, ids.get(template)!, origin)
    const stored = nodes.map((node, place): StoredNode => ({
      id: nextId(db),
      ext_id: place + 1,
      type: node.isCopy ? 1 : 0,
      name: node.name,
      approver_type: node.approver_type ?? 0,
      is_optional: node.isOptional ? 1 : 0,
      is_apply_send: node.isLast ? 1 : 0,
      from_type: node.isLast ? 2 : origin.project_id ? 1 : 0,
      people: node.people.map(idOf),
    }))
    // The settings are spread last, so they win over the values above them.
    const values = {
      status: 1,
      approver_null_type: 1,
      applicants: JSON.stringify(settings.apply_type === 2 ? buyers.map(idOf) : []),
      nodes: JSON.stringify(stored),
      ...settings,
    }
    // The keys go into the SQL as column names, because a column can't be bound as a parameter.
    // Each key of values must therefore be a column of approval_rules.
    for (const [name, value] of Object.entries(values)) {
      db.run(`update approval_rules set ${name} = ? where id = ?`, value, id)
    }
  }

  const managers = ['周志强', '吴海涛']
  for (const [template, [nodes, settings]] of Object.entries(processes)) {
    setRule(template, { type: 1, project_id: 0 }, nodes, settings)
    // This template keeps its type 1 rule alone.
    if (template === '合同会签') continue
    setRule(template, { type: 2, project_id: 0 }, [boss], { is_opinion: settings?.is_opinion ?? 0 })
    projectIds.forEach((project_id, place) => {
      // Managers are matched to projects by place, so there must be at least as many managers as
      // project ids; the caller passes two at most.
      const own: Node[] = [
        { name: '项目经理审批', people: [managers[place]!] },
        { name: '项目部存档', people: ['孙丽'], isCopy: true, isLast: true },
      ]
      setRule(template, { type: 2, project_id }, own, { ...settings, node_two_status: 1 })
    })
  }
  return ids
}
