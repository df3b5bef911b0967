import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import type { Call, Service } from './family'
import { refuse } from './reply'

const derive = promisify<string, Buffer, number, Buffer>(scrypt)
const KEY_LENGTH = 32

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  const key = await derive(password, salt, KEY_LENGTH)
  return `${salt.toString('base64url')}.${key.toString('base64url')}`
}

/** The id of the user with this number and this password. Too many wrong ones in a row are refused. */
export async function userByPassword(
  { db, attempts }: Service,
  mobile: string,
  password: string,
): Promise<number | undefined> {
  const secret = `password ${mobile}`
  attempts.check(secret)
  const user = db.get<{ id: number; password: string }>(
    'select id, password from users where mobile = ?',
    mobile,
  )
  if (user && (await matches(password, user.password))) {
    attempts.succeeded(secret)
    return user.id
  }
  attempts.failed(secret)
  return undefined
}

/** For what a signed-in user has to confirm with the own password, sent as `password`. */
export async function requirePassword({ service, params, user }: Call, msg = '密码错误'): Promise<void> {
  const password = params.required('password', '请输入密码')
  if ((await userByPassword(service, user.mobile, password)) !== user.id) refuse(msg)
}

async function matches(password: string, stored: string): Promise<boolean> {
  const [salt = '', key = ''] = stored.split('.')
  const wanted = Buffer.from(key, 'base64url')
  const given = await derive(password, Buffer.from(salt, 'base64url'), KEY_LENGTH)
  return wanted.length === KEY_LENGTH && timingSafeEqual(given, wanted)
}
