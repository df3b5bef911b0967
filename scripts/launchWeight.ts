import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  statSync,
  symlinkSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { pageTable } from '../src/app/navigation/pageTable'
import { run } from './run.js'

const BUDGET = 120

/**
 * How many KB travel before the app starts, once it has all the pages of its table: copies of today's pages stand in
 * for those that are still to come.
 */
async function launchWeight(): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'launch-weight-'))
  try {
    for (const name of ['index.html', 'package.json', 'scripts', 'src', 'tsconfig.json', 'vite.config.ts']) {
      cpSync(name, join(folder, name), { recursive: true })
    }
    symlinkSync(resolve('node_modules'), join(folder, 'node_modules'))
    addMissingPages(join(folder, 'src'))
    const { ok, output } = await run(
      `npx vite build "${folder}" --config "${join(folder, 'vite.config.ts')}"`,
    )
    if (!ok) throw new Error(output)

    const dist = join(folder, 'dist')
    const start = readFileSync(join(dist, 'index.html'), 'utf8')
    const files = [...start.matchAll(/(?:src|href)="(\/assets\/[^"]+)"/g)].map(([, file]) => file!)
    return files.reduce((sum, file) => sum + statSync(join(dist, `${file}.br`)).size, 0) / 1024
  } finally {
    rmSync(folder, { recursive: true })
  }
}

function addMissingPages(src: string) {
  const routes = Object.keys(pageTable).filter((route) => route.startsWith('pages/'))
  const files = routes.map((route) => join(src, `${route}.vue`))
  const present = files.filter((file) => existsSync(file))
  const missing = files.filter((file) => !existsSync(file))
  for (const [index, file] of missing.entries()) {
    mkdirSync(dirname(file), { recursive: true })
    cpSync(present[index % present.length]!, file)
  }
}

const weight = await launchWeight()
console.log(`The app starts with ${weight.toFixed(1)} KB; at most ${BUDGET} are allowed.`)
if (weight > BUDGET) process.exitCode = 1
