/*
 * Copies the data folder of a running service and checks that the ids the copy gives out next lie
 * far beyond the service's own.
 */
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { copyData } from './copyData'
import { Database } from './core/database'
import { nextId } from './core/ids'
import { startTestService } from './testing/testService'

test('after going back to a copy, nothing new gets the id of what phones still show', async () => {
  const service = await startTestService({ sample: true })
  // The apostrophe in the folder's name has to be doubled by copyData, or it would end the SQL
  // string early.
  const target = join(service.dataDir, "yesterday's")
  await copyData(service.dataDir, target)
  const copy = new Database(join(target, 'service.db'))
  for (const kind of ['record', 'user', 'companyMember', 'projectMember'] as const) {
    const shown = nextId(service.db, kind)
    expect(nextId(copy, kind), kind).toBeGreaterThan(shown + 10_000)
  }
  copy.close()
  await service.close()
})
