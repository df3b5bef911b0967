import type { FastifyRequest } from 'fastify'
import { now, showSecond } from './time'

/** Prints what the service itself has failed at, for the person who runs it. */
export function printFault(error: unknown, { method, url }: FastifyRequest): void {
  // A phone has lost its line.
  if ((error as NodeJS.ErrnoException).code === 'ECONNRESET') return
  // The query holds the token.
  console.error(showSecond(now()), method, url.split('?')[0], error)
}
