import { appSettings } from '@/appSettings'
import { emitAppEvent, onAppEvent } from '@/platform/events'
import { SocketClient } from './socketClient'
import { $u, store } from '../session/store'

/**
 * Tells the user's PC client that the app is online, and learns whether the PC client is. The one connection is
 * made anew when the app comes to the foreground or the line is back, and when `send-socket-message` asks for it after a
 * sign-in.
 */
let client: SocketClient | undefined

export function startPresence() {
  onAppEvent('send-socket-message', socketInit)
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') socketInit()
  })
  window.addEventListener('online', socketInit)
  socketInit()
}

function socketInit() {
  client?.destroy()
  // The token proves who the frames speak of.
  const url = new URL(appSettings.presenceUrl)
  if (store.vuex_token) url.searchParams.set('token', store.vuex_token)
  client = new SocketClient(url.href, { maxReconnectAttempts: 99, reconnectInterval: 2000 })
  client.on('onOpen', () => {
    if (store.vuex_info.user_id) sendPresence('online')
  })
  client.on('onMessage', ({ data }) => {
    const frame = JSON.parse(data) as { send?: string; ext?: unknown } | null
    if (frame?.send === 'online') $u.vuex('vuex_pcLogin', Number(frame.ext) === 1)
    if (frame?.send === 'rights') emitAppEvent('rights-changed')
  })
  client.connect().catch(() => undefined)
}

/** "online" announces the user of this app, "out" signs his PC client out. */
export function sendPresence(send: 'online' | 'out') {
  return client?.send({ from: 'APP', user_id: store.vuex_info.user_id, send }) ?? false
}
