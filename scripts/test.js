import { spawnSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { buildClient } from './build.js'
import { installChromium } from './chromium.js'
import { installPackages } from './install.js'
import { run } from './run.js'

/** @type {string[]} */
const failures = []

/**
 * Waits for one step of the test and prints how it went.
 * @param {string} name
 * @param {Promise<{ ok: boolean, output: string }>} work
 */
async function step(name, work) {
  const start = Date.now()
  const { ok, output } = await work
  console.log(`${ok ? '✓' : '✗'} ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`)
  if (ok) return
  failures.push(name)
  console.log(`\n${output.trim()}\n`)
}

/** @param {string} file */
function reportOf(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return undefined // The runner stopped before its first test.
  }
}

await installPackages()

const reports = mkdtempSync(join(tmpdir(), 'test-reports-'))
const unitReport = join(reports, 'unit.json')
const journeyReport = join(reports, 'journeys.json')
process.env.PLAYWRIGHT_JSON_OUTPUT_FILE = journeyReport

const build = buildClient({ keepsEarlier: false })
await Promise.all([
  step('browser', installChromium()),
  step('build', build),
  step(
    'launch weight',
    build.then(() => run('npx tsx scripts/launchWeight.ts')),
  ),
  step('types', run('npx vue-tsc --noEmit')),
  step('lint', run('npx eslint .')),
  step('format', run('npx prettier --check --log-level=warn .')),
  step('unit tests', run(`npx vitest run --reporter=default --reporter=json --outputFile="${unitReport}"`)),
])

if (!failures.includes('browser') && !failures.includes('build')) {
  // They take the longest, so they have the machine to themselves and show how far they are.
  const { status } = spawnSync('npx playwright test --reporter=dot,json', { shell: true, stdio: 'inherit' })
  if (status !== 0) failures.push('journeys')
}

const unit = reportOf(unitReport)
const journeys = reportOf(journeyReport)?.stats
rmSync(reports, { recursive: true })

const passed = (unit?.numPassedTests ?? 0) + (journeys?.expected ?? 0) + (journeys?.flaky ?? 0)
const failed = (unit?.numFailedTests ?? 0) + (journeys?.unexpected ?? 0)
if (failures.length) console.log(`\nFailed: ${failures.join(', ')}`)
console.log(`\n${passed} passed, ${failed} failed`)
process.exitCode = failures.length ? 1 : 0
