import staticFiles from '@fastify/static'
import type { FastifyInstance } from 'fastify'
import { extname } from 'node:path'
import type { SmallPictures } from './smallPictures'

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

/** An object never changes. */
const FOR_GOOD = 'public, max-age=31536000, immutable'

interface SmallPictureRoute {
  Params: { '*': string }
  Querystring: { 'x-oss-process'?: unknown }
}

export const kindOf = (name: string) => extname(name).slice(1).toLowerCase()

/** Serves the stored files. They come from users, so none of them may run as a page of the app. */
export async function serveObjects(
  app: FastifyInstance,
  folder: string,
  smallPictures: SmallPictures,
): Promise<void> {
  app.addHook<SmallPictureRoute>('preHandler', async ({ params, query }, reply) => {
    const small = await smallPictures.find(params['*'], query['x-oss-process'])
    if (!small) return
    return reply
      .type(`image/${kindOf(params['*']).replace('jpg', 'jpeg')}`)
      .headers({ 'cache-control': FOR_GOOD, 'content-security-policy': 'sandbox' })
      .send(small)
  })

  await app.register(staticFiles, {
    root: folder,
    decorateReply: false,
    index: false,
    cacheControl: false,
    setHeaders(reply, path) {
      const kind = kindOf(path)
      reply.header('cache-control', FOR_GOOD)
      // Browsers refuse to show a PDF in a sandbox.
      reply.header('content-security-policy', kind === 'pdf' ? "frame-ancestors 'self'" : 'sandbox')
      if (!shownByBrowsers.includes(kind)) reply.header('content-disposition', 'attachment')
    },
  })
}
