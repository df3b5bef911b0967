import staticFiles from '@fastify/static'
import type { FastifyInstance } from 'fastify'
import { existsSync } from 'node:fs'
import { join } from 'node:path'

const HASHED_FOLDER = '/assets/'
/** Pictures that keep their names: a phone asks for them once a day, and shows the old ones meanwhile. */
const PICTURES = '/static/'

/** Serves the built app, when there is one. */
export async function serveClient(app: FastifyInstance, folder: string): Promise<void> {
  if (!existsSync(join(folder, 'index.html'))) return
  await app.register(staticFiles, {
    root: folder,
    cacheControl: false,
    preCompressed: true,
    setHeaders(reply, path) {
      reply.header('cache-control', cachingOf(path.slice(folder.length)))
    },
  })
}

function cachingOf(path: string): string {
  if (path.startsWith(HASHED_FOLDER)) return 'public, max-age=31536000, immutable'
  return path.startsWith(PICTURES) ? 'public, max-age=86400, stale-while-revalidate=2592000' : 'no-cache'
}
