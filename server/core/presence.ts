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
    socket.on('close', () => this.forget(connection))
    if (client === 'pc') this.announce(userId)
  }

  /** Tells all phones of the user, or the one that has just reported. */
  announce(userId: number, only?: WebSocket): void {
    const ext = this.of(userId, 'pc').length ? 1 : 0
    const phones = only ? [only] : this.of(userId, 'app').map(({ socket }) => socket)
    for (const phone of phones) phone.send(JSON.stringify({ send: 'online', ext }))
  }

  /** Tells these users' phones that their rights have changed, so that an open page goes by the new ones. */
  tellRights(userIds: number[]): void {
    const changed = new Set(userIds)
    for (const { socket, userId, client } of this.connections) {
      if (client === 'app' && changed.has(userId)) socket.send(JSON.stringify({ send: 'rights' }))
    }
  }

  signOutPc(userId: number): void {
    for (const connection of this.of(userId, 'pc')) {
      connection.socket.send(JSON.stringify({ send: 'out' }))
      connection.socket.close()
      this.forget(connection)
    }
  }

  private forget(connection: Connection): void {
    const known = this.connections.delete(connection)
    if (known && connection.client === 'pc') this.announce(connection.userId)
  }

  private of(userId: number, client: Session['client']): Connection[] {
    return [...this.connections].filter((other) => other.userId === userId && other.client === client)
  }
}
