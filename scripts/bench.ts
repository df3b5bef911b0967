import { largestCalls } from './bench/largestCalls'
import { launchSize } from './bench/launchSize'
import { longList } from './bench/longList'
import { opening } from './bench/opening'
import { recordForm } from './bench/recordForm'
import { serviceTime } from './bench/serviceTime'
import { buildClient } from './build.js'

/**
 * Each prints its own figures. They run in turn, so that none disturbs another, and the one that fills much memory last;
 * name one to run it alone.
 */
const benches = { launchSize, opening, recordForm, longList, largestCalls, serviceTime }

const { ok, output } = await buildClient()
if (!ok) throw new Error(output)

const wanted = process.argv.slice(2)
for (const [name, measure] of Object.entries(benches)) {
  if (wanted.length && !wanted.includes(name)) continue
  console.log(name)
  for (const { name: what, value, unit, budget } of await measure()) {
    const judged = budget === undefined ? '' : `  ${value <= budget ? '✓' : '✗'} at most ${budget}`
    console.log(`  ${value.toFixed(1).padStart(7)} ${unit.padEnd(3)} ${what}${judged}`)
  }
}
