import { existsSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const KEPT_FOR = 100 * 24 * 60 * 60_000
/** When the files of earlier builds were replaced, by name. */
const list = '.replaced'

/**
 * Lays the files of the last build, and of those before it, beside those of the next one: phones that have the app open over
 * an update go on fetching from the build that they know.
 * @param {string} last
 * @param {string} next
 */
export function keepEarlierFiles(last, next, now = Date.now()) {
  const files = join(last, 'assets')
  if (!existsSync(files)) return
  const known = existsSync(join(last, list)) ? JSON.parse(readFileSync(join(last, list), 'utf8')) : {}
  /** @type {Record<string, number>} */
  const kept = {}
  for (const name of readdirSync(files)) {
    const since = known[name] ?? now
    if (existsSync(join(next, 'assets', name)) || now - since > KEPT_FOR) continue
    renameSync(join(files, name), join(next, 'assets', name))
    kept[name] = since
  }
  writeFileSync(join(next, list), JSON.stringify(kept))
}
