/**
 * Keeps one person's save from undoing what another has changed since the first one's page was opened. Each operation
 * that replaces something stored says in `src/service/operations/*` what it starts from, by the word in place of `post`;
 * its handler has one line for it here. A caller who doesn't say what he has seen is served all the same.
 *
 * `replace` starts from a state. The answer that an editor loads carries it, and the save brings it back:
 *
 *     getLogDetail: …  updatetime: stateOf(db, log.id) // in the rows of a list: stateColumn('d.id')
 *     createUserLog: … replacing(call, log.id)         // refuses a save from an older state, and notes this change
 *     delUserLog: …    replacing(call, log.id)         // as well: nothing is deleted that the caller hasn't seen
 *
 * What others add to the record without editing it, and what a deletion would take along, is noted by `noteChange`.
 * Reading marks, counts and orders aren't. Tables that keep `updated_at` and `updated_by` themselves, for what they show,
 * use `requireLatest` and `timeAfter`.
 *
 * `replaceValue` starts from one value, sent as `before`: `requireShown`.
 * `replaceSet` says who was added and who was taken out, which holds in any state: `changedSet`.
 *
 * `replacing.test.ts` calls all of them from an older state, and finds those that should say what they start from.
 */
import type { LetIn } from '../../src/service/operations/operation'
import type { NewerState } from '../../src/service/reply'
import type { Database } from './database'
import type { Call } from './family'
import { idsIn } from './params'
import { Refusal } from './reply'
import { now } from './time'

/** The last changes of what has no columns of its own for them. */
export const changeTable = `
  create table if not exists last_changes (
    -- The record's id, which no other kind of record has; else words and ids that name it.
    subject text primary key,
    updated_at integer not null,
    updated_by integer not null
  ) without rowid;
`

type Subject = number | string

/** Who changed a record last, and when. */
export interface Change {
  updated_at: number
  updated_by: number
}

/** The time of a change. It is always later than that of the one before, so that it names a state of the record. */
export const timeAfter = (before: number): number => Math.max(now(), before + 1)

const lastChange = (db: Database, subject: Subject): Change =>
  db.get<Change>('select updated_at, updated_by from last_changes where subject = ?', String(subject)) ?? {
    updated_at: 0,
    updated_by: 0,
  }

/** Names the present state of a record, as its `updatetime`; 0 until somebody changes it. */
export const stateOf = (db: Database, subject: Subject): number => lastChange(db, subject).updated_at

/** The same as a column of a list, of the record that `id` names there. */
export const stateColumn = (id: string) =>
  `coalesce((select updated_at from last_changes where subject = cast(${id} as text)), 0) as updatetime`

export function noteChange({ db, user }: Pick<Call, 'db' | 'user'>, subject: Subject): void {
  db.run(
    `insert into last_changes (subject, updated_at, updated_by) values (?1, ?2, ?3)
     on conflict (subject) do update set updated_at = ?2, updated_by = ?3`,
    String(subject),
    timeAfter(stateOf(db, subject)),
    user.id,
  )
}

/** For what changes or deletes a record: refuses it from an older state than the present one, and notes the change. */
export function replacing(call: Call<'updatetime'>, subject: Subject): void {
  requireLatest(call, lastChange(call.db, subject))
  noteChange(call, subject)
}

/** The call corrects what the caller himself has just done, while the answer got lost. */
export const isCorrection = ({ lostSave, user }: Call, { updated_by }: Pick<Change, 'updated_by'>): boolean =>
  Boolean(lostSave) && updated_by === user.id

/**
 * Refuses a save that says it started from an older state than the present one: it would undo what somebody else has
 * changed since.
 */
export function requireLatest(call: Call<'updatetime'>, { updated_at, updated_by }: Change): void {
  const { db, params, lostSave } = call
  if (lostSave) lostSave.isReplaced = true
  if (isCorrection(call, { updated_by })) return
  if (!params.has('updatetime')) {
    // The page of a new entry has never read it.
    if (!lostSave?.id || !updated_by) return
    refuseOlder(`刚才的内容已经保存，${nameOf(db, updated_by)}又作了修改，请返回查看`)
  }
  if (params.number('updatetime') === updated_at) return
  refuseOlder(`${nameOf(db, updated_by)}已修改过此内容，请核对最新内容后再操作`)
}

const SOMEBODY = '其他人'
const nameOf = (db: Database, userId: number): string =>
  db.get<{ username: string }>('select username from users where id = ?', userId)?.username || SOMEBODY

/**
 * What to store for a value that is sent with what the page has shown, as `before`. One that the user hasn't touched
 * stays as it is stored; refused when it says something else by now than he has seen. The subject names the value, by the
 * record's id and what else it takes. Say what he is told where the value is a code: "其他人" there becomes the name of
 * whoever has changed it.
 */
export function requireShown(
  call: Call<'before'>,
  subject: Subject,
  stored: string,
  value: string,
  told = `其他人已将此信息改为“${stored || '空'}”，请确认后再修改`,
): string {
  const { db, params, lostSave } = call
  if (lostSave) lostSave.isReplaced = true
  const before = params.text('before')
  // It can be changed in other ways, too: each note tells who has set this value.
  const setting = (text: string) => `${subject}: ${text}`
  const known = [before, value, ...(lostSave?.sent.values() ?? [])]
  if (!params.has('before') || known.includes(stored)) {
    if (value !== stored) noteChange(call, setting(value))
    return value
  }
  if (before === value) return stored
  const { updated_by } = lastChange(db, setting(stored))
  return refuseOlder(
    told.replace(SOMEBODY, () => nameOf(db, updated_by)),
    stored,
  )
}

/** What to store for a set that is sent whole, with those beside it that the user has `added` and `removed`. */
export function changedSet(
  { params, lostSave }: Call<'added' | 'removed'>,
  stored: number[],
  sent: number[],
): number[] {
  if (lostSave) lostSave.isReplaced = true
  if (!params.has('added') && !params.has('removed')) return sent
  // The page doesn't know of what a first try has done whose answer got lost.
  const before = (name: string) => idsIn(lostSave?.sent.get(name) ?? '')
  const added = [...params.ids('added'), ...before('removed').filter((id) => sent.includes(id))]
  const removed = new Set([...params.ids('removed'), ...before('added').filter((id) => !sent.includes(id))])
  return [...new Set([...stored, ...added])].filter((id) => !removed.has(id))
}

/**
 * Adds people to a place. Whoever was let in by a first try whose answer got lost, and isn't chosen any more, goes again.
 */
export function letIn(
  { lostSave }: Call,
  chosen: number[],
  place: { has: (id: number) => boolean; add: (id: number) => unknown; remove: (id: number) => unknown },
): LetIn {
  if (lostSave) lostSave.isReplaced = true
  const before = lostSave?.people.let_in ?? []
  const wanted = new Set(chosen)
  for (const id of before) if (!wanted.has(id)) place.remove(id)
  const let_in = chosen.filter((id) => before.includes(id) || !place.has(id))
  chosen.forEach(place.add)
  return { let_in }
}

/** The app shows what is there now, and lets the user save again. */
export function refuseOlder(msg: string, present?: string, first?: unknown): never {
  const newer: NewerState = { is_outdated: 1, present, first }
  throw new Refusal(0, msg, newer)
}
