import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Printed } from './printed'

export type Service = Awaited<ReturnType<typeof startService>>

/**
 * Starts the local service as a process of its own, which can be killed or measured, on a free port, with a data folder
 * of its own or a given one; the folder goes when it stops.
 */
export async function startService(folder?: string) {
  const dataFolder = folder ?? (await mkdtemp(join(tmpdir(), 'service-')))
  const password = 'Sample-2468'
  const child = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    env: { ...process.env, PORT: '0', HOST: '127.0.0.1', DATA_DIR: dataFolder, SAMPLE_PASSWORD: password },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  const ended = new Promise((resolve) => child.on('close', resolve))
  const printed = new Printed()
  for (const output of [child.stdout, child.stderr]) {
    output.setEncoding('utf8').on('data', (text: string) => (printed.text += text))
  }

  async function stop() {
    child.kill()
    await ended
    await rm(dataFolder, { recursive: true, force: true })
  }

  const url = await printed
    .read(/(http:\S+)$/gm, () => child.exitCode === null)
    .catch(async (error: unknown) => {
      await stop()
      throw error
    })
  return {
    url,
    password,
    dataFolder,
    processId: child.pid!,
    stop,
    accounts: printed.accounts(),
    log: child.stdout,
  }
}
