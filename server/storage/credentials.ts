import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import type { StorageCredentials } from '../../src/service/types/storage'
import { ALGORITHM, signatureOf, type BucketRequest } from '../../src/service/storage/signature'

const LIFETIME = 60 * 60 * 1000

/** Credentials carry their session and their own end; their secret follows from that and from a key which ends with the service. */
const serviceKey = randomBytes(32)
const secretOf = (token: string) => createHmac('sha256', serviceKey).update(token).digest('base64url')

export function issueCredentials(sessionId: number): StorageCredentials {
  const end = Date.now() + LIFETIME
  const SecurityToken = `${sessionId}.${end}`
  return {
    AccessKeyId: `STS.${sessionId}`,
    AccessKeySecret: secretOf(SecurityToken),
    SecurityToken,
    Expiration: new Date(end).toISOString(),
  }
}

/** The session whose credentials signed a request, when they still hold. */
export function signerOf(request: Omit<BucketRequest, 'region'>): number | undefined {
  const { authorization = '', 'x-oss-security-token': token = '' } = request.headers
  const [algorithm, credential = ''] = authorization.split(' Credential=')
  const region = credential.split('/')[2] ?? ''
  const signature = credential.split('Signature=')[1] ?? ''
  const isComplete = algorithm === ALGORITHM && request.headers['x-oss-date'] !== undefined
  const [session, end] = token.split('.').map(Number)
  if (!isComplete || !(Number(end) > Date.now())) return undefined
  const expected = Buffer.from(signatureOf({ ...request, region }, secretOf(token)))
  const isRight = expected.length === signature.length && timingSafeEqual(expected, Buffer.from(signature))
  return isRight ? session : undefined
}
