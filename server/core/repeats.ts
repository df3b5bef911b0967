import { createHash } from 'node:crypto'
import { operations, type OperationName } from '../../src/service/operations'
import type { LetIn, Operation } from '../../src/service/operations/operation'
import { refuseOlder } from './changes'
import type { Call, Handlers, LostSave } from './family'
import { isStored } from './ids'
import { readJson } from './params'
import { done, FileAnswer, refuse, Reply, type ReplyBody } from './reply'

/** What was answered to calls that came with an id of their own, for ten days: a form may wait over a long weekend. */
export const repeatTable = `
  create table if not exists answered_calls (
    user_id integer not null references users on delete cascade,
    -- With the operation before it: a page that saves other things too sends the same id with them.
    request_id text not null,
    -- Of all that was sent.
    hash text not null,
    -- The values that were sent, as JSON text, but for long ones.
    sent text not null default '[]',
    answer text not null,
    answered_at integer not null default (unixepoch()),
    primary key (user_id, request_id)
  ) without rowid;
  create index if not exists answered_calls_by_age on answered_calls (answered_at);
`

/** Neither part of what is saved nor to be kept in any form. */
const SECRETS = ['token', 'password', 'newpassword', 'confirmPassword', 'code', 'captcha']
const LONGEST_ID = 100
/** Operations that write answer in a few words, and single values are short. */
const LARGEST_ANSWER = 20_000
const LARGEST_VALUE = 1000
/** By these a call names the record that it is about. */
const subjects = ['id', 'company_id', 'examine_id', 'object_id', 'jy_form_data_id', 'menu_id']

interface Answered {
  hash: string
  sent: string
  answer: string
}

type Handler = Handlers<Call<string>>[string]

/**
 * Lets nothing happen twice because an answer got lost on its way: the app then sends the same call again, with the
 * same `request_id`, and gets the first answer. That is kept in the transaction of what it tells about. When the user has
 * corrected something before he tried again, the call changes what the first one has stored. What is about another record,
 * or neither adds nor replaces anything, is a call of its own.
 */
export function eachOnce(handlers: Handlers<Call<string>>): Handlers<Call<string>> {
  return Object.fromEntries(
    Object.entries(handlers).map(([operation, handler]) => [
      operation,
      (call: Call<string>) =>
        call.params.has('request_id') ? once(operation as OperationName, handler, call) : handler(call),
    ]),
  )
}

function once(operation: OperationName, handler: Handler, call: Call<string>): unknown {
  const { db, params, user } = call
  const given = params.text('request_id')
  if (given.length > LONGEST_ID) refuse('请求有误')
  const id = `${operation} ${given}`
  const sent = params.textWithout([...SECRETS, 'request_id'])
  const hash = createHash('sha256').update(sent).digest('hex')
  const first = firstTry(call, id)
  if (first?.hash === hash) return new Reply(JSON.parse(first.answer) as ReplyBody)

  const writes = () => db.get<{ count: number }>('select total_changes() as count')!.count
  const before = writes()
  const values = new Map(valuesIn(sent))
  const result = first && isAbout(first, values) ? correct(operation, handler, call, first) : handler(call)
  /** Only what has written something may not happen again. */
  const keep = (outcome: unknown) => {
    if (outcome instanceof FileAnswer || writes() === before) return outcome
    const reply = outcome instanceof Reply ? outcome : done('操作成功', outcome)
    const answer = JSON.stringify(reply.body)
    // A new session is for the one who hears of it.
    if (answer.length > LARGEST_ANSWER || answer.includes('"token":')) return reply
    db.run('delete from answered_calls where answered_at < unixepoch() - 864000')
    db.run(
      'insert or replace into answered_calls (user_id, request_id, hash, sent, answer) values (?, ?, ?, ?, ?)',
      user.id,
      id,
      hash,
      JSON.stringify([...values].filter(([, value]) => value.length <= LARGEST_VALUE)),
      answer,
    )
    return reply
  }
  return result instanceof Promise ? result.then(keep) : keep(result)
}

type Value = [name: string, value: string]
type FirstData = { id?: number } & Partial<LetIn>
const valuesIn = (sent: string) => readJson(sent) as Value[]
const dataOf = ({ answer }: Answered) => (JSON.parse(answer) as ReplyBody<FirstData | undefined>).data

/** The record that a call has created: it couldn't name it yet. */
function createdBy(first: Answered): number | undefined {
  const id = dataOf(first)?.id
  return valuesIn(first.sent).some(([, value]) => value === String(id)) ? undefined : id
}

/** The first try of this call. Once somebody has deleted what that created, there is none any more. */
function firstTry({ db, user }: Call, id: string): Answered | undefined {
  const first = db.get<Answered>(
    'select hash, sent, answer from answered_calls where user_id = ? and request_id = ?',
    user.id,
    id,
  )
  const created = first && createdBy(first)
  return created && !isStored(db, created) ? undefined : first
}

/** For what its creator has taken back, while it stays in the lists: the next try creates it anew. */
export function forgetCreation({ db, user }: Call, id: number): void {
  db.run("delete from answered_calls where user_id = ? and answer ->> '$.data.id' = ?", user.id, id)
}

/** A new entry never corrects an old record, and a step on one row never that on another. */
function isAbout(first: Answered, now: Map<string, string>): boolean {
  const before = new Map(valuesIn(first.sent))
  const old = !createdBy(first) && dataOf(first)?.id
  if (old && ![...now.values()].includes(String(old))) return false
  return subjects.every(
    (name) => Number(before.get(name)) === Number(now.get(name)) || !(before.get(name) || now.get(name)),
  )
}

/** What the first call has created is changed by the second; where that can't be, nothing is created beside it. */
function correct(operation: OperationName, handler: Handler, call: Call<string>, first: Answered): unknown {
  const { params } = call
  const { from } = operations[operation] as Operation
  const id = createdBy(first)
  const sent = new Map(valuesIn(first.sent))
  const lostSave: LostSave = { sent, people: dataOf(first) ?? {}, id, isReplaced: false }
  const result = handler({ ...call, lostSave, params: from && id ? params.with('id', String(id)) : params })
  const mayAdd = from && !lostSave.isReplaced
  // Those that wait for something know by themselves what can't happen twice.
  if (mayAdd && !(result instanceof Promise)) {
    refuseOlder('刚才的内容已经提交，请返回查看', undefined, dataOf(first) ?? {})
  }
  return result
}
