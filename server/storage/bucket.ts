/*
 * Speaks the part of the object storage protocol that uploads need. A signature check runs before
 * each route, then the query decides: with an uploadId a request belongs to an upload in parts,
 * without one PUT stores a whole file and POST begins such an upload. Parts are gathered under
 * their id and become a file under the key when they are joined.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { Readable } from 'node:stream'
import { printFault } from '../core/printFault'
import { signerOf } from './credentials'
import { BUCKET, StorageError, type ObjectFiles } from './objectFiles'
import { UploadParts } from './uploadParts'

const MOST_PARTS = 10_000

interface ObjectRoute {
  Params: { '*': string }
  Querystring: { uploads?: string; uploadId?: string; partNumber?: string }
}

const objectOf = (request: FastifyRequest) => (request.params as ObjectRoute['Params'])['*']

/** Takes files in with the protocol of the object storage: whole, or in parts that a lost connection can't undo. */
export function acceptObjects(
  app: FastifyInstance,
  files: ObjectFiles,
  isOpen: (sessionId: number) => boolean,
): void {
  speakAsStorage(app, isOpen)
  const parts = new UploadParts(files)

  app.put<ObjectRoute>('/*', async (request, reply) => {
    const { uploadId, partNumber } = request.query
    // An empty file comes without a body.
    const content = (request.body as Readable | null | undefined) ?? Readable.from([])
    // The tag is the part number or "whole", not a hash of the content.
    reply.header('etag', `"${partNumber ?? 'whole'}"`)
    if (uploadId === undefined) return files.write(objectOf(request), content)
    // A missing number becomes NaN and an empty one 0, so both are refused like 2.5 or 10001.
    const part = Number(partNumber)
    if (!Number.isInteger(part) || part < 1 || part > MOST_PARTS)
      throw new StorageError(400, 'InvalidArgument')
    return parts.write(uploadId, part, content)
  })

  app.post<ObjectRoute>('/*', async (request, reply) => {
    const { uploadId } = request.query
    const key = objectOf(request)
    reply.type('application/xml')
    if (uploadId !== undefined) {
      // The request's own body is not read here; id and key are all that joining gets.
      await parts.join(uploadId, key)
      return '<CompleteMultipartUploadResult/>'
    }
    files.placeFor(key)
    const id = await parts.start()
    return `<InitiateMultipartUploadResult><UploadId>${id}</UploadId></InitiateMultipartUploadResult>`
  })

  app.delete<ObjectRoute>('/*', async (request, reply) => {
    await parts.drop(request.query.uploadId ?? '')
    return reply.code(204).send()
  })
}

/** Bodies stay streams, requests have to be signed, and errors are said in the protocol's words. */
function speakAsStorage(app: FastifyInstance, isOpen: (sessionId: number) => boolean): void {
  // Fastify's own parsers would read JSON and text into memory. Without them each body reaches the
  // handlers as a stream.
  app.removeAllContentTypeParsers()
  app.addContentTypeParser('*', (_request, content, done) => done(null, content))

  app.addHook('onRequest', async (request) => {
    const { method, query, headers } = request
    const signed = { method, bucket: BUCKET, key: objectOf(request), query, headers }
    const session = signerOf(signed as Parameters<typeof signerOf>[0])
    // Credentials can outlast their session, so a valid signature is not enough: the session must
    // still be open.
    if (!session || !isOpen(session)) throw new StorageError(403, 'AccessDenied')
  })

  app.setErrorHandler((error: Partial<StorageError>, request, reply) => {
    // Errors without a status count as faults of the service and are printed; refusals such as 403
    // are not.
    const { statusCode = 500, code = 'InternalError' } = error
    if (statusCode >= 500) printFault(error, request)
    return reply.code(statusCode).type('application/xml').send(`<Error><Code>${code}</Code></Error>`)
  })
}
