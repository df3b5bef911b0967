import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import type { StorageCredentials } from '../../src/service/types/storage'
import { ALGORITHM, signatureOf, type BucketRequest } from '../../src/service/storage/signature'

const LIFETIME = 60 * 60 * 1000

/** Credentials carry their own end; their secret follows from that and from a key which ends with the service. */
const serviceKey = randomBytes(32)
const secretOf = (token: string) => createHmac('sha256', serviceKey).update(token).digest('base64url')

export function issueCredentials(userId: number): StorageCredentials {
  const end = Date.now() + LIFETIME
  const SecurityToken = `${userId}.${end}`
  return {
    AccessKeyId: `STS.${userId}`,
    AccessKeySecret: secretOf(SecurityToken),
    SecurityToken,
    Expiration: new Date(end).toISOString(),
  }
}

/** Whether a request was signed with credentials that still hold. */
export function isSigned(request: Omit<BucketRequest, 'region'>): boolean {
  const { authorization = '', 'x-oss-security-token': token = '' } = request.headers
  const [algorithm, credential = ''] = authorization.split(' Credential=')
  const region = credential.split('/')[2] ?? ''
  const signature = credential.split('Signature=')[1] ?? ''
  const isComplete = algorithm === ALGORITHM && request.headers['x-oss-date'] !== undefined
  if (!isComplete || !(Number(token.split('.')[1]) > Date.now())) return false
  const expected = Buffer.from(signatureOf({ ...request, region }, secretOf(token)))
  return expected.length === signature.length && timingSafeEqual(expected, Buffer.from(signature))
}
