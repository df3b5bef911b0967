/*
 * Tests the lock on a data folder with two holders in one process.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { keepOthersOff } from './onlyService'

test('a second service is told which folder is in use, until the first has ended', () => {
  const folder = mkdtempSync(join(tmpdir(), 'only-'))
  const end = keepOthersOff(folder)
  expect(() => keepOthersOff(folder, 10)).toThrow(folder)
  end()
  // Takes the lock and releases it at once, so the folder can be removed.
  keepOthersOff(folder, 10)()
  rmSync(folder, { recursive: true })
})
