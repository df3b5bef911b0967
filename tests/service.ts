import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

export interface SampleAccount {
  mobile: string
  name: string
  role: string
}

export type Service = Awaited<ReturnType<typeof startService>>

const LIMIT = 60_000

/** Starts the local service on a free port, with a data folder of its own or a given one; it goes when it stops. */
export async function startService(folder?: string) {
  const dataFolder = folder ?? (await mkdtemp(join(tmpdir(), 'service-')))
  const password = 'Sample-2468'
  const child = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    env: { ...process.env, PORT: '0', HOST: '127.0.0.1', DATA_DIR: dataFolder, SAMPLE_PASSWORD: password },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  const ended = new Promise((resolve) => child.on('close', resolve))
  let printed = ''
  child.stdout.setEncoding('utf8').on('data', (text: string) => (printed += text))
  child.stderr.setEncoding('utf8').on('data', (text: string) => (printed += text))

  /** Waits for a line of the service; gives the groups of the newest one. */
  async function read(line: RegExp) {
    for (const end = Date.now() + LIMIT; Date.now() < end && child.exitCode === null; await wait(20)) {
      const found = [...printed.matchAll(line)].at(-1)
      if (found) return found[1]!
    }
    throw new Error(`The service didn't print ${line}, but:\n${printed}`)
  }

  async function stop() {
    child.kill()
    await ended
    await rm(dataFolder, { recursive: true, force: true })
  }

  const url = await read(/(http:\S+)$/gm).catch(async (error: unknown) => {
    await stop()
    throw error
  })

  return {
    url,
    password,
    dataFolder,
    processId: child.pid!,
    read,
    stop,
    accounts: [...printed.matchAll(/^示例账号 (\S+) (\S+) (.+)$/gm)].map(
      ([, mobile, name, role]) => ({ mobile, name, role }) as SampleAccount,
    ),
    /** The newest code sent to this number for this purpose. Each is given once, as the user reads it once. */
    async code(mobile: string, event: string) {
      const line = new RegExp(`^验证码 ${mobile} ${event} (\\d+)$`, 'gm')
      const code = await read(line)
      printed = printed.replace(line, '')
      return code
    },
  }
}
