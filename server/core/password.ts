import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'

const derive = promisify<string, Buffer, number, Buffer>(scrypt)
const KEY_LENGTH = 32

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  const key = await derive(password, salt, KEY_LENGTH)
  return `${salt.toString('base64url')}.${key.toString('base64url')}`
}

/** Takes as long for somebody without a password, so that nobody can tell who is registered. */
export async function checkPassword(password: string, stored = ''): Promise<boolean> {
  const [salt = '', key = ''] = stored.split('.')
  const wanted = Buffer.from(key, 'base64url')
  const given = await derive(password, Buffer.from(salt, 'base64url'), KEY_LENGTH)
  return wanted.length === KEY_LENGTH && timingSafeEqual(given, wanted)
}
