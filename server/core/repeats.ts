import { createHash } from 'node:crypto'
import type { Call, Handlers } from './family'
import { done, refuse, Reply, type ReplyBody } from './reply'

/** What was answered to calls that came with an id of their own, for a day. */
export const repeatTable = `
  create table if not exists answered_calls (
    user_id integer not null references users on delete cascade,
    request_id text not null,
    -- Of the operation with all that was sent.
    hash text not null,
    answer text not null,
    answered_at integer not null default (unixepoch()),
    primary key (user_id, request_id)
  ) without rowid;
  create index if not exists answered_calls_by_age on answered_calls (answered_at);
`

/**
 * Lets nothing happen twice because an answer got lost on its way: the app then sends the same call again, with the
 * same `request_id`, and gets the first answer. That is kept in the transaction of what it tells about. Handlers that
 * wait for something, which are those of accounts, go without.
 */
export function eachOnce(operations: Handlers<Call<string>>): Handlers<Call<string>> {
  return Object.fromEntries(
    Object.entries(operations).map(([operation, handler]) => [
      operation,
      (call: Call<string>) =>
        call.params.has('request_id') ? once(operation, handler, call) : handler(call),
    ]),
  )
}

function once(operation: string, handler: Handlers<Call<string>>[string], call: Call<string>): unknown {
  const { db, params, user } = call
  const id = params.text('request_id')
  const hash = createHash('sha256')
    .update(`${operation} ${params.textWithout('token')}`)
    .digest('hex')
  const first = db.get<{ hash: string; answer: string }>(
    'select hash, answer from answered_calls where user_id = ? and request_id = ?',
    user.id,
    id,
  )
  // Something was changed before the second try; the first answer would hide that it isn't stored.
  if (first && first.hash !== hash) refuse('刚才的内容已经保存过了，请核对后再提交')
  if (first) return new Reply(JSON.parse(first.answer) as ReplyBody)

  const result = handler(call)
  if (result instanceof Promise) return result
  const reply = result instanceof Reply ? result : done('操作成功', result)
  db.run('delete from answered_calls where answered_at < unixepoch() - 86400')
  db.run(
    'insert into answered_calls (user_id, request_id, hash, answer) values (?, ?, ?, ?)',
    user.id,
    id,
    hash,
    JSON.stringify(reply.body),
  )
  return reply
}
