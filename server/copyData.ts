import { cp, mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import { Database } from './core/database'

/** Copies a data folder whole, also while a service works with it. */
export async function copyData(dataDir: string, target: string): Promise<void> {
  await mkdir(target, { recursive: true })
  const db = new Database(join(dataDir, 'service.db'))
  db.exec(`vacuum into '${join(target, 'service.db').replaceAll("'", "''")}'`)
  db.close()
  // After the records, which name only files that are there already; a stored file never changes.
  await cp(join(dataDir, 'files'), join(target, 'files'), { recursive: true })
}
