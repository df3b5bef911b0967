import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { keepEarlierFiles } from './earlierFiles.js'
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
const next = 'dist/next'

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

/** Puts the new build in the place of the one before. */
function replaceBuild() {
  for (const name of readdirSync('dist')) {
    if (`dist/${name}` !== next) rmSync(`dist/${name}`, { recursive: true })
  }
  for (const name of readdirSync(next)) renameSync(`${next}/${name}`, `dist/${name}`)
  rmSync(next, { recursive: true })
}

/**
 * Builds the client into dist/, unless it is there already, built from the same sources. Files of earlier builds stay beside it,
 * except for tests, which have to see what is gone.
 */
export async function buildClient({ keepsEarlier = true } = {}) {
  const now = fingerprint()
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === now) return { ok: true, output: '' }
  console.log('Building the app…')
  const result = await run(`npx vite build --outDir ${next}`)
  if (!result.ok) return result
  if (keepsEarlier) keepEarlierFiles('dist', next)
  replaceBuild()
  writeFileSync(stamp, now)
  return result
}
