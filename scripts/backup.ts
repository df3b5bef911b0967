import { copyData } from '../server/copyData'
import { readSettings } from '../server/settings'

const [target] = process.argv.slice(2)
const { dataDir } = readSettings(process.env)
if (!target) {
  console.error('Name a new folder for the copy: npm run backup -- ../backup')
  process.exit(1)
}
await copyData(dataDir, target)
console.log(`Copied ${dataDir} to ${target}. Start from the copy with DATA_DIR=${target}.`)
