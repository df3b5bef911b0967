import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { createServer, type AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

export interface SampleAccount {
  mobile: string
  name: string
  role: string
}

export type Service = Awaited<ReturnType<typeof startService>>

const START_LIMIT = 20_000
const CODE_LIMIT = 5_000

/** Starts the local service with a data folder of its own, which goes when it stops. */
export async function startService() {
  const port = await freePort()
  const url = `http://127.0.0.1:${port}`
  const dataFolder = await mkdtemp(join(tmpdir(), 'service-'))
  const password = 'Sample-2468'
  const child = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    env: { ...process.env, PORT: String(port), DATA_DIR: dataFolder, SAMPLE_PASSWORD: password },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  const ended = new Promise((resolve) => child.on('close', resolve))
  let printed = ''
  child.stdout.setEncoding('utf8').on('data', (text: string) => (printed += text))
  child.stderr.setEncoding('utf8').on('data', (text: string) => (printed += text))

  /** Asks again and again until there is an answer. */
  async function until<Answer>(limit: number, wanted: string, ask: () => Answer | Promise<Answer>) {
    for (const end = Date.now() + limit; Date.now() < end && child.exitCode === null; await wait(20)) {
      const answer = await ask()
      if (answer) return answer
    }
    throw new Error(`No ${wanted} from the service, which printed:\n${printed}`)
  }

  async function stop() {
    child.kill()
    await ended
    await rm(dataFolder, { recursive: true, force: true })
  }

  try {
    await until(START_LIMIT, 'answer', () =>
      fetch(url).then(
        () => true,
        () => false,
      ),
    )
  } catch (error) {
    await stop()
    throw error
  }

  return {
    url,
    password,
    stop,
    accounts: () =>
      [...printed.matchAll(/^示例账号 (\S+) (\S+) (.+)$/gm)].map(
        ([, mobile, name, role]) => ({ mobile, name, role }) as SampleAccount,
      ),
    /** The newest code sent to this number for this purpose; each is given once, as the user reads it once. */
    code: (mobile: string, event: string) =>
      until(CODE_LIMIT, `code for ${mobile} ${event}`, () => {
        const line = new RegExp(`^验证码 ${mobile} ${event} (\\d+)$`, 'gm')
        const newest = [...printed.matchAll(line)].at(-1)?.[1]
        printed = printed.replace(line, '')
        return newest
      }),
  }
}

async function freePort() {
  const probe = createServer().listen(0, '127.0.0.1')
  await new Promise((resolve) => probe.once('listening', resolve))
  const { port } = probe.address() as AddressInfo
  await new Promise((resolve) => probe.close(resolve))
  return port
}
