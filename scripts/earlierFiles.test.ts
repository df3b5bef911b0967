/*
 * Runs five builds of one simulated app in a temporary folder, passing keepEarlierFiles a day of
 * its own for each, so that no real time has to pass.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { keepEarlierFiles } from './earlierFiles.js'

test('the files of a build are there for 100 days after it was replaced, however old it was by then', () => {
  const folder = mkdtempSync(join(tmpdir(), 'builds-'))
  let last = join(folder, 'none')
  /** Builds an app of these files on a day; gives what is served then. */
  function build(day: number, ...names: string[]) {
    const next = join(folder, `day ${day}`)
    mkdirSync(join(next, 'assets'), { recursive: true })
    for (const name of names) writeFileSync(join(next, 'assets', name), '')
    keepEarlierFiles(last, next, day * 24 * 60 * 60_000)
    last = next
    return readdirSync(join(next, 'assets')).sort()
  }
  expect(build(1, 'a1', 'b1')).toEqual(['a1', 'b1'])
  expect(build(200, 'a2', 'b1')).toEqual(['a1', 'a2', 'b1'])
  expect(build(201, 'a3', 'b2')).toEqual(['a1', 'a2', 'a3', 'b1', 'b2'])
  // Once more as it was.
  expect(build(299, 'a2', 'b2')).toEqual(['a1', 'a2', 'a3', 'b1', 'b2'])
  // On day 302, a1 (replaced on day 200) and b1 (201) are 102 and 101 days past use and go. The
  // build of day 299 held a2 again, which cleared its mark, so its days count from 302.
  expect(build(302, 'a4', 'b2')).toEqual(['a2', 'a3', 'a4', 'b2'])
  rmSync(folder, { recursive: true })
})
