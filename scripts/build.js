import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { run } from './run.js'

const sources = [
  '.env',
  '.env.local',
  'index.html',
  'package-lock.json',
  'public',
  'scripts/pictures',
  'src',
  'vite.config.ts',
]
const stamp = 'dist/.built-from'

/**
 * @param {string} path
 * @returns {string[]}
 */
function filesOf(path) {
  if (!existsSync(path)) return []
  if (!statSync(path).isDirectory()) return [path]
  return readdirSync(path).flatMap((name) => filesOf(join(path, name)))
}

/** Tells one state of the sources from another. */
function fingerprint() {
  const hash = createHash('sha256')
  for (const file of sources.flatMap(filesOf)) hash.update(`${file}\n`).update(readFileSync(file))
  return hash.digest('hex')
}

/** Builds the client into dist/, unless it is there already, built from the same sources. */
export async function buildClient() {
  const now = fingerprint()
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === now) return { ok: true, output: '' }
  console.log('Building the app…')
  const result = await run('npx vite build')
  if (result.ok) writeFileSync(stamp, now)
  return result
}
