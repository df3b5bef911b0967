/*
 * Calls the handlers with sample records and reads from the table `writes` what each call has
 * done. Values come from `examples` where an operation needs more than a record's id, go through
 * RealValues into answerTo, and the callback there looks at the writes. The tests then sort the
 * operations: those that change something in spite of an older start, those that replace without
 * declaring a start, and those that add by each call without a mark. All share one service, which
 * beforeAll starts, so the examples are functions that run only within a test.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { templateOf } from './areas/forms/templates'
import { operations, type OperationName } from '../src/service/operations'
import type { Operation } from '../src/service/operations/operation'
import { rowsOf } from './areas/forms/fields'
import { fieldsOfRecord } from './areas/forms/records'
import { handlers, startAnyCalls, type Person } from './testing/anyCall'
import { RealValues } from './testing/realValues'

// Every operation that replaces something stored is called from an older state, and has to leave everything as it is. A
// new operation is in it by itself: what changes the rows of a sample record says what it starts from.

/** What can't undo anybody's work. */
const harmless: OperationName[] = [
  // One's own
  'userLogout',
  'getHomeRecordId',
  'changeUserInfo',
  'resetpwd',
  'checkPassword',
  'allMessageRead',
  'exitDepartment',
  // Orders of lists
  'dragExternalGroup',
  'savePurchaseSortTop',
  // Only from one state to the next
  'agreeCompanyapply',
  'addRemindUnique',
  'purchaseAddcheck',
  // Takes away what nothing uses, or what can be given again
  'delMemberUse',
  'delWorkType',
  'delMachineryType',
  'del_sz_type',
  // Asks for the password, and takes everything along
  'dissolveProject',
]

type Values = Record<string, string>

/** For operations that want more than the id of one record: a call that changes something, a single value to 新. */
const examples: { [Name in OperationName]?: () => Values } = {
  editCompanyMemberInfo: () => ({
    member_id: idOf('company_members', 'role = 0'),
    department_id: '',
    job: '新',
  }),
  yc_save: () => ({ id: contract(), save_data: JSON.stringify([{ ext4: '5' }]) }),
  saveStatus: () => ({ task_id: idOf('tasks', 'status = 1'), status: '4' }),
  savePurchaseStatus: () => ({ id: idOf('purchase_orders', 'type = 1 and status = 1'), status: '2' }),
  // The inner select stands for a single value, so the item is sought in one order of status 2 and
  // not in all of them.
  savePurchaseOrderItem: () => ({
    id: idOf('purchase_items', 'order_id = (select id from purchase_orders where status = 2)'),
    purchase_num: '9',
    purchase_price: '9',
    additional: '[]',
  }),
  // The data is a list with one empty form, given as text as a page would send it.
  getInputPurchase: () => ({
    form_data_id: idOf('form_records', `form_id = ${templateOf('零星采购').id}`),
    data: '[{"form":{},"showBtns":[]}]',
    check_status: '2',
  }),
  setRecord: () => ({ form_data_id: contract(), field: 'ext4', value: '5' }),
  changeProjectInfo: () => ({ name: 'project_name', value: '新' }),
  createTemplate: () => ({
    template_id: idOf('approval_templates', 'true'),
    template_group_id: '',
    name: '新',
    image: '/a.png',
    label_arr: '[]',
  }),
  // Both ids come from idOf, which takes the lowest id, so the rule belongs to the very template
  // that is named beside it.
  ruleNode: () => ({
    template_id: idOf('approval_templates', 'true'),
    template_rule_id: idOf('approval_rules', `template_id = ${idOf('approval_templates', 'true')}`),
    apply_type: '1',
    rule_node_arr: '[]',
  }),
  ruleOperation: () => ({
    template_id: idOf('approval_templates', 'true'),
    operate_arr: '{"is_opinion":2}',
  }),
  getPurchaseRuleNode: () => ({ rule_node_arr: `[{"type":0,"approver_user_ids":"${boss.user.id}"}]` }),
  getPurchaseRuleOperation: () => ({ operate_arr: '{"status":2,"approver_null_type":1}' }),
  // The loan has to be an unchecked record of form 56, and the thing given back is one row of its
  // 物资 field. The id of that row, not that of a record, goes into form_data_id. Without a row the
  // text would be 'undefined'.
  add_kc_log: () => {
    const loan = idOf('form_records', 'form_id = 56 and check_status = 0')
    const [item] = rowsOf(fieldsOfRecord(calls.service.db, Number(loan)), '物资')
    return { jy_form_data_id: loan, form_data_id: String(item?.id), num: '1' }
  },
  editEmploymentLedgerRecord: () => useOf('labour', 'use_work_id'),
  editMachineryLedgerRecord: () => useOf('machinery', 'machinery_id'),
  edit_dish: () => ({ id: idOf('drive_items', 'parent_id > 0'), edit_type: 'edit_name', name: '新' }),
  savePurchaseForm: () => ({
    id: idOf('purchase_orders', `type = 1 and create_man_id = ${boss.user.id} and status = 1`),
    type: '1',
    plan_time: '2026-05-01',
    item: JSON.stringify([{ title: '新', num: '1', unit: '吨' }]),
  }),
  // Looks for somebody with a level above 1 on an item where the boss has level 0, so that there
  // is a right to cut and the boss is the one who stands at level 0 there.
  user_cut_auth: () => {
    const { item_id, user_id } = calls.service.db.get<{ item_id: number; user_id: number }>(
      `select item_id, user_id from drive_members m where level > 1 and exists
         (select 1 from drive_members where item_id = m.item_id and user_id = ? and level = 0)`,
      boss.user.id,
    )!
    return { dish_id: String(item_id), user_ids: String(user_id), types: 'admin_dish_id' }
  },
  setPermissions: () => ({
    menu_id: idOf('applications', "title = '施工合同'"),
    user_ids: String(memberId()),
    type: 'edit',
    project_auth: '2,0',
  }),
  updateCompanyAuth: () => ({ user_id: String(memberId()), auth: '1' }),
  updateTeamAuth: () => ({ user_id: String(memberId()), project_team_auth: '1' }),
  setItemViewAuth: () => ({ user_id: String(memberId()), visit_content: '[{}, {}, {}, {}]' }),
  addExternalMember: () => ({
    external_id: idOf('external_contacts', 'true'),
    username: '新',
    mobile: '13900000001',
    group_ids: '',
  }),
  createGroup: () => ({ group_id: idOf('external_groups', 'true'), name: '新', external_ids: '' }),
  setAdmin: () => ({ type: '2', user_id: '' }),
  delMachineryLedgerRecord: () => ({
    id: idOf('ledger_uses', "ledger_id in (select id from ledgers where kind = 'machinery')"),
  }),
  getSaveBalance: () => ({ approval_time: '2026-05-04', approval_price: '9', close_price: '' }),
  // The return must not hold '1' already, since the call sets the money to '1' and has to make a
  // difference. The record id is read from the same return, so that both ids fit together.
  save_settlement_return_log: () => {
    const id = idOf('deposit_returns', "money <> '1'")
    const form_data_id = idOf('form_records', `id = (select record_id from deposit_returns where id = ${id})`)
    return { id, form_data_id, type: '0', money: '1', time: '2026-5-04' }
  },
  addReport: () => ({
    report_id: idOf('reports', 'true'),
    title: '新',
    receive_user_id: String(memberId()),
  }),
  editProjectMember: () => ({
    project_member_id: idOf('project_members', 'role = 0'),
    group_ids: '',
    job: '新',
  }),
}

let calls: Awaited<ReturnType<typeof startAnyCalls>>
let boss: Person
// The updates make the boss the owner of the rows that the examples pick by `create_man_id` or
// that are tied to their author. They have to be done before the first example is evaluated.
beforeAll(async () => {
  calls = await startAnyCalls()
  boss = calls.signIn('13800000001')
  // Only whoever has made an order, a report or a task may change it.
  calls.service.db.run(
    `update purchase_orders set create_man_id = ?, status = 1, check_status = 0 where type = 1 and project_id = ?`,
    boss.user.id,
    calls.place.project_id,
  )
  calls.service.db.run('update reports set user_id = ?', boss.user.id)
  calls.service.db.run('update tasks set user_id = ?', boss.user.id)
})
afterAll(() => calls.service.close())

const contract = () => idOf('form_records', `form_id = ${templateOf('供应合同').id}`)
/**
 * The lowest id that meets the condition, as text like every parameter. If no row meets it the
 * result is the text 'undefined', with which a call finds nothing, and the operation may then turn
 * up among the idle ones. Table and condition go into the statement as they are, so they have to
 * be valid SQL.
 */
const idOf = (table: string, condition: string) =>
  String(calls.service.db.get<{ id: number }>(`select id from ${table} where ${condition} order by id`)?.id)

/** A plain member of the project department. */
const memberId = () =>
  calls.service.db.get<{ user_id: number }>(
    `select user_id from project_members join application_members using (project_id, user_id)
     where project_id = ? and application_id = (select id from applications where title = '施工合同')
       and user_id in (select user_id from company_members where role = 0)`,
    calls.place.project_id,
  )?.user_id

/**
 * Values for editing one use of a ledger. The use, its ledger and the type of work are all found
 * from the same use, so the three ids belong together. The ledger's id goes under the name that
 * the operation expects: useOf('labour', 'use_work_id') gives it as use_work_id.
 */
function useOf(kind: string, ledgerParam: string): Values {
  const id = idOf('ledger_uses', `ledger_id in (select id from ledgers where kind = '${kind}')`)
  const ledger = `ledger_id = (select ledger_id from ledger_uses where id = ${id})`
  const use_log = JSON.stringify([{ work_type_id: idOf('ledger_types', ledger), work_day_num: 3 }])
  const ledger_id = idOf('ledgers', `id = (select ledger_id from ledger_uses where id = ${id})`)
  return { id, [ledgerParam]: ledger_id, use_time: '2026-05-01', use_log }
}

const names = Object.keys(handlers) as OperationName[]
/** A change of the drive says what it starts from when it gives another name. */
const startOf = (name: OperationName) =>
  name === 'edit_dish' ? 'value' : (operations[name] as Operation).from

/** What a call changes of what people have written, as texts; not what is written anew as it was. */
async function changesOf(name: OperationName, record: number, values: Values) {
  const { service, place, callOf, answerTo } = calls
  const params = new RealValues(place, record, values)
  let changes: string[] = []
  // Inserts are no change here, nor is what the call does to a row that it has inserted itself. If
  // a call inserts row 12 of a table, then alters it and row 7, only row 7 is listed. Messages,
  // their counts, sessions and last changes are left out as well. If the callback doesn't run, the
  // list stays empty and the call counts as one without changes.
  await answerTo(callOf(boss, params), name, () => {
    changes = service.db
      .all<{ deed: string; name: string; row: string }>(
        `select deed, name, row from writes w
         where deed <> 'insert' and name not in ('messages', 'message_counts', 'sessions', 'last_changes') and not exists
           (select 1 from writes where deed = 'insert' and name = w.name and row = w.row)`,
      )
      .map(({ deed, name, row }) => `${deed} ${name} ${row}`)
  })
  // Read after the call, because only the handler's own reading of the parameters can show whether
  // it wanted the record.
  return { changes, usesRecord: params.usesRecord }
}

/** Whether a second call with another name adds something beside the first. */
async function addsEachTime(name: OperationName, record: number) {
  const { service, place, callOf, answerTo } = calls
  const call = (title: string, look: () => unknown) =>
    answerTo(callOf(boss, new RealValues(place, record, { title, name: title })), name, look)
  // Messages, sessions and the log of operations accompany many calls, so a new row there doesn't
  // count as something added.
  const hasAdded = () =>
    service.db.get(
      `select 1 from writes where deed = 'insert' and name not in ('messages', 'sessions', 'operation_records')`,
    )
  let isAdded = false
  // The second call runs inside the callback of the first, while the first is not yet finished. If
  // 甲 adds nothing, 乙 isn't tried and the answer stays false.
  await call('甲', () => hasAdded() && call('乙', () => (isAdded = Boolean(hasAdded()))))
  return isAdded
}

/** What a page sends that was opened before others have changed something. */
const olderStarts = {
  state: [{ updatetime: '1' }],
  value: [{ before: '旧' }],
  // Its user has changed nothing in the set, nor the value that goes with it; or the value.
  set: [
    { added: '', removed: '', before: '新' },
    { added: '', removed: '', before: '旧' },
  ],
}

test('a save from an older state changes nothing', async () => {
  const undone: Partial<Record<OperationName, string[]>> = {}
  const idle: OperationName[] = []
  for (const name of names) {
    const from = startOf(name)
    // Operations without a start are left to the next test, and those marked 'nothing' have no
    // older state that could be sent.
    if (!from || from === 'nothing') continue
    const values = examples[name]?.() ?? {}
    let isTried = false
    for (const record of calls.records) {
      // The plain call comes first: only where it changes something does silence after an older
      // start prove that the start was compared.
      if (!(await changesOf(name, record, values)).changes.length) continue
      isTried = true
      for (const start of olderStarts[from]) {
        // The start is spread last, so it wins over a value of the same name in the example.
        const { changes } = await changesOf(name, record, { ...values, ...start })
        if (changes.length) undone[name] = changes
      }
    }
    // No record has made the operation change anything, so the test has said nothing about it and
    // must fail until an example does.
    if (!isTried) idle.push(name)
  }
  expect(undone, 'handlers that lack their line from core/changes.ts').toEqual({})
  expect(idle, 'want an example above').toEqual([])
})

test('whatever replaces something says what it starts from', async () => {
  const silent: OperationName[] = []
  for (const name of names) {
    // Any mark is enough here, 'nothing' included, as the test asks only whether an operation is
    // marked.
    if (startOf(name) || harmless.includes(name)) continue
    for (const record of calls.records) {
      const { changes, usesRecord } = await changesOf(name, record, examples[name]?.() ?? {})
      if (changes.length) silent.push(name)
      // One change is enough to name the operation, and an operation that doesn't use the record
      // would do the same with the next one.
      if (changes.length || !usesRecord) break
    }
  }
  expect(silent, 'to be marked as replacing, or named as harmless').toEqual([])
})

test('whatever adds something by each call says so', async () => {
  const silent: OperationName[] = []
  for (const name of names) {
    if (startOf(name)) continue
    // Ten records are tried at most, and the first that shows an addition by both calls ends the
    // search.
    for (const record of calls.records.slice(0, 10)) {
      if (!(await addsEachTime(name, record))) continue
      silent.push(name)
      break
    }
  }
  expect(silent, 'to be marked with `create`').toEqual([])
})
