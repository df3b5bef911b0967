import type { WebSocket } from '@fastify/websocket'
import type { Session } from './session'

interface Connection {
  socket: WebSocket
  userId: number
  client: Session['client']
}

/** Knows who is connected, and tells the phones of a user whether the user's PC client is. */
export class Presence {
  private readonly connections = new Set<Connection>()

  connect(socket: WebSocket, { user_id: userId, client }: Session): void {
    const connection: Connection = { socket, userId, client }
    this.connections.add(connection)
    if (client === 'pc') this.announce(userId)
    socket.on('close', () => {
      this.connections.delete(connection)
      if (client === 'pc') this.announce(userId)
    })
  }

  /** Tells all phones of the user, or the one that has just reported. */
  announce(userId: number, only?: WebSocket): void {
    const ext = this.of(userId, 'pc').length ? 1 : 0
    const phones = only ? [only] : this.of(userId, 'app')
    for (const phone of phones) phone.send(JSON.stringify({ send: 'online', ext }))
  }

  closePc(userId: number): void {
    for (const socket of this.of(userId, 'pc')) {
      socket.send(JSON.stringify({ send: 'out' }))
      socket.close()
    }
  }

  private of(userId: number, client: Session['client']): WebSocket[] {
    return [...this.connections]
      .filter((connection) => connection.userId === userId && connection.client === client)
      .map(({ socket }) => socket)
  }
}
