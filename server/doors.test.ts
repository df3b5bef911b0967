import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { operations, type OperationName } from '../src/service/operations'
import { emptyColumns } from './areas/forms/columns'
import { addRecord } from './areas/forms/records'
import { templateById, templates, type Template } from './areas/forms/templates'
import { storeTask } from './areas/tasks/add'
import type { Place } from './core/access'
import { insert } from './core/insert'
import { coreTables } from './core/schema'
import { handlers, signedIn, startAnyCalls, type Person } from './testing/anyCall'
import { RealValues } from './testing/realValues'
import { foreignWrites, tablesOf, writesAbout } from './testing/rows'

// Every operation of the service is called by those who have no business there, with the ids of real records: one of
// each kind in turn for whatever it asks. A new operation is in it by itself.

// Passwords are hashed slowly to stop attackers, not tests.
vi.mock('node:crypto', async (load) => ({
  ...(await load<typeof import('node:crypto')>()),
  scrypt: (password: string, _salt: Buffer, length: number, done: (error: null, key: Buffer) => void) =>
    done(null, Buffer.alloc(length, password)),
  // Answers are compared with each other.
  randomInt: (low: number, high?: number) => (high === undefined ? 0 : low),
}))

// A spreadsheet holds the time, and a thread of its own writes it.
vi.mock('./areas/approvals/applications/spreadsheet', () => ({
  spreadsheetOf: async (rows: Iterable<unknown>) => Buffer.from(JSON.stringify([...rows])),
}))

/** What every member of a project department may see and do there, without a right on any application. */
const openToMembers: OperationName[] = [
  // The address book
  'getCompanyMember',
  'getProjectMember',
  'getProjectMemberList',
  'getProjectGroup',
  'getGroupDetail',
  'getNoGroupMember',
  // What can be applied for, how it is decided on, and how much waits for the caller
  'getGroupList',
  'templateInfo',
  'templateRuleInfo',
  'getExamineCount',
  'examineAdd',
  // People outside the company, whom all members keep together
  'getExternalMemberList',
  'getUnallocatedContact',
  'addExternalMember',
  'getOtherGroupList',
  'createGroup',
  'delGroup',
  'dragExternalGroup',
  // The boards, until somebody takes them away from a member
  'getIncomeExpend',
  'new_income_expenses',
  'getVisaList',
  'getReceiveInvoice',
  'getInvoiceList',
  // What the project department has to remember and to know
  'createRemind',
  'createProjectMessage',
  // How much of the drive is in use, whom a space can be shared with, and which project departments have a drive
  'qvBankInfo',
  'staff_list',
  'getDepartmentList',
]

let calls: Awaited<ReturnType<typeof startAnyCalls>>

beforeAll(async () => {
  calls = await startAnyCalls()
  // Answers that tell the time are to be compared.
  vi.useFakeTimers({ toFake: ['Date'] })
})
afterAll(async () => {
  vi.useRealTimers()
  await calls.service.close()
})

test('nobody without a session gets past the door', async () => {
  for (const name of Object.keys(signedIn)) {
    const { method, path } = operations[name as OperationName]
    const { statusCode } = await calls.service.app.inject({ method, url: path })
    expect([name, statusCode]).toEqual([name, 401])
  }
})

/** Somebody who runs a company of his own; the ids from this one on are for it. */
function stranger(id: number): Person {
  const mobile = String(13_900_000_000 + id)
  calls.service.db.exec(`insert into users (id, mobile, username) values (${id}, '${mobile}', '外人')`)
  calls.found(id, id + 1)
  return calls.signIn(mobile)
}

test.each([
  ['there', 1, undefined],
  // Where he has every right: it must not open a record that lies elsewhere.
  ['from his own company', 900_000_001, { company_id: 900_000_002, project_id: 900_000_004 }],
])('a member of another company gets and changes nothing %s', async (_, id, own) => {
  const { db } = calls.service
  const empty = () => {
    db.run('delete from companies where id = ?', calls.place.company_id)
    db.run(`update users set username = '', mobile = null, email = '' where id <> ?`, id)
  }
  await expectNothing(stranger(id), empty, [], own)
})

test('whoever names foreign records in his own learns and changes nothing of them', async () => {
  const { db } = calls.service
  const person = stranger(5)
  const place = { company_id: 6, project_id: 8 }
  const foreign = db.all<Link>(
    'select min(id) as id, form_id, name from form_records where company_id = ? group by form_id',
    calls.place.company_id,
  )
  const own = templates.map((template) => addCiting(person, template, place, foreign))
  own.push(...addCitingBeside(person, place, foreign))
  const found: Record<string, unknown> = {}
  const answers = async (names = Object.keys(handlers)) => {
    const answers: Record<string, string> = {}
    for (const name of names) {
      for (const record of own) {
        const params = new RealValues(place, record)
        const call = calls.callOf(person, params)
        const look = () => {
          const writes = writesAbout(db, [calls.place.company_id, ...foreign.map(({ id }) => id)], own)
          if (writes.length) found[name] = writes
        }
        answers[`${name} ${record}`] = JSON.stringify(await calls.answerTo(call, name, look))
        if (!params.usesRecord) break
      }
    }
    return answers
  }
  const before = await answers()
  db.exec('savepoint emptied')
  db.run(`update users set username = '' where id <> 5`)
  db.run('delete from companies where id <> 6')
  const after = await answers()
  db.exec('rollback to emptied; release emptied')
  expect(Object.keys(before).filter((name) => before[name] !== after[name])).toEqual([])
  // From the recycle bin, records come back or go for good.
  db.run('update form_records set deleted_at = unixepoch() where deleted_at is null')
  await answers(['save_del', 'shiftDelForm'])
  db.run('update form_records set deleted_at = null')
  expect(found).toEqual({})
})

type Link = { id: number; form_id: number; name: string }

/** A record as somebody may have stored it who tries to read others through it. */
function addCiting(person: Person, template: Template, place: Place, foreign: Link[]): number {
  const { db } = calls.service
  const id = addRecord({ db, ...person }, template, place, emptyColumns(), [])
  const contract = foreign.find(({ form_id }) => templateById(form_id)?.title === '供应合同')!.id
  const ids = foreign.map((record) => record.id).join()
  const list = foreign.map((record) => ({ ...record, title: '', module_id: record.form_id, selected: true }))
  const fields = template.object.map((field) => {
    const links = {
      list: [{ title: '', list, checked: list.map((link) => link.id), show: true }],
      value: ids,
    }
    return { ...field, cite_id: String(contract), ...(field.type === '添加数据源' && links) }
  })
  const values = { cite_id: ids, distinct_val: contract, ext1: contract, ext4: contract }
  for (const [column, value] of Object.entries(values)) {
    db.run(`update form_records set ${column} = ? where id = ?`, value, id)
  }
  for (const record of foreign) db.run('insert into form_cites values (?, ?)', id, record.id)
  db.run('update form_contents set data_object = ? where record_id = ?', JSON.stringify(fields), id)
  return id
}

/** What has a table of its own, stored with the same intent. */
function addCitingBeside({ user }: Person, place: Place, foreign: Link[]): number[] {
  const { db } = calls.service
  const contract = foreign.find(({ form_id }) => templateById(form_id)?.title === '供应合同')!.id
  const list = foreign.map((record) => ({ ...record, title: '', module_id: record.form_id, selected: true }))
  const links = { form_object: JSON.stringify([{ title: '', list, checked: list.map(({ id }) => id) }]) }
  const by = { updated_by: user.id, updated_at: 1 }
  const order = { order_sn: 'x', type: 0, status: 1, plan_time: '', contract_id: contract }
  const orderId = insert(db, 'purchase_orders', {
    ...place,
    ...order,
    ...links,
    create_man_id: user.id,
    ...by,
  })
  const inquiryId = insert(db, 'inquiries', { ...place, type: 1, content: '', ...links, ...by })
  const text = { task_title: '', task_details: '', attachment: '[]', end_time: 0 }
  const people = { user_id: user.id, principal_man_id: user.id, copies: [] }
  const taskId = storeTask({ db, user }, place, { ...text, ...people, links: foreign.map(({ id }) => id) }, 1)
  return [orderId, inquiryId, taskId]
}

test('a member without rights gets and changes nothing', async () => {
  const { db } = calls.service
  const member = calls.signIn('13800000010')
  db.run('delete from application_members where user_id = ?', member.user.id)
  db.run('delete from drive_members where user_id = ?', member.user.id)
  // Whom they name sees tasks, reports and messages, and all members of a project department look after its tasks,
  // reminders and notices.
  for (const table of ['tasks', 'reports', 'reminders', 'notices', 'messages', 'message_counts', 'follows']) {
    db.exec(`delete from ${table}`)
  }
  await expectNothing(
    member,
    () => {
      // People and places remain, which he may know.
      for (const { name } of tablesOf(db)) {
        if (!coreTables.includes(`create table if not exists ${name} `)) db.exec(`delete from ${name}`)
      }
    },
    openToMembers,
  )
})

test('with rights, the same calls do something', async () => {
  const boss = calls.signIn('13800000001')
  const idle: string[] = []
  for (const name of Object.keys(handlers)) {
    const answers = await calls.eachRecord(name, boss)
    if (!answers.some(({ answer }) => answer)) idle.push(name)
  }
  expect(idle.length, idle.join()).toBeLessThan(Object.keys(handlers).length / 2)
})

/** Whoever learns something gets another answer once it is gone. */
async function expectNothing(person: Person, empty: () => void, known: string[] = [], own?: Place) {
  const { db } = calls.service
  const userId = person.user.id
  const names = Object.keys(handlers).filter((name) => !known.includes(name))
  // The ids below are of what the service brings along.
  const ids = [...Object.values(calls.place), ...calls.records].filter((id) => id > 1000)
  const found: Record<string, unknown> = {}
  const told: { name: string; record: number; answer: string }[] = []
  for (const name of names) {
    const look = () => {
      const writes = foreignWrites(db, userId, ids, own)
      if (writes.length) found[name] = writes
    }
    const answers = await calls.eachRecord(name, person, look, own)
    for (const { record, answer } of answers) if (answer) told.push({ name, record, answer })
  }
  db.exec('savepoint emptied')
  try {
    empty()
    for (const { name, record, answer } of told) {
      const call = calls.callOf(person, new RealValues(own ?? calls.place, record))
      if (JSON.stringify(await calls.answerTo(call, name)) !== answer) found[name] = answer
    }
  } finally {
    db.exec('rollback to emptied; release emptied')
  }
  expect(found, 'open to somebody who should be refused, or whom openToMembers should name').toEqual({})
}
