import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** A request to a bucket of the object storage. */
export interface BucketRequest {
  method: string
  region: string
  bucket: string
  /** The name of the object, with its folder. */
  key: string
  query: Record<string, string>
  /** With lower-case names. */
  headers: Record<string, string>
}

export const ALGORITHM = 'OSS4-HMAC-SHA256'

const keyed = (key: Uint8Array, text: string) => hmac(sha256, key, utf8ToBytes(text))
const encode = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`)

/** Encodes the name of an object for its address. */
export const encodeKey = (key: string) => key.split('/').map(encode).join('/')

export const encodeQuery = (query: Record<string, string>) =>
  Object.entries(query)
    .map(([name, value]) => (value ? `${encode(name)}=${encode(value)}` : encode(name)))
    .sort()
    .join('&')

/** Signs a request with the secret of an access key (version 4 of the storage's signatures). */
export function signatureOf(
  { method, region, bucket, key, query, headers }: BucketRequest,
  secret: string,
): string {
  const signed = Object.keys(headers)
    .filter((name) => name === 'content-type' || name === 'content-md5' || name.startsWith('x-oss-'))
    .sort()
  const request = [
    method,
    `/${encodeKey(`${bucket}/${key}`)}`,
    encodeQuery(query),
    ...signed.map((name) => `${name}:${headers[name]}`),
    '',
    '',
    'UNSIGNED-PAYLOAD',
  ].join('\n')
  const time = headers['x-oss-date']!
  const scope = [time.slice(0, 8), region, 'oss', 'aliyun_v4_request']
  const text = [ALGORITHM, time, scope.join('/'), bytesToHex(sha256(utf8ToBytes(request)))].join('\n')
  return bytesToHex(keyed(scope.reduce(keyed, utf8ToBytes(`aliyun_v4${secret}`)), text))
}
