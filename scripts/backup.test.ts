/*
 * Runs the backup script as a process of its own on a small data folder, first without the folder
 * of stored files and then with it, and compares what is left on the disk.
 */
import { spawnSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { Database } from '../server/core/database'
import { idTable } from '../server/core/ids'

const folder = mkdtempSync(join(tmpdir(), 'backup-'))
afterAll(() => rmSync(folder, { recursive: true, force: true }))

test('a backup that breaks off leaves nothing that looks like one, and the next try succeeds', () => {
  const dataDir = join(folder, 'data')
  mkdirSync(dataDir)
  const db = new Database(join(dataDir, 'service.db'))
  db.exec(idTable)
  db.close()
  const target = join(folder, 'backup')
  const backup = () =>
    spawnSync('node', ['--import', 'tsx', 'scripts/backup.ts', target], {
      env: { ...process.env, DATA_DIR: dataDir },
      encoding: 'utf8',
    })
  // The stored files can't be read.
  expect(backup().status).toBe(1)
  // The draft is made beside the target, so a leftover such as `backup.unfinished-…` would show up
  // in this listing, too.
  expect(readdirSync(folder)).toEqual(['data'])

  mkdirSync(join(dataDir, 'files'))
  expect(backup().stdout).toContain(target)
  expect(readdirSync(target).sort()).toEqual(['files', 'service.db'])
})
