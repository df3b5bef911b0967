import type { Database } from '../core/database'

const formula = Array.from({ length: 200 }, () => 'id_1').join(',+,')

/** Controls for an approval: a number, a formula with it, and a detail that has the same two in its rows. */
export function controlsWith(hint: string) {
  const numbers = [
    { name: '数量', type: 'number', ext_id: 1, content: [{ hint }] },
    { name: '合计', type: 'formula', ext_id: 2, content: [{ formula }] },
  ]
  return [...numbers, { name: '明细', type: 'detail', ext_id: 3, content: [{ childs: numbers }] }]
}

const number = { type: 'number', ext_id: 1, value: '5' }

/** An application by a template of the sample company, which is given these controls, with so many rows in its detail. */
export function applicationBy(db: Database, template: string, hint: string, rows: number) {
  const controls = JSON.stringify(controlsWith(hint))
  const { id } = db.get<{ id: number }>(
    'update approval_templates set label_list = ? where name = ? returning id',
    controls,
    template,
  )!
  const content = Array.from({ length: rows }, () => ({ childs: [number] }))
  const label_list = [number, { type: 'detail', ext_id: 3, content }]
  return { template_id: id, project_id: 0, label_list, approver_user_list: [] }
}

/** Fields of a record: each kind that holds lists or further fields. */
export const fieldsWith = (links: object[], files: object[]) => [
  { type: '输入框', title: '文件名称', value: '通知' },
  {
    type: '分组',
    title: '明细',
    value: [{ 数量: '1' }],
    arr: [{ type: '添加数据源', title: '关联', value: '1', list: links }],
  },
  {
    type: '动态下拉框',
    title: '分类',
    value: '1',
    arr: [{ id: 1, title: '材料', children: [{ id: 2, title: '钢筋' }] }],
  },
  { type: '附件', title: '附件', value: files },
  { type: '折叠', title: '更多', arr: [{ type: '添加数据源', title: '其他' }] },
]
