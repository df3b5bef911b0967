import staticFiles from '@fastify/static'
import type { FastifyInstance } from 'fastify'
import { extname } from 'node:path'

export const shownByBrowsers = [
  'jpg',
  'jpeg',
  'png',
  'gif',
  'webp',
  'bmp',
  'mp4',
  'mov',
  'webm',
  'mp3',
  'm4a',
  'wav',
  'pdf',
  'txt',
]

export const kindOf = (name: string) => extname(name).slice(1).toLowerCase()

/** Serves the stored files. They come from users, so none of them may run as a page of the app. */
export async function serveObjects(app: FastifyInstance, folder: string): Promise<void> {
  await app.register(staticFiles, {
    root: folder,
    decorateReply: false,
    index: false,
    // An object keeps its content for good.
    maxAge: '365d',
    immutable: true,
    setHeaders(reply, path) {
      const kind = kindOf(path)
      // Browsers refuse to show a PDF in a sandbox.
      reply.header('content-security-policy', kind === 'pdf' ? "frame-ancestors 'self'" : 'sandbox')
      if (!shownByBrowsers.includes(kind)) reply.header('content-disposition', 'attachment')
    },
  })
}
