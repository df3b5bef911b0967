interface SocketEvents {
  onOpen: [event: Event]
  onMessage: [frame: MessageEvent]
  onError: [kind: 'connect' | 'create' | 'socket' | 'send', details: unknown]
  onClose: [event: CloseEvent]
  /** The number of the attempt, from 1. */
  onReconnect: [attempt: number]
  onReconnectFailed: [attempts: number]
}

type Name = keyof SocketEvents
type Listener<Event extends Name> = (...values: SocketEvents[Event]) => void

interface ReconnectConfig {
  maxReconnectAttempts: number
  reconnectInterval: number
}

/** A socket connection that is made anew when it is lost. */
export class SocketClient {
  readonly reconnectConfig: ReconnectConfig
  socketTask: WebSocket | undefined
  reconnectAttempts = 0
  eventListeners: { [Event in Name]?: Listener<Event>[] } = {}
  status: 'closed' | 'connecting' | 'open' | 'error' = 'closed'
  isManualClose = false
  private reconnectTimer: ReturnType<typeof setTimeout> | undefined

  constructor(
    readonly url: string,
    reconnectConfig: Partial<ReconnectConfig> = {},
  ) {
    this.reconnectConfig = { maxReconnectAttempts: 5, reconnectInterval: 3000, ...reconnectConfig }
  }

  on<Event extends Name>(event: Event, listener: Listener<Event>) {
    const listeners: Listener<Event>[] = (this.eventListeners[event] ??= [])
    listeners.push(listener)
  }

  emit<Event extends Name>(event: Event, ...values: SocketEvents[Event]) {
    const listeners: Listener<Event>[] = this.eventListeners[event] ?? []
    for (const listener of [...listeners]) {
      try {
        listener(...values)
      } catch {
        // The listeners after it still run.
      }
    }
  }

  /** Fulfils once the connection is asked for, before it opens. */
  async connect() {
    if (this.status === 'open' || this.status === 'connecting') return
    this.status = 'connecting'
    this.isManualClose = false
    try {
      this.socketTask = new WebSocket(this.url)
    } catch (error) {
      this.status = 'error'
      this.emit('onError', 'create', error)
      throw error
    }
    this.setupSocketTaskListeners()
  }

  setupSocketTaskListeners() {
    const task = this.socketTask
    if (!task) return
    // What a connection still reports after another took its place is of no interest.
    const whileCurrent =
      <Report>(act: (report: Report) => void) =>
      (report: Report) =>
        task === this.socketTask && act(report)

    task.onopen = whileCurrent((event) => {
      this.status = 'open'
      this.reconnectAttempts = 0
      this.emit('onOpen', event)
    })
    task.onmessage = whileCurrent((frame) => this.emit('onMessage', frame))
    task.onerror = whileCurrent((event) => {
      const kind = this.status === 'connecting' ? 'connect' : 'socket'
      this.status = 'error'
      this.emit('onError', kind, event)
      if (!this.isManualClose) this.handleReconnect()
    })
    task.onclose = whileCurrent((event) => {
      this.status = 'closed'
      this.emit('onClose', event)
      if (!this.isManualClose) this.handleReconnect()
    })
  }

  /** An error and the close that follows it count as two attempts, but only one connection is opened. */
  handleReconnect() {
    const { maxReconnectAttempts, reconnectInterval } = this.reconnectConfig
    if (this.reconnectAttempts >= maxReconnectAttempts) {
      return this.emit('onReconnectFailed', this.reconnectAttempts)
    }
    this.reconnectAttempts += 1
    this.emit('onReconnect', this.reconnectAttempts)
    this.reconnectTimer ??= setTimeout(() => {
      this.reconnectTimer = undefined
      this.connect().catch(() => undefined)
    }, reconnectInterval)
  }

  /** Sends a text as it is and anything else as JSON; false when it can't go out now. */
  send(data: unknown): boolean {
    if (this.status !== 'open' || !this.socketTask) return false
    try {
      this.socketTask.send(typeof data === 'string' ? data : JSON.stringify(data))
      return true
    } catch (error) {
      this.emit('onError', 'send', error)
      return false
    }
  }

  close() {
    this.isManualClose = true
    this.reconnectAttempts = this.reconnectConfig.maxReconnectAttempts
    clearTimeout(this.reconnectTimer)
    this.reconnectTimer = undefined
    this.socketTask?.close()
    this.status = 'closed'
  }

  getStatus() {
    return this.status
  }

  destroy() {
    this.close()
    this.eventListeners = {}
    this.socketTask = undefined
  }
}
