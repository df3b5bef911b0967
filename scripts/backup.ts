import { existsSync } from 'node:fs'
import { rename, rm } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { copyData } from '../server/copyData'
import { readSettings } from '../server/settings'

const [named] = process.argv.slice(2)
const target = named && resolve(named)
const dataDir = resolve(readSettings(process.env).dataDir)
if (!target || existsSync(target)) {
  console.error(
    `${target ? `${target} is there already. ` : ''}Name a new folder: npm run backup -- ../backup`,
  )
  process.exit(1)
}
if (!existsSync(join(dataDir, 'service.db'))) {
  console.error(`${dataDir} holds no data. Name the folder of the service with the setting DATA_DIR.`)
  process.exit(1)
}
// Half a copy must not look like a whole one, and two that run at once must not mix.
const draft = `${target}.unfinished-${Date.now()}`
try {
  await copyData(dataDir, draft)
  await rename(draft, target)
} finally {
  await rm(draft, { recursive: true, force: true })
}
console.log(`Copied ${dataDir} to ${target}.`)
