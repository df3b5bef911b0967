import type { FlowSection } from '@/service/types/approvalRule'

/** The sections in which an application passes its nodes. */
const sections: { name: string; id: FlowSection }[] = [
  { name: '项目部审批流程', id: 1 },
  { name: '企业审批流程', id: 0 },
  { name: '项目部抄送流程', id: 2 },
]

/** The nodes of an application by their sections, which are all there, also without nodes. */
export const flowSections = <Node extends { from_type?: FlowSection }>(nodes: Node[]) =>
  sections.map((section) => ({
    ...section,
    template: nodes.filter(({ from_type }) => from_type === section.id),
  }))
