/*
 * Supplies made-up applications, their states and template groups in the shapes that the service's
 * types prescribe. The rows are built anew for each kind of list from one fixed set of requests,
 * so the lists share people and sums and differ in status and read mark.
 */
import type { ApprovalListRow, ApprovalListType } from '@/service/types/approvalApplication'
import type { ApprovalControl } from '@/service/types/approvalControl'
import type { TemplateGroup } from '@/service/types/approvalTemplate'
import type { States } from '../applications/states'

/** What the sample list shows: people, places and sums are made up. */

const requests = [
  ['刚刚', '王志远', '景瑞建材有限公司', '12000'],
  ['2024-05-20 16:42', '李晓梅', '宏达机械租赁站', '8600'],
  ['2024-05-20 09:15', '赵国强', '安泰劳务有限公司', '35000'],
  ['2024-05-18 14:30', '周文静', '景瑞建材有限公司', '4200'],
  ['2024-05-17 11:08', '吴建军', '恒信检测中心', '1500'],
  ['2024-05-15 17:55', '郑丽华', '顺通物流有限公司', '2300'],
  ['2024-05-14 10:20', '冯立新', '宏达机械租赁站', '9800'],
  ['2024-05-11 08:47', '陈海燕', '安泰劳务有限公司', '27000'],
  ['2024-05-09 15:36', '蒋少波', '恒信检测中心', '1800'],
] as const

/**
 * A text control with its value filled in; the rows use three of these as their labels, numbered 1
 * to 3.
 */
const text = (name: string, value: string, ext_id: number): ApprovalControl => ({
  name,
  value,
  ext_id,
  type: 'text',
  content: [],
})

/** Each list shows other states; in the list of copies the first three are unread. */
const statesOf: Record<ApprovalListType, number[]> = { 0: [0], 1: [2, 1, 3], 2: [2, 1, 3], 3: [0, 1, 2, 3] }

/**
 * The states of a list are dealt out in turn, starting over when they run out: in list 1 the fifth
 * request has index 4, and 4 % 3 = 1 picks the second state, 1. `examine_id` runs from 101 and
 * `id` from 1, so the two can't be mistaken for each other.
 */
export const sampleApplications = (type: ApprovalListType): ApprovalListRow[] =>
  requests.map(([createtime, username, payee, sum], index) => ({
    examine_id: index + 101,
    id: index + 1,
    status: statesOf[type][index % statesOf[type].length] as ApprovalListRow['status'],
    user_id: index + 1,
    username,
    template_id: 21,
    template_name: '付款',
    company_id: 1,
    company_name: '',
    project_id: '',
    project_name: '',
    createtime,
    is_read: type === 2 && index < 3 ? 0 : 1,
    label_list: [text('申请人', username, 1), text('收款单位', payee, 2), text('付款金额', sum, 3)],
  }))

/** This list has codes of its own. */
export const sampleStates = (isReceived: boolean): States => ({
  0: isReceived ? { text: '待处理', color: '#FF7106' } : { text: '审批中', color: '#155ddd' },
  1: { text: '已通过', color: '#35C42B' },
  2: { text: '已驳回', color: '#FF1D1D' },
  3: { text: '已撤销', color: '#999898' },
})

/**
 * The templates are given as id to name. Object keys come back as strings, hence the `Number`, and
 * whole-number keys come in ascending order however they are written.
 */
const group = (id: string, name: string, templates: Record<number, string>): TemplateGroup => ({
  id,
  name,
  template: Object.entries(templates).map(([id, name]) => ({
    id: Number(id),
    name,
    image: '',
    status: 1,
    rule_status: 1,
  })),
})

/**
 * Template 21 has the id and name that the sample rows carry, so the two have to be changed
 * together.
 */
export const sampleGroups = [
  group('1', '财务', { 20: '报销', 21: '付款', 25: '保证金、押金、备用金(可退)', 26: '走账税费' }),
  group('2', '行政', { 31: '用章' }),
  group('3', '其他', { 41: '档案借阅', 43: '外出' }),
]
