import { mkdtempSync, rmSync } from 'node:fs'
import { cp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createApp } from '../app'

export const SAMPLE_PASSWORD = 'sample'

/** Run once before all tests: fills the folder that `copySample` copies, since filling one takes a second. */
export default async function prepareSample() {
  const dataDir = mkdtempSync(join(tmpdir(), 'sample-'))
  const printed: string[] = []
  const app = await createApp({
    dataDir,
    samplePassword: SAMPLE_PASSWORD,
    print: (line) => printed.push(line),
  })
  await app.close()
  // The processes of the tests inherit it.
  process.env.SAMPLE_FOLDER = dataDir
  process.env.SAMPLE_PRINTED = printed.join('\n')
  return () => rmSync(dataDir, { recursive: true, force: true })
}

/** Brings the sample company into a data folder; gives what the service printed when it was founded. */
export async function copySample(dataDir: string): Promise<string[]> {
  const { SAMPLE_FOLDER, SAMPLE_PRINTED = '' } = process.env
  if (!SAMPLE_FOLDER) throw new Error('prepareSample belongs to the global setup of these tests')
  await cp(SAMPLE_FOLDER, dataDir, { recursive: true })
  return SAMPLE_PRINTED.split('\n')
}
