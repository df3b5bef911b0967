import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import type { Call, OpenCall } from './family'
import { refuse } from './reply'

const derive = promisify<string, Buffer, number, Buffer>(scrypt)
const KEY_LENGTH = 32
const CONFIRMED_FOR = 5 * 60

/** In place of a password, for an account whose owner has set none: nothing matches it. */
export const NOT_SET = '-'

export const refuseUnset = () => refuse('您还没有设置密码，请用验证码登录，或在登录页点“忘记密码”来设置')

/** For a password that somebody chooses: the one that invitations send signs nobody in. */
export function refuseShared({ service }: OpenCall, password: string): void {
  if (password === service.settings.invitePassword) refuse('该密码不安全，请设置其他密码')
}

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  const key = await derive(password, salt, KEY_LENGTH)
  return `${salt.toString('base64url')}.${key.toString('base64url')}`
}

/** The id of the user with this number and this password. Too many wrong ones are refused. */
export async function userByPassword(
  call: OpenCall,
  mobile: string,
  password: string,
): Promise<number | undefined> {
  const { db, service } = call
  const wasRight = service.attempts.count(call, 'password', mobile)
  const user = db.get<{ id: number; password: string }>(
    'select id, password from users where mobile = ?',
    mobile,
  )
  if (user?.password === NOT_SET) refuseUnset()
  if (!user || !(await matches(password, user.password))) return undefined
  // While it was checked, the owner may have changed it to shut others out.
  if (!db.get('select 1 from users where id = ? and password = ?', user.id, user.password)) return undefined
  wasRight()
  return user.id
}

/**
 * For what a signed-in user has to confirm with the own password, sent as `password`. Nothing may be awaited between
 * this and the writing.
 */
export async function requirePassword(call: Call<'password'>, msg = '密码错误'): Promise<void> {
  const password = call.params.required('password', '请输入密码')
  if ((await userByPassword(call, call.user.mobile, password)) !== call.user.id) refuse(msg)
}

/** For what can't be undone: the user has confirmed the own password on this device a moment ago. */
export function requireConfirmation({ db, session }: Call): void {
  const confirmed = db.get(
    'select 1 from sessions where id = ? and confirmed_at > unixepoch() - ?',
    session.id,
    CONFIRMED_FOR,
  )
  if (!confirmed) refuse('请先验证密码')
}

async function matches(password: string, stored: string): Promise<boolean> {
  const [salt = '', key = ''] = stored.split('.')
  const wanted = Buffer.from(key, 'base64url')
  const given = await derive(password, Buffer.from(salt, 'base64url'), KEY_LENGTH)
  return wanted.length === KEY_LENGTH && timingSafeEqual(given, wanted)
}
