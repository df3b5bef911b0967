import { readFileSync, statSync } from 'node:fs'

// Weighs what travels to a phone before the app starts, of the build in dist/.

/** In KB. */
const BUDGET = 120

const start = readFileSync('dist/index.html', 'utf8')
const files = [...start.matchAll(/(?:src|href)="(\/assets\/[^"]+)"/g)].map(([, file]) => file!)
const weight = files.reduce((sum, file) => sum + statSync(`dist${file}.br`).size, 0) / 1024

console.log(`The app starts with ${weight.toFixed(1)} KB; at most ${BUDGET} are allowed.`)
if (weight > BUDGET) process.exitCode = 1
