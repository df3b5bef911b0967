import type { WebSocket } from '@fastify/websocket'
import type { Family, Service } from '../../core/family'
import { tokenOf } from '../../core/operations'
import { endSessions, findSession } from '../../core/session'

const PULSE = 30_000

interface Frame {
  user_id?: unknown
  send?: unknown
}

/**
 * The presence socket. The frames only name a user, which anybody could claim, so the address carries the
 * session's token as every call does. A socket without one stays open and silent: the app opens it before a sign-in.
 */
export const presenceFamily: Family = {
  routes(app, service) {
    app.get('/presence', { websocket: true }, (socket, request) => {
      const token = tokenOf(request)
      const session = findSession(service.db, token)
      keepAlive(socket)
      if (!session) return
      service.presence.connect(socket, session)
      socket.on('message', (data) => {
        const { user_id: named, send } = parse(String(data))
        if (session.client !== 'app' || Number(named) !== session.user_id || !findSession(service.db, token))
          return
        if (send === 'online') service.presence.announce(session.user_id, socket)
        if (send === 'out') signOutPc(service, session.user_id)
      })
    })
  },
}

/**
 * Also ends what a sign-in of the PC and uploads would go on with. Whoever hasn't heard of the reason, since the answer got
 * lost or he is at another phone, is told at his next call.
 */
export function signOutEverywhere({ db, presence }: Service, userId: number, reason?: string): void {
  endSessions(db, userId, { reason })
  presence.signOutPc(userId)
}

export function signOutPc({ db, presence }: Service, userId: number): void {
  endSessions(db, userId, { client: 'pc' })
  presence.signOutPc(userId)
}

/** Phones and PCs vanish without a word when they lose the network. */
function keepAlive(socket: WebSocket): void {
  let alive = true
  const pulse = setInterval(() => {
    if (!alive) return socket.terminate()
    alive = false
    socket.ping()
  }, PULSE)
  socket.on('pong', () => (alive = true))
  socket.on('error', () => socket.terminate())
  socket.on('close', () => clearInterval(pulse))
}

function parse(text: string): Frame {
  try {
    return (JSON.parse(text) as Frame | null) ?? {}
  } catch {
    return {}
  }
}
