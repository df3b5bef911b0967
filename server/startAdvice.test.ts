/*
 * Provokes real start failures and checks the advice for each, so that changed error texts of Node
 * or SQLite show up here.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { createApp } from './app'
import { adviceFor } from './startAdvice'

const folder = mkdtempSync(join(tmpdir(), 'advice-'))
writeFileSync(join(folder, 'service.db'), 'damaged '.repeat(1000))
afterAll(() => rmSync(folder, { recursive: true, force: true }))

// The second path is itself a file and the third lies below one, which makes mkdir fail in two
// different ways.
test.each([
  ['is damaged', folder, 0],
  ['A file is in the way', join(folder, 'service.db'), 0],
  ['A file is in the way', join(folder, 'service.db/data'), 0],
  ['a number from 1024', join(folder, 'new'), NaN],
])('a start in vain says why: %s', async (advice, dataDir, port) => {
  const start = async () => {
    const app = await createApp({ dataDir, sample: false })
    // Closes the app even when listening fails.
    await app.listen({ port }).finally(() => app.close())
  }
  const error = await start().catch((reason: unknown) => reason)
  expect(adviceFor(error, { port, dataDir })).toContain(advice)
})
