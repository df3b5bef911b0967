/*
 * Checks over a real socket that stop cuts off a stalled request.
 */
import { once } from 'node:events'
import { connect } from 'node:net'
import type { AddressInfo } from 'node:net'
import { expect, test } from 'vitest'
import { stop } from './stop'
import { startTestService } from './testing/testService'

test('a request that never ends does not keep the service from stopping', async () => {
  const { app } = await startTestService()
  await app.listen({ port: 0 })
  const client = connect((app.server.address() as AddressInfo).port)
  // Nine bytes are announced but two sent, so the body stays unfinished.
  client.write('POST /api/index/getSysBaseInfo HTTP/1.1\r\nHost: service\r\nContent-Length: 9\r\n')
  client.write('Content-Type: application/x-www-form-urlencoded\r\n\r\na=')
  // Stopping earlier could miss the request.
  await once(app.server, 'request')
  // Listens before stopping, so that the event can't slip by.
  const closed = once(client, 'close')
  await stop(app, 50)
  await closed
  expect(app.server.listening).toBe(false)
})
