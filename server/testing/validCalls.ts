/*
 * Builds a table of calls without making any of them. It first looks up ids in the database, then
 * shapes them into shared pieces such as files, links and people, and puts these into the
 * parameters of each call. At the end the place is merged into every entry. The ids are read when
 * the function runs, so the calls fit the database as it is then.
 */
import type { OperationName } from '../../src/service/operations'
import type { Database } from '../core/database'
import { applicationBy, controlsWith, fieldsWith } from './validForms'

const BOSS = 100_000_001

/**
 * `after` stays undefined where no operation follows, as for `getFormList`.
 */
type ValidCall = [operation: OperationName, params: object, after?: OperationName[]]

/**
 * Calls with lists in them, each with an entry as the app sends it, for the boss of the sample company; and what reads or
 * deletes the record that they store.
 */
export function validCalls(db: Database, at: { company_id: number; project_id: number }): ValidCall[] {
  const { company_id, project_id } = at
  // Takes all that follows `from`, a condition included, and gives the lowest id. At least one row
  // has to match, since the result is used unchecked.
  const idOf = (from: string) => db.get<{ id: number }>(`select id from ${from} order by id`)!.id
  const members = `select user_id from project_members where project_id = ${project_id}`
  // Somebody of this project department other than the boss, since the id must be greater than
  // his. It is text because the calls send people as text, even a single one.
  const person = String(idOf(`users where id > ${BOSS} and id in (${members})`))
  const contract = idOf(`form_records where project_id = ${project_id}`)
  const ledger = idOf(`ledgers where kind = 'labour'`)
  const spaces = `select item_id from drive_members where level = 0 and user_id = ${BOSS}`
  const files = [{ id: 'a', name: '照片.jpg', size: 5, catalog: '/files/a.jpg', fileType: 'img', status: 1 }]
  // The same contract is checked and listed here, and `form_ids` below names it once more, so the
  // three have to agree.
  const links = [{ title: '合同', checked: [contract], list: [{ id: contract, name: '总包', selected: 1 }] }]

  // The same list under the name that many calls use; others send it as `log_attachment`,
  // `file_arr` or `json_file`.
  const attachment = files
  const cited = { form_object: links, form_ids: String(contract), attachment }
  const editor = { user_ids: person, types: 'edit_dish_id' }
  // An item on which the boss himself has an entry of level 0. Two calls use it, both for the same
  // person.
  const inSpace = { dish_id: idOf(`drive_items where id in (${spaces})`), ...editor }
  const rule_node_arr = [{ ext_id: 1, type: 0, name: '审批', approver_type: 0, approver_user_ids: person }]
  const item = [{ title: '钢筋', material_id: 0, num: '5', unit: '吨' }]
  const bought = [{ form: { 单价: '5' }, showBtns: ['保存'] }]
  const rates = [{ type_name: '木工', remark: '室内', work_day: '300', work_add: '50', status: 1 }]
  // Has to be a type of this very ledger, because `use_log` is sent together with `use_work_id:
  // ledger`.
  const work_type_id = idOf(`ledger_types where ledger_id = ${ledger}`)
  const use_log = [{ work_type_id, num: '1', work_day_num: '1', work_add_num: '1', desc: '夜班' }]
  const data_object = fieldsWith(links, files)
  const ext_select = [{ field: 'ext1', type: 'in', val: '1' }]
  const short = applicationBy(db, '费用报销', '', 20)
  // The same kind of call with a long text: 2 characters repeated 10,000 times make 20,000.
  const long = applicationBy(db, '付款申请', '说明'.repeat(10_000), 1)

  const calls: ValidCall[] = [
    ['saveForm', { id: '', form_id: 25, data_object, cite_id: '1' }, ['getFormDetails', 'delForm']],
    ['getFormList', { title: '施工合同', ext_select, cite_id: '1' }],
    ['createTemplate', { name: '请假', image: '/a.svg', label_arr: controlsWith('说明') }, ['templateInfo']],
    ['examineAdd', short, ['examineInfo']],
    ['examineAdd', long, ['examineInfo']],
    ['ruleNode', { ...short, project_id: '', apply_type: 2, apply_user_ids: person, rule_node_arr }],
    ['add_dish', { name: '资料', type: 0, ...editor }, ['dish_staff_list']],
    ['add_dish_staff', inSpace],
    ['user_cut_auth', inSpace],
    ['saveCompareData', { id: '', type: 1, content: '钢筋', ...cited }, ['getCompareInfo', 'delCompare']],
    [
      'saveRecodsLog',
      {
        object_id: idOf('inquiries'),
        supplier_title: '宏盛',
        price: '5',
        unit: '吨',
        additional: [{ 品牌: '沙钢' }],
        log_attachment: files,
      },
    ],
    [
      'savePurchaseForm',
      { id: '', type: 1, plan_time: '2030-01-05', item, ...cited },
      ['getPurchaseFormInfo'],
    ],
    ['getInputPurchase', { form_data_id: idOf('form_records where form_id in (53, 54)'), data: bought }],
    ['getPurchaseRuleNode', { rule_node_arr }],
    [
      'taskAdd',
      {
        task_title: '巡查',
        task_details: '三层',
        task_end_time: '2030-01-05  10:00:00',
        principal_man_id: person,
        send_man_ids: person,
        attachment,
      },
      ['taskInfo'],
    ],
    [
      'addReport',
      { type: 'add', title: '周报', content: '正常', attachment, receive_user_id: person },
      ['getReportInfo'],
    ],
    ['createUserLog', { time: '1767225600', content: '晴', attachment }, ['getLogDetail']],
    ['createRemind', { name: '浇筑', content: '三层', is_remind: 0, file_arr: files }, ['getRemindDetail']],
    [
      'createProjectMessage',
      { type: 1, title: '停水', content: '今天', json_file: files },
      ['getProjectMessageDetail'],
    ],
    ['snapshotAdd', { title: '三层', content: '梁板', imgs: '/files/a.jpg' }, ['snapshotInfo']],
    [
      'editEmploymentLedger',
      { title: '木工', relate_man: '赵', work_type: rates },
      ['getEmploymentLedgerDetails'],
    ],
    ['editEmploymentLedgerRecord', { use_work_id: ledger, use_time: '2026-12-01', attachment, use_log }],
    ['sortSupplierGroup', { sortList: [{ id: idOf('supplier_groups') }] }],
    ['projectInfoSave', { participating_unit: [{ 监理: '华建' }], other: [{ 面积: '5' }], remark: '在建' }],
  ]
  // A call's own parameters come last and win over the place: `ruleNode` thus keeps its empty
  // `project_id`, while `company_id` is still filled in.
  return calls.map(([operation, params, after]) => [operation, { company_id, project_id, ...params }, after])
}
