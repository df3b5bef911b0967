import { cp, mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import { Database } from './core/database'

/** Copies a data folder whole, also while a service works with it. */
export async function copyData(dataDir: string, target: string): Promise<void> {
  await mkdir(target, { recursive: true })
  const file = `'${join(target, 'service.db').replaceAll("'", "''")}'`
  const db = new Database(join(dataDir, 'service.db'))
  // Phones still show what was added after the copy: nothing else may get the same ids.
  db.exec(`
    vacuum into ${file};
    attach ${file} as copy;
    update copy.ids set next = next + 1000000;
    detach copy;
  `)
  db.close()
  // After the records, which name only files that are there already; a stored file never changes.
  await cp(join(dataDir, 'files'), join(target, 'files'), { recursive: true })
}
