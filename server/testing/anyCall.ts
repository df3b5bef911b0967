import { families } from '../areas'
import type { Place } from '../core/access'
import { Attempts } from '../core/attempts'
import { VerificationCodes } from '../core/codes'
import type { Call, Handlers } from '../core/family'
import type { Params } from '../core/params'
import { Presence } from '../core/presence'
import { eachOnce } from '../core/repeats'
import { Refusal, Reply, type ReplyBody } from '../core/reply'
import { startSession } from '../core/session'
import { readSettings } from '../settings'
import { LONGEST_WAIT, longestWait } from './longestWait'
import { RealValues } from './realValues'
import { sampleIds, watchWrites } from './rows'
import { startTestService } from './testService'

export const signedIn = eachOnce(
  Object.assign({}, ...families.map((family) => family.operations)) as Handlers<Call<string>>,
) as Handlers<Call>
const open = Object.assign({}, ...families.map((family) => family.openOperations)) as Handlers<Call>

/** All operations of the service. */
export const handlers = { ...open, ...signedIn }

export type Person = Pick<Call, 'user' | 'session'>

/** The sample company, in which every operation can be called with the ids of real records and leaves nothing behind. */
export async function startAnyCalls() {
  const service = await startTestService({ sample: true })
  const { db } = service
  const place = db.get<{ company_id: number; project_id: number }>(
    'select company_id, id as project_id from projects order by id',
  )!
  const { company_id, project_id } = place
  db.run(
    `insert into drive_items (id, root_id, company_id, project_id, type, name, created_by)
     select id, id, company_id, project_id, 1, '文件', 0 from form_records where company_id = ?1 and project_id = ?2 limit 1`,
    company_id,
    project_id,
  )
  /** One of each kind; 0 stands for a new record. */
  const records = [0, ...sampleIds(db, project_id)]
  watchWrites(db)

  /** Signs somebody in, who confirms the own password at once. */
  function signIn(mobile: string): Person {
    const user = db.get<Call['user']>('select id, username, mobile from users where mobile = ?', mobile)!
    startSession(db, user.id)
    const session = db.get<Call['session']>(
      'update sessions set confirmed_at = unixepoch() where user_id = ? returning id, user_id, client',
      user.id,
    )!
    return { user, session }
  }

  /** A company with a project department for somebody else to run; the ids from this one on are for them. */
  function found(userId: number, id: number): Place {
    const [member, project] = [id + 1, id + 2]
    db.exec(`
      insert into companies (id, company_code, name) values (${id}, 'x${id}', '外企');
      insert into company_members (id, company_id, user_id, role) values (${member}, ${id}, ${userId}, 1);
      insert into projects (id, company_id, project_name) values (${project}, ${id}, '外部');
    `)
    return { company_id: id, project_id: project }
  }

  function callOf(person: Person, params: Params): Call {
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

  /** Calls an operation and undoes it after a look at what it has done. Undefined when it refused. */
  async function answerTo(call: Call, name: string, look?: () => unknown): Promise<ReplyBody | undefined> {
    db.exec('savepoint call; delete from writes')
    try {
      const result = await db.transaction(() => handlers[name]!(call))
      await look?.()
      const body = result instanceof Reply ? result.body : { code: 1, msg: '', data: result }
      return body.code === 1 ? body : undefined
    } catch (error) {
      if (error instanceof Refusal) return undefined
      throw new Error(`${name} fails: ${(error as Error).stack}`)
    } finally {
      db.exec('rollback to call; release call')
    }
  }

  /** How long an operation keeps others waiting. The service can tidy up during one call, but not during each of three. */
  async function waitDuring(name: string, person: Person, params: Params): Promise<number> {
    let least = Infinity
    for (let attempt = 0; attempt < 3 && least > LONGEST_WAIT; attempt++) {
      least = Math.min(least, await longestWait(() => answerTo(callOf(person, params), name)))
    }
    return least
  }

  /** Calls an operation with one record after the other, as long as it asks for any. */
  async function eachRecord(name: string, person: Person, look?: () => void, at = place) {
    const answers: { record: number; answer?: string }[] = []
    for (const record of records) {
      const params = new RealValues(at, record)
      const body = await answerTo(callOf(person, params), name, look)
      answers.push({ record, answer: body && JSON.stringify(body) })
      if (!params.usesRecord) break
    }
    return answers
  }

  return { service, place, records, signIn, found, callOf, answerTo, waitDuring, eachRecord }
}
