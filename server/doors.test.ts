import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { operations, type OperationName } from '../src/service/operations'
import { families } from './areas'
import { Attempts } from './core/attempts'
import { VerificationCodes } from './core/codes'
import type { Call, Handlers } from './core/family'
import { Presence } from './core/presence'
import { Refusal, Reply } from './core/reply'
import { coreTables } from './core/schema'
import { startSession } from './core/session'
import { readSettings } from './settings'
import { RealValues } from './testing/realValues'
import { foreignWrites, sampleIds, tablesOf, watchWrites } from './testing/rows'
import { startTestService, type TestService } from './testing/testService'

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

const signedIn = Object.assign({}, ...families.map((family) => family.operations)) as Handlers<Call>
const open = Object.assign({}, ...families.map((family) => family.openOperations)) as Handlers<Call>
const handlers = { ...open, ...signedIn }

let service: TestService
let place: { company_id: number; project_id: number }
/** 0 stands for a new record. */
let records: number[]

beforeAll(async () => {
  service = await startTestService({ sample: true })
  const { db } = service
  place = db.get<typeof place>('select company_id, id as project_id from projects order by id')!
  const { company_id, project_id } = place
  db.run(
    `insert into drive_items (id, root_id, company_id, project_id, type, name, created_by)
     select id, id, company_id, project_id, 1, '文件', 0 from form_records where company_id = ?1 and project_id = ?2 limit 1`,
    company_id,
    project_id,
  )
  records = [0, ...sampleIds(db, project_id)]
  watchWrites(db)
  // Answers that tell the time are to be compared.
  vi.useFakeTimers({ toFake: ['Date'] })
})
afterAll(async () => {
  vi.useRealTimers()
  await service.close()
})

type Person = Pick<Call, 'user' | 'session'>

/** Signs somebody in, who confirms the own password at once. */
function signIn(mobile: string): Person {
  const { db } = service
  const user = db.get<Call['user']>('select id, username, mobile from users where mobile = ?', mobile)!
  startSession(db, user.id)
  const session = db.get<Call['session']>(
    'update sessions set confirmed_at = unixepoch() where user_id = ? returning id, user_id, client',
    user.id,
  )!
  return { user, session }
}

function callOf(person: Person, params: RealValues): Call {
  const { db } = service
  const print = () => {}
  return {
    service: {
      db,
      families,
      settings: readSettings({}),
      codes: new VerificationCodes(print),
      attempts: new Attempts(),
      presence: new Presence(),
      print,
    },
    db,
    params,
    caller: { address: '', device: '' },
    ...person,
  }
}

/** Calls an operation, gives its answer unless it refused, and undoes it after a look at what it has done. */
async function answerTo(call: Call, name: string, look?: () => void): Promise<string | undefined> {
  const { db } = service
  db.exec('savepoint call; delete from writes')
  try {
    const result = await db.transaction(() => handlers[name]!(call))
    look?.()
    const body = result instanceof Reply ? result.body : { code: 1, data: result }
    return body.code === 1 ? JSON.stringify(body) : undefined
  } catch (error) {
    if (error instanceof Refusal) return undefined
    throw new Error(`${name} fails: ${(error as Error).stack}`)
  } finally {
    db.exec('rollback to call; release call')
  }
}

test('nobody without a session gets past the door', async () => {
  for (const name of Object.keys(signedIn)) {
    const { method, path } = operations[name as OperationName]
    const { statusCode } = await service.app.inject({ method, url: path })
    expect([name, statusCode]).toEqual([name, 401])
  }
})

test('a member of another company gets and changes nothing', async () => {
  const { db } = service
  db.exec(`
    insert into users (id, mobile, username) values (1, '13900000001', '外人');
    insert into companies (id, company_code, name) values (2, 'x', '外企');
    insert into company_members (id, company_id, user_id, role) values (3, 2, 1, 1);
  `)
  await expectNothing(signIn('13900000001'), () => {
    db.run('delete from companies where id = ?', place.company_id)
    db.exec(`update users set username = '', mobile = null, email = '' where id <> 1`)
  })
})

test('a member without rights gets and changes nothing', async () => {
  const { db } = service
  const member = signIn('13800000010')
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
  const boss = signIn('13800000001')
  const idle: string[] = []
  for (const name of Object.keys(handlers)) {
    const answers = await eachRecord(name, boss)
    if (!answers.some(({ answer }) => answer)) idle.push(name)
  }
  expect(idle.length, idle.join()).toBeLessThan(Object.keys(handlers).length / 2)
})

/** Whoever learns something gets another answer once it is gone. */
async function expectNothing(person: Person, empty: () => void, known: string[] = []) {
  const { db } = service
  const userId = person.user.id
  const names = Object.keys(handlers).filter((name) => !known.includes(name))
  // The ids below are of what the service brings along.
  const ids = [...Object.values(place), ...records].filter((id) => id > 1000)
  const found: Record<string, unknown> = {}
  const told: { name: string; record: number; answer: string }[] = []
  for (const name of names) {
    const answers = await eachRecord(name, person, () => {
      const writes = foreignWrites(db, userId, ids)
      if (writes.length) found[name] = writes
    })
    for (const { record, answer } of answers) if (answer) told.push({ name, record, answer })
  }
  db.exec('savepoint emptied')
  try {
    empty()
    for (const { name, record, answer } of told) {
      const call = callOf(person, new RealValues(place, record))
      if ((await answerTo(call, name)) !== answer) found[name] = answer
    }
  } finally {
    db.exec('rollback to emptied; release emptied')
  }
  expect(found, 'open to somebody who should be refused, or whom openToMembers should name').toEqual({})
}

/** Calls an operation with one record after the other, as long as it asks for any. */
async function eachRecord(name: string, person: Person, look?: () => void) {
  const answers: { record: number; answer?: string }[] = []
  for (const record of records) {
    const params = new RealValues(place, record)
    answers.push({ record, answer: await answerTo(callOf(person, params), name, look) })
    if (!params.usesRecord) break
  }
  return answers
}
