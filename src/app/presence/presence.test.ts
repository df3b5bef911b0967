// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { emitAppEvent } from '@/platform/events'
import { fakeWebSocket } from './fakeWebSocket'
import { startPresence } from './presence'
import { $u, latestSession, store } from '../session/store'

test('announces the user once somebody has signed in, and follows his PC client', () => {
  const connections = fakeWebSocket()
  startPresence()
  // An opening sends nothing while `vuex_info` has no `user_id`.
  connections[0]!.onopen!({})
  expect(connections[0]!.send).not.toHaveBeenCalled()

  $u.vuex('vuex_info', { user_id: 57 })
  // The event runs `socketInit` again, which destroys the first client and so closes its socket.
  // The announcement therefore goes out on `connections[1]`.
  emitAppEvent('send-socket-message')
  expect(connections[0]!.close).toHaveBeenCalled()
  connections[1]!.onopen!({})
  expect(connections[1]!.send).toHaveBeenCalledExactlyOnceWith('{"from":"APP","user_id":57,"send":"online"}')

  // "1" converts to the number 1 and gives true. The "out" frame and the text that fails to parse
  // leave that value standing, as `emit` swallows the listener's error. Without `ext`,
  // `Number(undefined)` is NaN, hence false.
  const frames = ['{"send":"online","ext":"1"}', '{"send":"out","ext":0}', 'no JSON', '{"send":"online"}']
  const states = frames.map((data) => {
    connections[1]!.onmessage!({ data })
    return store.vuex_pcLogin
  })
  expect(states).toEqual([true, true, true, false])
})

test('a new window goes on as whoever worked last, whatever the connection of an idle one reports', () => {
  const connections = fakeWebSocket()
  startPresence()
  $u.vuex('vuex_info', { user_id: 57 })
  const otherWindow = { vuex_info: { user_id: 58 } }
  localStorage.setItem('vuex_store', JSON.stringify(otherWindow))
  connections[0]!.onmessage!({ data: '{"send":"online","ext":1}' })
  expect(store.vuex_pcLogin).toBe(true)
  // `vuex_pcLogin` changes in memory alone; storing it would write this window's state over user
  // 58.
  expect(latestSession()).toEqual(otherWindow)
})
