/*
 * Runs the service inside the test process on a fresh copy of the sample data. What the copying
 * and then the app print gathers in one Printed, from which accounts and codes are read.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createApp } from '../server/app'
import { stop } from '../server/stop'
import { copySample, SAMPLE_PASSWORD } from '../server/testing/sampleFolder'
import { Printed } from './printed'

export type SampleService = Awaited<ReturnType<typeof startSampleService>>

/** A service with the untouched sample company, within this process: quick enough for every journey to have its own. */
export async function startSampleService() {
  const dataDir = await mkdtemp(join(tmpdir(), 'service-'))
  const printed = new Printed()
  printed.text = (await copySample(dataDir)).join('\n') + '\n'
  const app = await createApp({ dataDir, print: (line) => (printed.text += line + '\n') })
  // Port 0 lets the system pick a free port, so services can run side by side.
  return {
    url: await app.listen({ host: '127.0.0.1', port: 0 }),
    password: SAMPLE_PASSWORD,
    accounts: printed.accounts(),
    read: printed.read,
    code: printed.code,
    async stop() {
      // The app stops before its folder goes.
      await stop(app, 100)
      await rm(dataDir, { recursive: true, force: true })
    },
  }
}
