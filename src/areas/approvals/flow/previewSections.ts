import type { RuleNode } from '@/service/types/approvalRule'
import type { RuleOrigin } from '../rules/ruleOrigin'
import { approverTypeName } from './approverTypes'

/** A step as the preview of a process draws it. */
export interface PreviewStep {
  name: string
  /** Who it is, or who sets it. */
  people: string
  /** An approver decides, a reader gets a copy; others set what is open here. */
  kind: 'approver' | 'reader' | 'read' | 'elsewhere'
}

export interface PreviewSection {
  /** Frames the steps. */
  title?: string
  steps: PreviewStep[]
}

/** What a service may add to a node that isn't one of a rule. */
type ShownNode = RuleNode & { apply_type?: 1 | 2; status?: 0 | 1 }

const elsewhere = (name: string, people: string): PreviewSection => ({
  steps: [{ name, people, kind: 'elsewhere' }],
})

function peopleOf({ type, apply_type, user_list }: ShownNode): string {
  const act = type === 0 ? '审批' : '抄送'
  if (apply_type === 1) return '所有成员'
  if (!user_list) return `自选${act}人`
  return `指定${act}人：${user_list.map(({ username }) => username).join('、')}`
}

export function toStep(node: ShownNode): PreviewStep {
  const way = node.type === 0 && approverTypeName(node.approver_type)
  return {
    name: way ? `${node.name} :${way}` : node.name,
    people: peopleOf(node),
    kind: node.type === 0 ? 'approver' : node.status === 1 ? 'read' : 'reader',
  }
}

/** The whole process that starts from an origin. What others set is shown as such. */
export function previewSections(side: RuleOrigin['side'], nodes: RuleNode[]): PreviewSection[] {
  const afterwards = nodes.find(({ from_type }) => from_type === 2)
  const section = (steps: RuleNode[], title?: string) => ({ title, steps: steps.map(toStep) })
  const sections = {
    headquarters: () => [section(nodes)],
    department: () => [
      section(
        nodes.filter(({ from_type }) => from_type === 1),
        '项目部子流程 1',
      ),
      elsewhere('企业子流程', '由企业管理员设置'),
      section(afterwards ? [afterwards] : [], '项目部子流程2'),
    ],
    departments: () => [
      elsewhere('项目部子流程1', '由各项目部自行设置'),
      section(nodes, '企业子流程'),
      elsewhere('项目部子流程2', '由项目部设置'),
    ],
  }
  return sections[side]().filter(({ steps }) => steps.length)
}
