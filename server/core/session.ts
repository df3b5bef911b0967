import { createHash, randomBytes } from 'node:crypto'
import type { Database } from './database'
import { nextId } from './ids'

export interface Session {
  id: number
  user_id: number
  client: 'app' | 'pc'
}

export interface Device {
  client?: Session['client']
  equipment?: string
  type?: string
  /** What the device is known by at its next sign-in. */
  secret?: string
}

/** Signs a user in on a device and returns the token, which is stored as a hash only. */
export function startSession(db: Database, userId: number, device: Device = {}): string {
  const token = randomBytes(32).toString('base64url')
  const { client = 'app', equipment = '', type = '', secret } = device
  db.run(
    `insert into sessions (id, user_id, token_hash, client, equipment, type, device_hash)
     values (?, ?, ?, ?, ?, ?, ?)`,
    nextId(db),
    userId,
    hashSecret(token),
    client,
    equipment,
    type,
    secret ? hashSecret(secret) : '',
  )
  return token
}

export function findSession(db: Database, token: string): Session | undefined {
  return db.get<Session>(
    'select id, user_id, client from sessions where token_hash = ? and ended_at is null',
    hashSecret(token),
  )
}

/** Why a session has ended, where its user has to know more than that. */
export const endReason = (db: Database, token: string): string | undefined =>
  db.get<{ end_reason: string }>('select end_reason from sessions where token_hash = ?', hashSecret(token))
    ?.end_reason || undefined

const A_FEW_MINUTES = 300

/** Keeps when a session was last in use, without a write at every call. */
export function noteActivity(db: Database, { id }: Session): void {
  const isOld = db.get(
    'select 1 from sessions where id = ? and active_at < unixepoch() - ?',
    id,
    A_FEW_MINUTES,
  )
  if (!isOld) return
  try {
    db.run('update sessions set active_at = unixepoch() where id = ?', id)
  } catch {
    // On a full disk people can still read.
  }
}

/** Whether the owner of this number has signed in with the device before. */
export function isDeviceOf(db: Database, mobile: string, secret: string): boolean {
  return Boolean(
    db.get(
      'select 1 from sessions s join users u on u.id = s.user_id where u.mobile = ? and s.device_hash = ?',
      mobile,
      hashSecret(secret),
    ),
  )
}

/** Signs a user out everywhere, or on one kind of client. */
export function endSessions(
  db: Database,
  userId: number,
  { client, reason = '' }: { client?: Session['client']; reason?: string } = {},
): void {
  db.run(
    `update sessions set ended_at = unixepoch(), end_reason = ?
     where user_id = ? and ended_at is null and client = coalesce(?, client)`,
    reason,
    userId,
    client,
  )
}

export function hashSecret(token: string): string {
  return createHash('sha256').update(token).digest('base64url')
}
