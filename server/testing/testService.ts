import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createApp } from '../app'
import { Database } from '../core/database'
import { operations, type OperationName } from '../../src/service/operations'
import type { ReplyBody } from '../core/reply'
import type { Settings } from '../settings'
import type { CallOperation, TestReply } from './operationCalls'
import { copySample } from './sampleFolder'

export type TestService = Awaited<ReturnType<typeof startTestService>>

/** A service for unit tests, on a folder of its own, without a port. Close it after the tests. */
export async function startTestService({
  sample = false,
  ...settings
}: Partial<Settings> & { sample?: boolean } = {}) {
  const dataDir = mkdtempSync(join(tmpdir(), 'service-'))
  const printed = sample ? await copySample(dataDir) : []
  const app = await createApp({ ...settings, dataDir, sample: false, print: (line) => printed.push(line) })

  /** A connection of the test's own, for what no operation brings about. */
  const db = new Database(join(dataDir, 'service.db'))

  async function send(operation: OperationName, params: object = {}, token = ''): Promise<TestReply<never>> {
    const { method, path } = operations[operation]
    const values = Object.entries(params).map(([name, value]: [string, unknown]) => [
      name,
      typeof value === 'object' ? JSON.stringify(value) : String(value),
    ])
    const query = new URLSearchParams([
      ...(method === 'GET' ? values : []),
      ['token', token],
      ['source', 'app'],
    ])
    const response = await app.inject({
      method,
      url: `${path}?${query}`,
      ...(method === 'POST' && {
        headers: { 'content-type': 'application/x-www-form-urlencoded' },
        payload: new URLSearchParams(values).toString(),
      }),
    })
    return { status: response.statusCode, ...response.json<ReplyBody<never>>() }
  }

  /** Calls an operation as the app does. */
  const call: CallOperation = send

  /** The newest code that the console shows for this number and purpose. */
  function code(mobile: string, purpose: string): string {
    return printed.findLast((line) => line.startsWith(`验证码 ${mobile} ${purpose} `))?.split(' ')[3] ?? ''
  }

  /** Registers a person and returns the session's token and the user's id. */
  async function register(mobile: string, username: string, password = 'secret-1') {
    await call('getCodes', { mobile, event: 'register' })
    const { data } = await call('userRegister', {
      mobile,
      username,
      password,
      code: code(mobile, 'register'),
    })
    return data.userinfo
  }

  async function close() {
    db.close()
    await app.close()
    rmSync(dataDir, { recursive: true, force: true })
  }

  return { app, db, dataDir, printed, send, call, code, register, close }
}
