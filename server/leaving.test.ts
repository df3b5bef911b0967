/*
 * Checks what becomes of approvals, purchase orders, tasks and choices of people when somebody
 * leaves a project department, the company or the service altogether. Each test gets a freshly
 * started service and reads the people's ids from `ids`, which beforeEach fills, so helpers such
 * as nodesOf work only inside a test. Approval tests build a process with template, hand in an
 * application with apply and then let the person go with leave or leaveProjects. What follows is
 * checked through the replies to those who remain and through the messages they got.
 */
import { afterEach, beforeEach, describe, expect, it, test } from 'vitest'
import { startTestRecords, type Who } from './testing/testRecords'

type Records = Awaited<ReturnType<typeof startTestRecords>>

/** 何俊杰 leaves; 周志强 runs the project department, 陈建华 the company. */
let service: Records
/**
 * Filled anew before each test; the cast covers the time until then.
 */
const ids = {} as Record<Who, number>

beforeEach(async () => {
  service = await startTestRecords()
  for (const who of ['boss', 'manager', 'worker', 'other'] as const) {
    ids[who] = Number((await service.as(who, 'getUserInfo')).data.id)
  }
  // Takes away the orders, rules, tasks and messages that the test records bring, so that what a
  // test finds comes from its own steps.
  service.db.exec(
    'delete from purchase_orders; delete from purchase_rules; delete from tasks; delete from messages',
  )
})
afterEach(() => service.close())

const list = (value: unknown) => JSON.stringify(value)

/**
 * Makes a call that has to succeed; if it doesn't, the failure shows the operation and the message
 * of the reply. The data is returned as never, which fits whatever type the caller expects.
 */
async function accepted(...[who, operation, params]: Parameters<Records['as']>) {
  const reply = await service.as(who, operation, params)
  expect(reply, `${operation}: ${reply.msg}`).toMatchObject({ code: 1 })
  return reply.data as never
}

/**
 * One step of an approval process. The tests use approver_type 0 with a single person, 1 for
 * people who are asked together and 2 for people who are asked in turn.
 */
interface Step {
  approver_type: 0 | 1 | 2
  people: Who[]
}

/**
 * Turns steps into the nodes that the rule calls take. Numbering starts at 1, and the people
 * become one text of ids: ids 7 and 9 give "7,9".
 */
const nodesOf = (steps: Step[]) =>
  steps.map(({ approver_type, people }, place) => ({
    ext_id: place + 1,
    name: `第${place + 1}步`,
    type: 0,
    approver_type,
    approver_user_ids: people.map((who) => ids[who]).join(),
  }))

const headquarters = { project_id: '', type: 1 }

/**
 * Both the template and the applications use this field, so the value that apply sends carries the
 * ext_id that the template knows.
 */
const people = { name: '经办人', type: 'member', ext_id: 1, content: [] }

/** A template with its process; what happens without an approver as given. */
async function template(steps: Step[], settings: Record<string, number | string> = {}): Promise<number> {
  const label_arr = list([people])
  const sent = { name: '报销', image: '/a.png', template_group_id: 0, template_id: '', label_arr }
  await accepted('boss', 'createTemplate', sent)
  // The id is read from the table, as the highest one is that of the template just made.
  const { id: template_id } = service.db.get<{ id: number }>('select max(id) as id from approval_templates')!
  const process = { template_id, template_rule_id: '', apply_type: 1, node_two_status: 0, apply_user_ids: '' }
  await accepted('boss', 'ruleNode', { ...process, project_id: '', rule_node_arr: list(nodesOf(steps)) })
  // Each setting goes in a call of its own, status first, and only after the process has been
  // saved.
  for (const [name, value] of Object.entries({ status: 1, ...settings })) {
    const operate_arr = list({ [name]: value })
    await accepted('boss', 'ruleOperation', { ...headquarters, template_id, operate_arr })
  }
  return template_id
}

/**
 * The worker is the applicant each time, so messages about applications name 马超群.
 */
const apply = (template_id: number, value: number[] = []): Promise<{ examine_id: number; id: number }> =>
  accepted('worker', 'examineAdd', {
    template_id,
    project_id: '',
    label_list: list([{ ...people, value }]),
    approver_user_list: '[]',
  })

const detail = async (who: Who, application: object) =>
  (await service.as(who, 'examineInfo', { ...application, from_type: 0 })).data

const told = (who: Who) =>
  service.db
    .all<{ text: string }>('select text from messages where user_id = ? order by id', ids[who])
    .map(({ text }) => text)

type Way = 'removed' | 'by himself' | 'with his account'

/**
 * The memberships are read before the first one ends. Only for 'removed' does the boss act; in the
 * other two ways the person leaves each project department himself.
 */
async function leaveProjects(how: Way) {
  const memberships = service.db.all<{ id: number; project_id: number }>(
    'select id, project_id from project_members where user_id = ?',
    ids.other,
  )
  for (const { id, project_id } of memberships) {
    if (how !== 'removed') await accepted('other', 'exitDepartment', { project_id })
    else await accepted('boss', 'removeProjectMember', { project_id, project_member_id: id })
  }
}

/**
 * Leaves the project departments first and the company second, which is why some tests expect
 * messages from both stages. 'with his account' does all that 'by himself' does and then cancels
 * the account as well.
 */
async function leave(how: Way) {
  await leaveProjects(how)
  if (how === 'removed') {
    const member = 'select id as member_id from company_members where user_id = ?'
    return accepted('boss', 'delCompanyMember', service.db.get(member, ids.other)!)
  }
  await accepted('other', 'exitCompnay')
  if (how === 'by himself') return
  // The mobile number is read while the account still exists, because the code is sent to it and
  // looked up by it.
  const { mobile } = service.db.get<{ mobile: string }>('select mobile from users where id = ?', ids.other)!
  await service.call('getCodes', { mobile, event: 'cancelUser' })
  const code = service.code(mobile, 'cancelUser')
  await accepted('other', 'userCancelUser', { password: 'sample', code })
}

describe.each<Way>(['removed', 'by himself', 'with his account'])('what waits for who leaves, %s', (how) => {
  // A cancelled account no longer shows its name; in the other two ways the name stays visible.
  const name = how === 'with his account' ? '已注销用户' : '何俊杰'

  it('goes on in approvals as their rules say', async () => {
    const alone = [{ approver_type: 0 as const, people: ['other' as const] }]
    // Six applications, each stuck in another way once he is gone. In the first four he is the
    // only approver: the rule lets the first pass, says nothing for the second, names the manager
    // for the third and names the leaver himself for the fourth. In the last two the manager
    // stands beside him, asked together or after him.
    const [passing, undecided, assigned, headless, together, inTurn] = [
      await apply(await template(alone, { approver_null_type: 1 })),
      await apply(await template(alone)),
      await apply(await template(alone, { approver_null_type: 2, assign_user_id: ids.manager })),
      await apply(await template(alone, { approver_null_type: 2, assign_user_id: ids.other })),
      await apply(await template([{ approver_type: 1, people: ['manager', 'other'] }])),
      await apply(await template([{ approver_type: 2, people: ['other', 'manager'] }])),
    ]
    // With the manager's consent given, only the leaver's is outstanding, so his going has to
    // complete this application.
    await accepted('manager', 'examineOperation', { ...together, status: 1 })
    await leave(how)

    for (const passed of [passing, together]) {
      expect(await detail('worker', passed)).toMatchObject({ status: 1 })
    }
    // The step that passed by itself still shows who was asked, marked as automatic consent, with
    // the note that there is no approver below it.
    expect((await detail('worker', passing)).examine_user_group[0]!.examine_user).toMatchObject([
      { username: name, is_auto_consent: 1, child: [{ username: '暂无审批人' }] },
    ])
    // Where nobody is named, or the one named has left too, the boss decides; otherwise it is the
    // manager.
    for (const [who, application] of [
      ['boss', undecided],
      ['manager', assigned],
      ['boss', headless],
      ['manager', inTurn],
    ] as const) {
      expect(await detail(who, application)).toMatchObject({ status: 0, examine_status: 0 })
      // Status 7 reminds the approver, status 1 agrees. That both are accepted shows that the
      // application really waits for the new person and isn't just displayed so.
      await accepted('worker', 'examineOperation', { ...application, status: 7 })
      await accepted(who, 'examineOperation', { ...application, status: 1 })
      expect(await detail('worker', application)).toMatchObject({ status: 1 })
    }
    // The message names 报销 four times, once for each template in which he was the only approver.
    // The two that also have the manager aren't in it.
    expect(told('boss')).toEqual(
      expect.arrayContaining([
        '何俊杰已离开企业，“报销”、“报销”、“报销”、“报销”的审批流程缺少审批人，请重新设置',
        '马超群提交的申请待您审批',
        '马超群提醒您尽快审批',
      ]),
    )
  })

  it('goes on in purchase orders, which never agree to themselves', async () => {
    await accepted('manager', 'getPurchaseRuleNode', {
      template_rule_id: '',
      rule_node_arr: list(nodesOf([{ approver_type: 0, people: ['other'] }])),
    })
    const item = list([{ title: '水泥', material_id: '', num: '2', unit: '吨', brand: '', item_remark: '' }])
    const blank = { type: 1, plan_time: '2027-02-01', remark: '', item, attachment: '', form_object: '' }
    const order = async () => {
      const { id } = await accepted('worker', 'savePurchaseForm', { ...blank, form_ids: '' })
      return Number(id)
    }
    // Three orders are needed: one of his own, one of the worker's that he has already acted on,
    // and a third that waits for his check. The first two are made before the rule is switched on
    // below.
    const wanted = await accepted('other', 'savePurchaseForm', { ...blank, form_ids: '' })
    const bought = await order()
    await accepted('other', 'savePurchaseStatus', { id: bought, status: 2 })
    const operate_arr = list({ status: 1, approver_null_type: 0, assign_user_id: '' })
    await accepted('manager', 'getPurchaseRuleOperation', { operate_arr })
    const id = await order()
    await accepted('worker', 'purchaseAddcheck', { id })
    await leave(how)

    // The manager finds a check of his own in the order, which proves that it has passed to him.
    // It still takes his consent; the order doesn't go through by the approver's leaving.
    const { user_check_id } = (await service.as('manager', 'getPurchaseFormInfo', { id })).data
    await accepted('manager', 'purchaseCheck', { user_check_id, status: 1 })
    expect((await service.as('worker', 'getPurchaseFormInfo', { id })).data).toMatchObject({
      status: 1,
      check_status: 2,
    })
    // The first message comes from leaving the project department, when he is still in the company
    // and remains the approver. The other two come from leaving the company, when the waiting
    // check moves on and the rule is left without an approver.
    expect(told('manager')).toEqual(
      expect.arrayContaining([
        '何俊杰已离开项目部，仍是采购订单的审批人，请确认是否更换',
        '何俊杰已离开企业，采购订单的审批已流转，待周志强审批',
        '何俊杰已离开企业，采购订单的审批流程缺少审批人，请重新设置',
      ]),
    )
    // The worker can carry on with the order that the leaver had acted on, and the manager with
    // the one that the leaver had made.
    await accepted('worker', 'savePurchaseStatus', { id: bought, status: 2 })
    const { id: left } = wanted
    expect((await service.as('worker', 'getPurchaseFormInfo', { id: left })).data.username).toBe(name)
    await accepted('manager', 'savePurchaseStatus', { id: left, status: 4 })
  })

  it('is followed up in tasks', async () => {
    const task = async (from: Who, to: Who) => {
      const { id } = await accepted(from, 'taskAdd', {
        task_title: '复测',
        principal_man_id: ids[to],
        send_man_ids: ids.other,
        attachment: '[]',
      })
      return Number(id)
    }
    // One task he gave to somebody else, and one he was given: the first needs a new owner, the
    // second a new person in charge.
    const [given, taken] = [await task('other', 'worker'), await task('worker', 'other')]
    await accepted('worker', 'saveStatus', { task_id: given, status: 1, complete_remark: '' })
    await leave(how)

    const { data } = await service.as('manager', 'taskInfo', { task_id: given })
    // The task now belongs to the manager, while the name shown is still that of the person who
    // gave it.
    expect(data).toMatchObject({ user_id: ids.manager, user: { username: name } })
    await accepted('manager', 'saveStatus', { task_id: given, status: 3 })
    expect(told('manager')).toContain('何俊杰已离开，他发起的任务由周志强跟进')
    expect(told('worker')).toContain('何俊杰已离开项目部，他负责的任务可在“我发起的”中撤回后重新发布')
    // Nobody is left to be urged. The worker can withdraw the task, but putting it back as it was
    // is refused, since the person in charge is gone.
    expect(await service.as('worker', 'addUrge', { task_id: taken })).toMatchObject({ code: 0 })
    await accepted('worker', 'saveStatus', { task_id: taken, status: 4 })
    expect(await service.as('worker', 'saveStatus', { task_id: taken, status: '' })).toMatchObject({
      msg: '负责人已离开企业，请重新发布任务',
    })
  })
})

// The application is made for the company, with an empty project_id, so losing the project
// memberships must not take the decision from him.
test('who has only left a project department still decides for the company', async () => {
  const application = await apply(await template([{ approver_type: 0, people: ['other'] }]))
  await leaveProjects('removed')
  await accepted('other', 'examineOperation', { ...application, status: 1 })
})

test('people who have left stand in no rule, and are not asked again', async () => {
  const template_id = await template([{ approver_type: 1, people: ['other', 'manager'] }], {
    approver_null_type: 2,
    assign_user_id: ids.other,
  })
  const application = await apply(template_id)
  // Here the first step is already agreed to by the leaver when he goes, so the second approver
  // may later want to send the application back to someone who is no longer there.
  const sentBack = await apply(
    await template(
      [
        { approver_type: 0, people: ['other'] },
        { approver_type: 0, people: ['manager'] },
      ],
      { approver_null_type: 2, assign_user_id: ids.boss },
    ),
  )
  await accepted('other', 'examineOperation', { ...sentBack, status: 1 })
  await leave('removed')

  const { data } = await service.as('boss', 'templateRuleInfo', { ...headquarters, template_id, source: 0 })
  // He was both an approver and the substitute; the rule drops him in both places and keeps the
  // manager.
  expect(data.assign_list).toEqual([])
  expect(data.rule_node_list[0]!.user_list).toMatchObject([{ username: '周志强' }])
  await accepted('manager', 'examineOperation', { ...application, status: 1 })

  const { up_examine_list } = (await service.as('manager', 'backUser', sentBack)).data
  // The boss, whom this template names as substitute, stands in for the leaver as the one to send
  // back to.
  expect(up_examine_list).toMatchObject([{ username: '陈建华' }])
  await accepted('manager', 'examineOperation', {
    ...sentBack,
    status: 5,
    back_examine_id: up_examine_list[0]!.id,
  })
  expect(await detail('boss', sentBack)).toMatchObject({ examine_status: 0 })
})

// The applicant sends two ids in the same field. Only the former member may be named afterwards,
// so a foreign id can't be used to find out a name.
test('an application goes on naming who has left, but no stranger whose id was sent with it', async () => {
  const stranger = service.db.get<{ id: number }>(`select id from users where username = '罗小军'`)!.id
  const template_id = await template([{ approver_type: 0, people: ['manager'] }], { is_countersign_auth: 1 })
  const application = await apply(template_id, [ids.other, stranger])
  await leave('removed')
  expect((await detail('manager', application)).label_list).toMatchObject([{ names: ['何俊杰'] }])

  const { data } = await service.as('boss', 'templateRuleInfo', { ...headquarters, template_id, source: 1 })
  const choose = (user: number) =>
    service.as('worker', 'examineAdd', {
      template_id,
      project_id: '',
      label_list: '[]',
      approver_user_list: list([{ id: data.rule_node_list[0]!.id, user_list: [user] }]),
    })
  // The same distinction in the refusals: the former member is named, the stranger gets a text
  // without a name.
  expect(await choose(ids.other)).toMatchObject({ msg: '何俊杰已不在企业中，请重新选择' })
  expect(await choose(stranger)).toMatchObject({ msg: '所选人员已不在企业中，请重新选择' })
})

test('of several who were chosen together, who has left meanwhile is named as missing', async () => {
  await leave('removed')
  const user_ids = [ids.worker, ids.other].join()
  // Two ids go with two entries in types, one for each person.
  const space = { type: 0, name: '投标', user_ids, types: 'edit_dish_id,edit_dish_id' } as const
  // The call succeeds for those who are still there, and the message tells who was left out.
  const missing = { code: 1, msg: expect.stringContaining('何俊杰已离开，未包含在内') }
  const made = await service.as('boss', 'add_dish', space as never)
  expect(made).toMatchObject(missing)
  const inside = { type: 1, name: '报价', parent_id: made.data.id } as const
  const { data: folder } = await service.as('boss', 'add_dish', inside as never)
  const staff = { dish_id: folder.id, user_ids, types: 'edit_dish_id,edit_dish_id' }
  expect(await service.as('boss', 'add_dish_staff', staff)).toMatchObject(missing)
  const group_id = service.db.get<{ id: number }>('select id from project_groups')!.id
  expect(await service.as('manager', 'addGroupMember', { group_id, user_ids })).toMatchObject(missing)
  // With the leaver as the only one chosen nobody remains to be added, so this is a refusal
  // instead of a partial success.
  expect(await service.as('manager', 'addGroupMember', { group_id, user_ids: `${ids.other}` })).toMatchObject(
    {
      msg: '何俊杰已不在企业中，请重新选择',
    },
  )
})

test('who has left the company finds nothing of it among his own applications', async () => {
  const template_id = await template([{ approver_type: 0, people: ['manager'] }])
  const sent = { template_id, project_id: '', label_list: '[]', approver_user_list: '[]' }
  await accepted('other', 'examineAdd', sent)
  const own = async () =>
    (await service.as('other', 'getExamineList', { company_id: 0, project_id: 0, is_my_examine: 1 })).data
      .total
  // Without this check, the 0 after leaving would also hold if the list had been empty from the
  // start.
  expect(await own()).toBeGreaterThan(0)
  await leave('removed')
  expect(await own()).toBe(0)
})
