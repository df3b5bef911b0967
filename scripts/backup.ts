import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { copyData } from '../server/copyData'
import { readSettings } from '../server/settings'

const [target] = process.argv.slice(2)
const { dataDir } = readSettings(process.env)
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
await copyData(dataDir, target)
console.log(`Copied ${dataDir} to ${target}. Start from the copy with DATA_DIR=${target}.`)
