import { mkdtempSync, rmSync } from 'node:fs'
import { cp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createApp } from '../app'
import { copyData } from '../copyData'

export const SAMPLE_PASSWORD = 'sample'

/** Run once before all tests: fills the folder that `copySample` copies, since filling one takes a second. */
export default async function prepareSample() {
  const folder = mkdtempSync(join(tmpdir(), 'sample-'))
  const dataDir = join(folder, 'data')
  const printed: string[] = []
  const app = await createApp({
    dataDir,
    samplePassword: SAMPLE_PASSWORD,
    print: (line) => printed.push(line),
  })
  await app.close()
  // The database may go on tidying up its own folder.
  const copy = join(folder, 'copy')
  await copyData(dataDir, copy)
  // The processes of the tests inherit it.
  process.env.SAMPLE_FOLDER = copy
  process.env.SAMPLE_PRINTED = printed.join('\n')
  return () => rmSync(folder, { recursive: true, force: true })
}

/** Brings the sample company into a data folder; gives what the service printed when it was founded. */
export async function copySample(dataDir: string): Promise<string[]> {
  const { SAMPLE_FOLDER, SAMPLE_PRINTED = '' } = process.env
  if (!SAMPLE_FOLDER) throw new Error('prepareSample belongs to the global setup of these tests')
  await cp(SAMPLE_FOLDER, dataDir, { recursive: true })
  return SAMPLE_PRINTED.split('\n')
}
