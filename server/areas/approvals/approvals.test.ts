import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { applyRefusals, refusalToApply } from '../../../src/service/applyRefusals'
import { shownNumber } from '../../../src/service/arithmetic'
import { operations } from '../../../src/service/operations'
import type { CallAs } from '../../testing/operationCalls'
import { startTestRecords, type Who } from '../../testing/testRecords'
import { kindNamed } from '../messages/kinds'
import type { ListedApplication } from './applications/list'
import { sheetOf } from './applications/sheet'

let service: Awaited<ReturnType<typeof startTestRecords>>
let as: CallAs<Who>
let ids: Record<Who, number>
let template_id: number

const HEADQUARTERS = { project_id: '', type: 1 }
const ALL_PROJECTS = { project_id: 0, type: 2 }

beforeAll(async () => {
  service = await startTestRecords()
  as = service.as
  const people: [Who, string][] = [
    ['boss', '陈建华'],
    ['manager', '周志强'],
    ['neighbour', '吴海涛'],
    ['worker', '马超群'],
    ['other', '何俊杰'],
  ]
  ids = Object.fromEntries(
    people.map(([who, name]) => [
      who,
      service.db.get<{ id: number }>('select id from users where username = ?', name)!.id,
    ]),
  ) as typeof ids
})
afterAll(() => service.close())

beforeEach(async () => {
  service.db.exec(
    'delete from approval_templates; delete from approval_groups; delete from approval_applications',
  )
  template_id = await addTemplate('报销')
})

const list = (value: unknown) => JSON.stringify(value)
const money = { name: '金额', type: 'money', ext_id: 1, content: [{ hint: '', is_required: 1, is_print: 0 }] }

async function addTemplate(name: string, group = 0): Promise<number> {
  const sent = { name, image: '/a.png', template_group_id: group, template_id: '', label_arr: list([money]) }
  expect(await as('boss', 'createTemplate', sent)).toMatchObject({ code: 1 })
  return service.db.get<{ id: number }>('select max(id) as id from approval_templates')!.id
}

const groups = async (params = {}) =>
  (await as('boss', 'getGroupList', { ...HEADQUARTERS, from: 0, ...params })).data.data

const rule = async (place: Record<string, string | number>, template = template_id) =>
  (await as('boss', 'templateRuleInfo', { source: 0, template_id: template, ...place })).data

type Node = [approver_type: number, ...people: Who[]]

/** Sets the process of an origin and switches it on. */
async function setRule(place: Record<string, string | number>, nodes: Node[], settings = {}) {
  const { id } = await rule(place)
  const rule_node_arr = nodes.map(([approver_type, ...people], place) => ({
    id: 7,
    ext_id: place + 1,
    type: 0,
    name: `节点${place + 1}`,
    approver_type,
    from_type: 1,
    approver_user_ids: people.map((who) => ids[who]).join(),
  }))
  const { project_id = '' } = place
  const process = { project_id, template_id, template_rule_id: id, apply_type: 1, node_two_status: 0 }
  const saved = await as('boss', 'ruleNode', {
    ...process,
    apply_user_ids: '',
    rule_node_arr: list(rule_node_arr),
  })
  expect(saved).toMatchObject({ code: 1 })
  for (const [name, value] of Object.entries({ status: 1, ...settings })) {
    await as('boss', 'ruleOperation', { ...place, template_id, operate_arr: list({ [name]: value }) })
  }
}

type Ids = { examine_id: number; id: number }

async function apply(who: Who, project_id: number | string = '', chosen: unknown[] = []) {
  return as(who, 'examineAdd', {
    template_id,
    project_id,
    label_list: list([{ ...money, value: '12000' }]),
    approver_user_list: list(chosen),
  })
}

/** Gives the template these controls. */
const publish = (controls: unknown[]) =>
  as('boss', 'createTemplate', {
    ...{ name: '付款', image: '/a.png', template_group_id: 0, template_id },
    label_arr: list(controls),
  })

const send = (controls: unknown[]) =>
  as('worker', 'examineAdd', {
    ...{ template_id, project_id: '', approver_user_list: '[]' },
    label_list: list(controls),
  })

const act = (who: Who, { examine_id, id }: Ids, status: number, more = {}) =>
  as(who, 'examineOperation', { examine_id, id, status, ...more })

const detail = async (who: Who, { examine_id, id }: Ids) =>
  (await as(who, 'examineInfo', { examine_id, id, from_type: 0 })).data

const approversOf = async (application: Ids) =>
  (await detail('boss', application)).examine_user_group.map(({ examine_user }) =>
    examine_user.map(({ username }) => username).join(),
  )

const rows = async (who: Who, params: Record<string, string | number>) =>
  (await as(who, 'getExamineList', { project_id: '', ...params })).data.data

test('templates keep to their groups and their order, and outlive a group among the others', async () => {
  await as('boss', 'getGroupAdd', { name: '财务' })
  await as('boss', 'getGroupAdd', { name: '行政' })
  const [finance, office] = await groups()
  const first = await addTemplate('甲', Number(finance!.id))
  const second = await addTemplate('乙', Number(finance!.id))
  const shown = async () =>
    (await groups()).map(({ name, template }) => `${name}:${template.map((each) => each.name).join()}`)

  await as('boss', 'getGroupSort', { type: 2, this_id: second, below_id: first })
  await as('boss', 'getGroupSort', { type: 1, this_id: office!.id, below_id: finance!.id })
  // Two administrators who move it to the same place move it once.
  for (let times = 0; times < 2; times++) {
    await as('boss', 'getGroupSort', { type: 1, this_id: office!.id, below_id: finance!.id, place: 0 })
  }
  expect(await shown()).toEqual(['行政:', '财务:乙,甲', '其他:报销'])
  await as('boss', 'getGroupSort', { type: 2, this_id: second, below_id: '' })
  await as('boss', 'getGroupDel', { id: finance!.id })
  expect(await shown()).toEqual(['行政:', '其他:报销,甲,乙'])
  expect(await as('boss', 'getGroupAdd', { name: '其他' })).toMatchObject({ code: 0, msg: '已有同名分组' })
  expect(await as('manager', 'getGroupAdd', { name: '私设' })).toMatchObject({ code: 0 })
})

test('a template that is corrected after a lost answer stays one', async () => {
  const sent = { image: '/a.png', template_group_id: 0, template_id: '', label_arr: list([money]) }
  const publish = (name: string) => as('boss', 'createTemplate', { ...sent, name, request_id: 'template' })
  const { data } = await publish('借款')
  expect(await publish('借款单')).toMatchObject({ code: 1, data })
  expect((await as('boss', 'templateInfo', { template_id: data.id })).data.name).toBe('借款单')
})

test('a published template replaces its controls whole, and brings no mode of the designer', async () => {
  const sent = { name: '借款', image: '/b.png', template_group_id: 0, template_id, id: 1, type: 'edit' }
  const text = { name: '说明', type: 'text', ext_id: 4, id: 99, content: [] }
  expect(await as('boss', 'createTemplate', { ...sent, label_arr: list([text]) })).toMatchObject({ code: 1 })
  const { data } = await as('worker', 'templateInfo', { template_id })
  expect(data).toMatchObject({ id: template_id, name: '借款', template_group_name: '其他' })
  expect(data).not.toHaveProperty('type')
  expect(data.label_list).toEqual([
    { name: '说明', type: 'text', ext_id: 4, content: [{ hint: '', is_required: 0, is_print: 0 }] },
  ])
  const broken = list([{ name: '说明', type: 'script' }])
  expect(await as('boss', 'createTemplate', { ...sent, label_arr: broken })).toMatchObject({ code: 0 })
})

test('each origin has a rule of its own, and a department adds its part to the company’s', async () => {
  const department = { project_id: service.project_id, type: 2 }
  await setRule(HEADQUARTERS, [[0, 'boss']])
  await setRule(ALL_PROJECTS, [[0, 'neighbour']])
  await setRule(department, [[0, 'manager']])
  const people = async (place: Record<string, string | number>, source = 0) => {
    const sent = { source, template_id, ...place }
    const { data } = await as('boss', 'templateRuleInfo', sent)
    return data.rule_node_list.map(
      (node) => `${node.from_type}:${node.user_list?.map(({ username }) => username).join()}`,
    )
  }
  expect(await people(HEADQUARTERS)).toEqual(['0:陈建华'])
  expect(await people(ALL_PROJECTS)).toEqual(['0:吴海涛'])
  expect(await people(department)).toEqual(['1:周志强'])
  expect(await people(department, 1)).toEqual(['1:周志强', '0:吴海涛'])
  const nodeIds = [HEADQUARTERS, ALL_PROJECTS, department].map(
    async (place) => (await rule(place)).rule_node_list[0]!.id,
  )
  expect(new Set(await Promise.all(nodeIds)).size).toBe(3)

  // The form on the company's side shows the process of the headquarters.
  const shown = (await rule(HEADQUARTERS)).rule_node_list[0]!.id
  const { data } = await apply('worker', service.project_id, [{ id: shown, user_list: [ids.worker] }])
  const { examine_user_group } = await detail('worker', data)
  expect(examine_user_group.map(({ examine_user }) => examine_user[0]!.username)).toEqual([
    '周志强',
    '吴海涛',
  ])
  expect(await act('worker', data, 1)).toMatchObject({ code: 0 })
})

test('what all must agree to passes from list to list, and tells the same everywhere', async () => {
  await setRule(HEADQUARTERS, [
    [1, 'manager', 'neighbour'],
    [0, 'boss'],
  ])
  const { data: ids } = await apply('worker')
  const counts = async (who: Who) =>
    (await as(who, 'getExamineCount', { project_id: '' })).data.examine_count1
  const waits = async (who: Who) => (await rows(who, { type: 0 })).length
  expect([await counts('manager'), await waits('manager'), await waits('boss')]).toEqual([1, 1, 0])

  expect(await act('manager', ids, 1, { remark: '同意' })).toMatchObject({ code: 1 })
  expect(await detail('manager', ids)).toMatchObject({ status: 0, examine_status: 1 })
  expect(await detail('neighbour', ids)).toMatchObject({
    examine_status: 0,
    pending_count: 1,
    label_list: [{ the_money: '壹万贰仟元整' }],
    examine_user_group: [{ yes_count: 1, count: 2, is_show: 1 }, { is_show: 0 }],
  })
  expect([await counts('manager'), (await rows('manager', { type: 1 })).length]).toEqual([0, 1])
  await act('neighbour', ids, 1)
  expect([await waits('neighbour'), await waits('boss')]).toEqual([0, 1])
  expect(await act('boss', { examine_id: ids.id, id: ids.examine_id }, 1)).toMatchObject({ code: 0 })
  await act('boss', ids, 1)
  expect(await rows('worker', { type: 3 })).toMatchObject([{ status: 1, is_read: 0, ...ids }])
  expect(await act('worker', ids, 6)).toMatchObject({ code: 0, msg: '该申请已结束，无法撤销' })
})

test('the approver pages through what waits where he is, and that is where his call says, else the recorded place', async () => {
  const { project_id, other_project } = service
  await setRule(ALL_PROJECTS, [[1, 'boss']])
  const { data: here } = await apply('manager', project_id)
  await apply('neighbour', other_project)
  const count = async (place: { project_id?: number }) => {
    const { data } = await service.call(
      'examineInfo',
      { ...here, from_type: 0, ...place },
      service.tokenOf('boss'),
    )
    return data.pending_count
  }
  for (const [recorded, expected] of [
    [other_project, [1, 2, 2]],
    [project_id, [1, 2, 1]],
  ] as const) {
    await as('boss', 'getHomeRecordId', { project_id: recorded })
    const counts = [await count({ project_id }), await count({ project_id: 0 }), await count({})]
    expect(counts).toEqual(expected)
  }
})

test.each([
  ['one decides for all', 0, [0, 1]],
  ['all decide', 1, [1, 1]],
])('two who agree in the same moment where %s', async (_, approver_type, codes) => {
  await setRule(HEADQUARTERS, [[approver_type, 'manager', 'neighbour']])
  const { data } = await apply('worker')
  const answers = await Promise.all([act('manager', data, 1), act('neighbour', data, 1)])
  expect(answers.map(({ code }) => code).sort()).toEqual(codes)
  expect(await detail('worker', data)).toMatchObject({ status: 1 })
})

test('the applicant changes the process only as far as the rule allows', async () => {
  await setRule(HEADQUARTERS, [[0, 'boss']])
  const firstNode = async () => (await rule(HEADQUARTERS)).rule_node_list[0]!.id
  const id = await firstNode()
  const approverWith = async (...user_list: number[]) => {
    const { data, msg } = await apply('worker', '', [{ id, user_list }])
    return data ? (await detail('worker', data)).examine_user_group[0]!.examine_user[0]!.username : msg
  }
  expect(await approverWith(ids.worker)).toBe('陈建华')
  await setRule(HEADQUARTERS, [[0, 'boss']], { is_countersign_auth: 1 })
  const open = await firstNode()
  const { data } = await apply('worker', '', [{ id: open, user_list: [ids.manager] }])
  expect(await detail('manager', data)).toMatchObject({ examine_status: 0 })
  for (const chosen of [
    { id: open, user_list: [] },
    { id: open, user_list: [999_999_999] },
    { id: 999_999_999, user_list: [ids.manager] },
  ]) {
    expect(await apply('worker', '', [chosen])).toMatchObject({ code: 0 })
  }
})

test('the form knows beforehand whom the service would refuse in the end', async () => {
  const department = { project_id: service.project_id, type: 2 }
  const answers = async (who: Who, place: Record<string, string | number>) => {
    const template = await as(who, 'templateInfo', { template_id })
    const rule = await as(who, 'templateRuleInfo', { source: 1, template_id, ...place })
    const { code, msg } = await apply(who, place.project_id)
    const refusal = code === 1 ? '' : msg
    expect(refusalToApply(template.data, rule.data, ids[who])).toBe(refusal)
    return refusal
  }
  const both = async () => [await answers('worker', HEADQUARTERS), await answers('worker', department)]
  const { ruleOff, notForHim, stopped } = applyRefusals

  expect(await both()).toEqual([ruleOff, ruleOff])
  await setRule(HEADQUARTERS, [[0, 'boss']])
  expect(await both()).toEqual(['', ruleOff])
  // On, and yet nobody decides.
  await setRule(department, [])
  expect(await both()).toEqual(['', ruleOff])
  await setRule(ALL_PROJECTS, [[0, 'boss']])
  expect(await both()).toEqual(['', ''])
  service.db.run('update approval_rules set apply_type = 2, applicants = ?', list([ids.other]))
  expect(await both()).toEqual([notForHim, notForHim])
  expect(await answers('other', HEADQUARTERS)).toBe('')
  await as('boss', 'templateOperation', { template_id, type: 'status', status: 0 })
  expect(await both()).toEqual([stopped, stopped])
})

test('a department that lets its applicants choose approvers leaves the company’s in place', async () => {
  const department = { project_id: service.project_id, type: 2 }
  await setRule(ALL_PROJECTS, [[0, 'boss']])
  await setRule(department, [[0, 'manager']], { is_countersign_auth: 1 })
  const { data: shown } = await as('worker', 'templateRuleInfo', { source: 1, template_id, ...department })
  const chosen = shown.rule_node_list.map(({ id }) => ({ id, user_list: [ids.neighbour] }))
  const { data } = await apply('worker', service.project_id, chosen)
  expect(await approversOf(data)).toEqual(['吴海涛', '陈建华'])
})

test.each<[what: string, add: Who[], remove: Who[], approvers: string]>([
  ['chosen nobody', [], [], '周志强,吴海涛'],
  ['added somebody', ['other'], [], '周志强,吴海涛,何俊杰'],
  ['taken out somebody who stays', [], ['neighbour'], '周志强'],
  ['taken out somebody who goes', ['other'], ['boss'], '周志强,吴海涛,何俊杰'],
])('an applicant who has %s on an open form gets the approvers of the present rule', async (...row) => {
  const [, add, remove, approvers] = row
  await setRule(HEADQUARTERS, [[0, 'boss', 'neighbour']], { is_countersign_auth: 1 })
  const { data } = await as('worker', 'templateRuleInfo', { source: 1, template_id, ...HEADQUARTERS })
  const [node] = data.rule_node_list
  const seen = node!.user_list!.map(({ id }) => Number(id))
  const user_list = [
    ...seen.filter((id) => !remove.some((who) => ids[who] === id)),
    ...add.map((who) => ids[who]),
  ]

  const { id, rule_node_list } = await rule(HEADQUARTERS)
  const changed = rule_node_list.map((each) => ({
    ...each,
    approver_user_ids: [ids.manager, ids.neighbour].join(),
  }))
  const process = { project_id: '', template_id, template_rule_id: id, apply_type: 1, node_two_status: 0 }
  await as('boss', 'ruleNode', { ...process, apply_user_ids: '', rule_node_arr: list(changed) })
  expect(await approversOf((await apply('worker', '', [{ ...node, user_list }])).data)).toEqual([approvers])
})

const text = { name: '说明', type: 'text', ext_id: 2, content: [{}] }
const detailRow = { childs: [{ ...text, value: '甲' }] }
const details = { name: '明细', type: 'detail', ext_id: 3, content: [{ childs: [text] }] }

test.each<[what: string, before: unknown[], filled: unknown[], now: unknown[]]>([
  [
    'a sum for another one with its number',
    [money],
    [{ ...money, value: '5' }],
    [{ ...money, name: '质保金' }],
  ],
  ['filled rows of a detail that is gone', [details], [{ ...details, content: [detailRow] }], [text]],
  ['nothing for what is required by now', [text], [text], [{ ...text, content: [{ is_required: 1 }] }]],
])('a form that was opened before its template changed doesn’t store %s', async (_, before, filled, now) => {
  await setRule(HEADQUARTERS, [[0, 'boss']])
  await publish(before)
  expect(await send(filled)).toMatchObject({ code: 1 })
  await publish(now)
  expect(await send(filled)).toMatchObject({ code: 0, msg: '模板已变化，请核对表单后重新提交' })
})

test('rows of a detail don’t multiply the texts of a template without end', async () => {
  await setRule(HEADQUARTERS, [[0, 'boss']])
  const explained = { ...text, content: [{ hint: '甲'.repeat(1000) }] }
  await publish([{ ...details, content: [{ childs: [explained] }] }])
  const rows = (count: number) => [{ ...details, content: Array(count).fill({}) }]
  expect(await send(rows(100))).toMatchObject({ code: 1 })
  expect(await send(rows(300))).toMatchObject({ code: 0, msg: '内容过多，请分开填写' })
})

test('an application goes on naming the department that it was for', async () => {
  await setRule(HEADQUARTERS, [[0, 'boss']])
  const department = { name: '归属部门', type: 'section', ext_id: 1, content: [] }
  await publish([department])
  const { data: added } = await as('boss', 'addDepartment', { name: '安全部', department_id: '' })
  const { data } = await send([{ ...department, value: [added.id] }])
  expect(await as('boss', 'delDepartment', { department_id: added.id })).toMatchObject({ code: 1 })
  expect((await detail('worker', data)).label_list).toMatchObject([{ value: [added.id], names: ['安全部'] }])
})

test('a node keeps its id while its process is saved, and looking at a rule stores nothing', async () => {
  await setRule(HEADQUARTERS, [
    [0, 'boss'],
    [0, 'manager'],
  ])
  const { id, rule_node_list } = await rule(HEADQUARTERS)
  const rule_node_arr = rule_node_list.toReversed().map((node) => ({
    ...node,
    approver_user_ids: node.user_list!.map((member) => member.id).join(),
  }))
  const process = { project_id: '', template_id, template_rule_id: id, apply_type: 1, node_two_status: 0 }
  await as('boss', 'ruleNode', { ...process, apply_user_ids: '', rule_node_arr: list(rule_node_arr) })
  const nodeIds = (await rule(HEADQUARTERS)).rule_node_list.map((node) => node.id)
  expect(nodeIds).toEqual(rule_node_list.map((node) => node.id).toReversed())

  const department = { project_id: service.project_id, type: 2 }
  expect(await rule(department)).toMatchObject({ id: '', status: 0 })
  await setRule(ALL_PROJECTS, [[0, 'boss']])
  expect(await rule(department)).toMatchObject({ id: '', status: 1 })
})

test('who was asked can still read what others have decided, and is told so', async () => {
  await setRule(HEADQUARTERS, [[0, 'manager', 'neighbour']])
  const { data } = await apply('worker')
  await act('manager', data, 1)
  expect(await act('neighbour', data, 1)).toMatchObject({ msg: '该审批已被处理或已流转，请刷新后查看' })
  expect(await detail('neighbour', data)).toMatchObject({ status: 1, examine_status: 1 })
  expect(await detail('other', data)).toBeUndefined()
})

const note = async (who: Who, { examine_id }: Ids, remark: string) =>
  expect(await as(who, 'remarkAdd', { examine_id, remark, file: '' })).toMatchObject({ code: 1 })

const forgetMessages = () => service.db.exec('delete from messages; delete from message_counts')

const unread = () =>
  service.db
    .all<{ user_id: number; text: string }>(
      'select user_id, text from messages where not is_read order by user_id, id',
    )
    .map(({ user_id, text }) => [user_id, text])

test('a remark reaches all others whom the application has reached, and whoever isn’t asked any more owes nothing', async () => {
  forgetMessages()
  await setRule(HEADQUARTERS, [
    [0, 'manager', 'neighbour'],
    [0, 'boss'],
  ])
  const { data } = await apply('worker')
  await note('manager', data, '缺发票')
  expect(unread()).toEqual([
    [ids.manager, '马超群提交的申请待您审批'],
    [ids.neighbour, '马超群提交的申请待您审批'],
    [ids.neighbour, '马超群的申请有新备注'],
    [ids.worker, '马超群的申请有新备注'],
  ])
  await act('manager', data, 1)
  expect(unread()).toEqual([
    [ids.boss, '马超群提交的申请待您审批'],
    [ids.neighbour, '马超群的申请有新备注'],
    [ids.worker, '马超群的申请有新备注'],
  ])
})

test('whoever runs the place and has asked something hears the answer, as long as he may open the application', async () => {
  await setRule(ALL_PROJECTS, [[0, 'boss']])
  const { data } = await apply('worker', service.project_id)
  await note('manager', data, '缺发票')
  forgetMessages()
  await note('worker', data, '已补')
  const news = '马超群的申请有新备注'
  expect(unread()).toEqual([
    [ids.boss, news],
    [ids.manager, news],
  ])

  forgetMessages()
  const setRole = (role: number) =>
    service.db.run(
      'update project_members set role = ? where project_id = ? and user_id = ?',
      role,
      service.project_id,
      ids.manager,
    )
  setRole(0)
  await note('worker', data, '原件在办公室')
  setRole(1)
  expect(unread()).toEqual([[ids.boss, news]])
})

test('remarks come with the latest first, and those read are new no more, while their reader is still asked to decide', async () => {
  await setRule(HEADQUARTERS, [[0, 'manager']])
  const [{ data }, { data: another }] = [await apply('worker'), await apply('worker')]
  forgetMessages()
  await act('worker', data, 7)
  await note('worker', data, '已补')
  await note('worker', data, '原件在办公室')
  await note('worker', another, '已补')
  const { data: remarks } = (await as('manager', 'remarkList', { examine_id: data.examine_id })).data
  expect(remarks.map(({ remark }) => remark)).toEqual(['原件在办公室', '已补'])
  expect(unread()).toEqual([
    [ids.manager, '马超群提醒您尽快审批'],
    [ids.manager, '马超群的申请有新备注'],
  ])
})

test('each urging reaches everybody for whom an application waits', async () => {
  await setRule(HEADQUARTERS, [[1, 'manager', 'neighbour']])
  const { data } = await apply('worker')
  for (let times = 0; times < 2; times++) expect(await act('worker', data, 7)).toMatchObject({ code: 1 })
  const urged = `select user_id, count(*) as times from messages
    where record_id = ? and text like '%提醒您尽快审批' group by user_id order by user_id`
  expect(service.db.all(urged, data.id)).toEqual([
    { user_id: ids.manager, times: 2 },
    { user_id: ids.neighbour, times: 2 },
  ])
})

test('news of an own application leads to what the applicant can do with it, also where he has decided on it', async () => {
  await setRule(HEADQUARTERS, [
    [0, 'worker'],
    [0, 'manager'],
  ])
  const { data } = await apply('worker')
  const opensFrom = async () => {
    const source = { type: kindNamed('审批').id, source: 2, source_id: service.company_id } as const
    const [latest] = (await as('worker', 'getTypeList', { ...source, page: 1, pagesize: 1 })).data.data
    return latest!.examine_type
  }
  expect(await opensFrom()).toBe(0)
  await act('worker', data, 1)
  await act('manager', data, 2)
  expect(await opensFrom()).toBe(3)
})

test('the service computes and looks up what an applicant could only claim', async () => {
  const control = (ext_id: number, type: string, settings = {}) => ({
    ...money,
    ext_id,
    type,
    name: type,
    content: [settings],
  })
  const controls = [
    control(1, 'money'),
    control(2, 'formula', { formula: 'id_1,*,2' }),
    control(3, 'apply'),
    control(4, 'select'),
  ]
  const sent = { name: '结算', image: '/a.png', template_group_id: 0, template_id, label_arr: list(controls) }
  await as('boss', 'createTemplate', sent)
  await setRule(HEADQUARTERS, [[0, 'boss']])
  const applyWith = (...values: unknown[]) =>
    as('worker', 'examineAdd', {
      template_id,
      project_id: '',
      label_list: list(values.map((value, place) => ({ ...controls[place], value }))),
      approver_user_list: '[]',
    })
  const { data: first } = await applyWith('10.5', 999, [], [null])
  const { label_list } = await detail('worker', first)
  expect(label_list.map(({ value }) => value)).toEqual(['10.5', 21, [], undefined])

  const { data: second } = await applyWith('1', 0, [{ id: first.id, name: '假的', createtime: '' }])
  expect((await detail('worker', second)).label_list[2]!.value).toMatchObject([{ name: '马超群的结算' }])
  expect(await applyWith('1', 0, [{ id: 999_999, name: '假的' }])).toMatchObject({ code: 0 })
  controls.push(control(9, 'text'))
  expect(await applyWith('1', 0, [], [], '多出的')).toMatchObject({
    code: 0,
    msg: expect.stringContaining('模板已变化'),
  })
})

test('a decision passes on within the company alone, and what the next one says can be read', async () => {
  await setRule(HEADQUARTERS, [[0, 'manager']])
  const { data } = await apply('worker')
  const stranger = service.db.get<{ id: number }>(`select id from users where username = '罗小军'`)!.id
  for (const user_id of [stranger, 999_999_999]) {
    for (const chosen of [user_id, `${ids.neighbour},${user_id}`]) {
      expect(await act('manager', data, 3, { user_id: chosen })).toMatchObject({
        code: 0,
        msg: '所选人员已不在企业中，请重新选择',
      })
    }
  }
  await act('manager', data, 3, { user_id: ids.neighbour })
  await act('neighbour', data, 2, { remark: '金额不符' })
  const [node] = (await detail('worker', data)).examine_user_group
  expect(node!.examine_user[0]!.child).toMatchObject([{ username: '吴海涛', status: 2, remark: '金额不符' }])
})

test('an opinion is asked for where the rule demands it, and people who have left are replaced', async () => {
  await setRule(HEADQUARTERS, [[0, 'other']], {
    is_opinion: 1,
    approver_null_type: 2,
    assign_user_id: String(ids.manager),
  })
  const first = await apply('worker')
  expect(await act('other', first.data, 1)).toMatchObject({ code: 0, msg: '请填写审批意见' })
  expect(await act('other', first.data, 1, { file: '/a.png' })).toMatchObject({ code: 1 })

  service.db.run('delete from company_members where user_id = ?', ids.other)
  expect(await as('other', 'examineInfo', { ...first.data, from_type: 0 })).toMatchObject({ code: 403 })
  const { data } = await apply('worker')
  expect(await detail('manager', data)).toMatchObject({ examine_status: 0 })
})

test('records are for those who run the company, by day, as rows and as a spreadsheet', async () => {
  await setRule(HEADQUARTERS, [[0, 'boss']])
  const { data } = await apply('worker')
  const sentOn = (day: string) =>
    service.db.run('update approval_applications set created_at = unixepoch(?) where id = ?', day, data.id)
  const found = async (starttime: string, endtime: string) =>
    (await rows('boss', { is_examine_log: 1, template_id, time_type: 1, starttime, endtime })).length
  sentOn('2024-02-28 16:00') // 29 February in China
  expect([
    await found('2024-2-29', '2024-03-05'),
    await found('2024-2-31', '2024-03-05'),
    await found('2024-03-01', ''),
    await found('', '2024-02-28'),
  ]).toEqual([1, 1, 0, 0])
  expect(await as('worker', 'getExamineList', { is_examine_log: 1, template_id })).toMatchObject({ code: 0 })
  const origin = async () => [
    (await rows('boss', { is_examine_log: 1, template_id }))[0]!.project_name,
    (await detail('boss', data)).project_name,
  ]
  expect(await origin()).toEqual(['', ''])
  service.db.run('update approval_applications set project_id = 999999 where id = ?', data.id)
  expect(await origin()).toEqual(['已解散的项目部', '已解散的项目部'])
  service.db.run(
    "insert into projects (id, company_id, project_name) values (999999, ?, '城东小学项目部')",
    service.company_id,
  )
  service.db.run('delete from projects where id = 999999')
  expect(await origin()).toEqual(['城东小学项目部（已解散）', '城东小学项目部（已解散）'])

  const download = async (who: Who) => {
    const query = new URLSearchParams({
      token: service.tokenOf(who)!,
      template_id: String(template_id),
      is_examine_log: '1',
    })
    return service.app.inject({ url: `${operations.downloadExamineList.path}?${query}&is_export=1` })
  }
  const file = await download('boss')
  expect(file.headers['content-type']).toContain('spreadsheetml')
  expect(file.rawPayload.subarray(0, 2).toString()).toBe('PK')
  expect((await download('worker')).json()).toMatchObject({ code: 0 })
})

test.each([
  ['-8000', -8000, -16000],
  ['0.15', 0.15, 0.3],
  ['1000.10', 1000.1, 2000.2],
  ['12345678901234567890', '12345678901234567890', 24691357802469136000],
  ['', '', ''],
])(
  'the sum %j reads the same in the list, the application and the spreadsheet',
  async (typed, cell, doubled) => {
    const formula = { name: '两倍', type: 'formula', ext_id: 2, content: [{ formula: 'id_1,*,2' }] }
    const sent = { name: '付款', image: '/a.png', template_group_id: 0, template_id }
    await as('boss', 'createTemplate', { ...sent, label_arr: list([{ ...money, content: [] }, formula]) })
    await setRule(HEADQUARTERS, [[0, 'boss']])
    const { data } = await as('worker', 'examineAdd', {
      template_id,
      project_id: '',
      label_list: list([{ ...money, value: typed }]),
      approver_user_list: '[]',
    })
    const [listed] = await rows('worker', { type: 3 })
    for (const { label_list } of [listed!, await detail('worker', data)]) {
      expect(label_list.map(({ value }) => value)).toEqual([typed, doubled])
    }
    const application = { ...listed!, label_list: list(listed!.label_list) } as unknown as ListedApplication
    const [, line] = [...(await sheetOf(service.db, [[application]]))]
    expect(line!.slice(-2)).toEqual([cell, typeof doubled === 'number' ? shownNumber(doubled) : doubled])
  },
)

test('a spreadsheet holds the values of all controls, also of those with one name', async () => {
  const controls = ['甲', '乙'].map((value) => ({ name: '文本', type: 'text', content: [], value }))
  const application = { status: 1, label_list: list(controls) } as ListedApplication
  const [heads, line] = [...(await sheetOf(service.db, [[application]]))]
  expect(heads!.slice(-2)).toEqual(['文本', '文本(2)'])
  expect(line!.slice(-2)).toEqual(['甲', '乙'])
})

test('numbers of invoices and accounts stay whole in a spreadsheet, and amounts stay numbers', async () => {
  const codes = ['00812345', '01234', '123456789012']
  const amounts = ['0.12345', '0', '0123', '12345', '-8', '1234567890.12']
  const controls = [...codes, ...amounts].map((value) => ({
    name: '数字',
    type: 'number',
    content: [],
    value,
  }))
  const application = { status: 1, label_list: list(controls) } as ListedApplication
  const [, line] = [...(await sheetOf(service.db, [[application]]))]
  expect(line!.slice(-controls.length)).toEqual([...codes, ...amounts.map(Number)])
})

test('an opinion that is corrected after a lost answer decides on no later step', async () => {
  await setRule({ project_id: '' }, [
    [0, 'manager'],
    [0, 'manager'],
  ])
  const { data: ids } = await apply('boss')
  const agree = (remark: string) => act('manager', ids, 1, { remark, request_id: 'lost' })
  expect(await agree('同意')).toMatchObject({ code: 1 })
  expect(await agree('同意付款')).toMatchObject({ code: 0, msg: '刚才的审批已经提交，请核对后再操作' })
  expect((await detail('manager', ids)).status).toBe(0)
})

// [what has been done with the first one, the amount that is sent then, whether that is applied for anew]
test.each([
  ['agreed', 1, '5000', false],
  ['rejected', 2, '5000', true],
  ['rejected', 2, '50000', false],
  ['withdrawn', 6, '5000', true],
  ['withdrawn', 6, '50000', true],
] as const)('after a lost answer and once it is %s (%i), %s is a new application: %s', async (...row) => {
  const [, status, amount, isNew] = row
  await setRule({ project_id: '' }, [[0, 'boss']])
  const apply = (value: string) =>
    as('boss', 'examineAdd', {
      ...{ template_id, project_id: '', approver_user_list: '[]', request_id: row.join() },
      label_list: list([{ ...money, value }]),
    })
  const { data: first } = await apply('50000')
  expect(await act('boss', first, status)).toMatchObject({ code: 1 })
  const next = await apply(amount)
  expect(next.code === 1 && next.data.id !== first.id).toBe(isNew)
})
