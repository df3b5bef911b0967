import type { ApproverType } from '@/service/types/approvalRule'

/** How several people on one node decide. */
export const approverTypes: { name: string; note: string }[] = [
  { name: '或签', note: '一名成员同意即可' },
  { name: '会签', note: '需所有成员同意' },
  { name: '依次审批', note: '按顺序依次审批' },
]

/** What a node is called; those who set one up needn't name it. */
export const nodeName = ({ type, name }: { type: 0 | 1; name: string }): string =>
  name || (type === 0 ? '审批人' : '抄送人')

/** Empty for a code that nobody knows. */
export const approverTypeName = (type?: ApproverType | ''): string => approverTypes[Number(type)]?.name ?? ''
