/*
 * Starts a Node process that calls run(), interrupts it together with its shell, and checks that
 * the process ends by the signal only after the shell has finished clearing up.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'

const folder = mkdtempSync(join(tmpdir(), 'run-'))
afterAll(() => rmSync(folder, { recursive: true, force: true }))

test('Ctrl-C ends a script only once its command has cleared up', async () => {
  // The trap is set before begun appears, so the signal can't come too early. Its pause makes a
  // script that doesn't wait end before cleared exists. The text lands between single quotes below
  // and must contain none.
  const command = `trap "sleep 0.3; touch cleared; exit" INT; touch begun; while true; do sleep 0.05; done`
  const script = `import { run } from '${resolve('scripts/run.js')}'; await run('${command}')`
  // Detached, the child leads a process group of its own, which the negative pid below addresses
  // without touching the test runner.
  const child = spawn(process.execPath, ['--input-type=module', '--eval', script], {
    cwd: folder,
    detached: true,
  })
  // Listens before the signal is sent, so that the end can't be missed.
  const ended = once(child, 'close')
  await vi.waitFor(() => expect(existsSync(join(folder, 'begun'))).toBe(true), 5000)
  // A terminal tells all of them.
  process.kill(-child.pid!, 'SIGINT')
  // An exit code of null with a signal means that the process was killed and did not exit by
  // itself.
  expect(await ended).toEqual([null, 'SIGINT'])
  expect(existsSync(join(folder, 'cleared'))).toBe(true)
})
