import type { OpenCall } from './family'
import { refuse } from './reply'
import { now } from './time'

/** Who changed a record last, and when. */
export interface Change {
  updated_at: number
  updated_by: number
}

/** The time of a change. It is always later than that of the one before, so that it names a state of the record. */
export const timeAfter = (before: number): number => Math.max(now(), before + 1)

/**
 * Refuses a save that says it started from an older state than the present one: it would undo what somebody else has
 * changed since.
 */
export function requireLatest(
  { db, params }: OpenCall<'updatetime'>,
  { updated_at, updated_by }: Change,
): void {
  if (!params.has('updatetime') || params.number('updatetime') === updated_at) return
  const by = db.get<{ username: string }>('select username from users where id = ?', updated_by)
  refuse(`${by?.username || '其他人'}已修改过此内容，请返回查看最新内容后再修改`)
}

/** Refuses a new value for a single field that says something else by now than the page has shown, sent as `before`. */
export function requireShown({ params }: OpenCall<'before'>, stored: string, value: string): void {
  if (!params.has('before') || [params.text('before'), value].includes(stored)) return
  refuse(`其他人已将此信息改为“${stored || '空'}”，请确认后再修改`)
}
