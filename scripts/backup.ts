import { cp, mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import { Database } from '../server/core/database'
import { readSettings } from '../server/settings'

/** Copies the data folder while the service works with it. */
const [target] = process.argv.slice(2)
const { dataDir } = readSettings(process.env)
if (!target) {
  console.error('Name a new folder for the copy: npm run backup -- ../backup')
  process.exit(1)
}
await mkdir(target, { recursive: true })
const db = new Database(join(dataDir, 'service.db'))
db.exec(`vacuum into '${join(target, 'service.db').replaceAll("'", "''")}'`)
db.close()
// After the records, which name only files that are there already; a stored file never changes.
await cp(join(dataDir, 'files'), join(target, 'files'), { recursive: true })
console.log(`Copied ${dataDir} to ${target}. Start from the copy with DATA_DIR=${target}.`)
