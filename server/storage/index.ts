/*
 * Connects the storage to the service. A signed-in user gets credentials from getAliSettings and
 * uploads to the bucket with them, while the /api routes look up the session on their own. They
 * preview a file, take in a single picture or confirm an upload. All work on the same ObjectFiles,
 * so what one route stores the others find.
 */
import multipart from '@fastify/multipart'
import type { FastifyRequest } from 'fastify'
import { randomBytes } from 'node:crypto'
import { stat } from 'node:fs/promises'
import type { Family } from '../core/family'
import { tokenOf } from '../core/operations'
import { Params } from '../core/params'
import { endSession, refuse } from '../core/reply'
import { findSession } from '../core/session'
import { acceptObjects } from './bucket'
import { issueCredentials } from './credentials'
import { BUCKET, keyOf, ObjectFiles } from './objectFiles'
import { previewOf } from './preview'
import { serveObjects } from './serveObjects'
import { SmallPictures } from './smallPictures'

/**
 * Both the list of accepted picture types and the source of their file endings.
 */
const pictureKinds = new Map([
  ['image/jpeg', 'jpg'],
  ['image/png', 'png'],
  ['image/gif', 'gif'],
  ['image/webp', 'webp'],
])

/** Stands in for the object storage: takes files with its protocol, keeps them in a folder and serves them. */
export const storageFamily: Family = {
  operations: {
    getAliSettings: ({ session }) => issueCredentials(session.id),
  },

  async routes(app, { db, settings }) {
    const files = new ObjectFiles(settings.dataDir)
    const smallPictures = new SmallPictures(settings.dataDir, files)
    app.addHook('onClose', () => smallPictures.settle())
    const requireSession = (request: FastifyRequest) => findSession(db, tokenOf(request)) ?? endSession()

    const isOpen = (sessionId: number) =>
      Boolean(db.get('select 1 from sessions where id = ? and ended_at is null', sessionId))

    // Each register call has its own scope. The stream parser, signature check and XML errors of
    // the uploads therefore don't reach the routes that serve files under the same prefix.
    await app.register(async (bucket) => acceptObjects(bucket, files, isOpen), { prefix: `/${BUCKET}` })
    await app.register(async (bucket) => serveObjects(bucket, files.folder, smallPictures), {
      prefix: `/${BUCKET}`,
    })

    app.get('/api/oss/oss_printf', async (request, reply) => {
      requireSession(request)
      const params = new Params<'url' | 'fileName'>(request.query)
      const preview = await previewOf(params.text('url'), files, params.text('fileName'))
      return 'address' in preview
        ? reply.redirect(preview.address)
        : reply.type('text/html').send(preview.page)
    })

    await app.register(async (uploads) => {
      // A limit would cut a large picture off and let the rest pass for the whole.
      await uploads.register(multipart, { limits: { fileSize: Infinity } })
      uploads.post('/api/common/uploadImg', async (request) => {
        requireSession(request)
        // A request that isn't multipart makes file() reject. One without a file gives undefined,
        // which the next line refuses, so file is set from there on.
        const file = await request.file().catch(() => refuse('请选择图片'))
        const kind = pictureKinds.get(file?.mimetype ?? '') ?? refuse('请选择图片')
        // The random name keeps uploads from replacing each other, and nothing of the sender's
        // file name is used.
        const key = `系统/${randomBytes(16).toString('hex')}.${kind}`
        await files.write(key, file!.file)
        return { code: 1, msg: '上传成功', data: { url: `/${BUCKET}/${key}` } }
      })
    })

    // Takes no content: it looks up a file that is already stored and answers with its size.
    app.post('/api/common/uploadFile', async (request) => {
      requireSession(request)
      const url = new Params<'url'>(request.body).required('url', '请选择文件')
      // A missing file and a folder end in the same refusal.
      const file = await stat(files.pathOf(keyOf(url))).catch(() => undefined)
      if (!file?.isFile()) refuse('文件不存在')
      return { code: 1, msg: '操作成功', data: { url, size: file.size } }
    })
  },
}
