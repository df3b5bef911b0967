import type { FastifyInstance } from 'fastify'

const PATIENCE = 10_000

/** Lets requests end, but waits no longer for one that stalls on a lost connection. */
export async function stop(app: FastifyInstance, patience = PATIENCE): Promise<void> {
  const end = setTimeout(() => app.server.closeAllConnections(), patience)
  await app.close()
  clearTimeout(end)
}
