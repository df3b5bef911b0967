import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { run } from './run.js'

const folder = 'node_modules'
/** npm writes it last. */
const installedList = join(folder, '.package-lock.json')

/** @param {string} file */
const packagesOf = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : {})

/** Whether a package of the lock file is absent from node_modules, or there in another version. */
function isPackageMissing() {
  const wanted = packagesOf('package-lock.json')
  const installed = packagesOf(installedList)
  // Optional packages are mostly builds for other systems, which npm leaves out.
  return Object.keys(wanted).some(
    (path) => path && !wanted[path].optional && installed[path]?.version !== wanted[path].version,
  )
}

/** Removes what an installation has left that was broken off: npm would take it for whole. */
async function removeHalf() {
  if (existsSync(installedList) || !existsSync(folder)) return
  // The folder itself can be a volume of its own. What can't be removed is up to npm.
  const removals = readdirSync(folder).map((name) => rm(join(folder, name), { recursive: true, force: true }))
  await Promise.allSettled(removals)
}

/** Ends the process on an older Node.js than the packages need: what fails later doesn't say so. */
function requireNode() {
  const present = process.versions.node
  const wanted = JSON.parse(readFileSync('package.json', 'utf8')).engines.node.replace('>=', '')
  if (present.localeCompare(wanted, 'en', { numeric: true }) >= 0) return
  console.error(`This needs Node.js ${wanted} or later, and runs on ${present}: https://nodejs.org`)
  process.exit(1)
}

/** Installs the packages of the lock file when one is missing; ends the process when that fails. */
export async function installPackages() {
  requireNode()
  if (!isPackageMissing()) return
  console.log('Installing packages…')
  await removeHalf()
  const { ok, output } = await run('npm install --no-save --include=dev')
  if (ok) return
  console.error(`${output}\nThe packages could not be installed: npm says why above.`)
  process.exit(1)
}
