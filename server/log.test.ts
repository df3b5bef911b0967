/*
 * Closes the reading end of the service's log between two requests and expects the second one to
 * be answered all the same.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { expect, test } from 'vitest'
import { startService } from '../tests/service'

test('the service goes on when nobody takes its log any more', async () => {
  const service = await startService()
  service.log.destroy()
  const askForCode = (mobile: string) =>
    fetch(`${service.url}/api/sms/send`, { method: 'POST', body: new URLSearchParams({ mobile }) })
  try {
    await askForCode('13900000001')
    // Gives a failed write time to take effect before the next request.
    await wait(200)
    expect((await askForCode('13900000002')).status).toBe(200)
  } finally {
    await service.stop()
  }
})
