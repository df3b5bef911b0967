/** What happens at a node for which nobody is found, by `approver_null_type`. */
export const whenNobody = [
  { text: '自动同意', value: '1' },
  { text: '转交给指定人员处理', value: '2' },
]
