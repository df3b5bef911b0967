/*
 * Sends signed requests to the object storage. askBucket takes credentials from a cache shared by
 * the whole module, or has the service give new ones, signs the headers with them and passes the
 * request to transfer. A status outside 200 to 299 ends in a BucketError, whose status tells a
 * caller whether trying again makes sense.
 */
import { appSettings } from '@/appSettings'
import { transfer } from '@/platform/transfer'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import type { StorageCredentials } from '@/service/types/storage'
import { ALGORITHM, encodeKey, encodeQuery, signatureOf } from './signature'

/**
 * Credentials with exactly five minutes left are already replaced, so that a request doesn't start
 * with ones about to expire.
 */
const ALMOST_OVER = 5 * 60_000

interface BucketCall {
  method: 'HEAD' | 'PUT' | 'POST' | 'DELETE'
  key: string
  query?: Record<string, string>
  /** With lower-case names. */
  headers?: Record<string, string>
  content?: Blob
  signal?: AbortSignal
  onProgress?: (sent: number) => void
}

/** The bucket didn't take a request; without a status it wasn't reached. */
export class BucketError extends Error {
  constructor(readonly status?: number) {
    super('上传失败')
  }
}

const { storageUrl } = appSettings
/**
 * A host that begins with "pics.oss-cn-hangzhou." gives the bucket "pics" and the region
 * "cn-hangzhou"; an address of another form gets the defaults.
 */
const [, bucket = 'files', region = 'local'] = /\/\/([^.]+)\.oss-([^.]+)\./.exec(storageUrl) ?? []

let credentials: StorageCredentials | undefined
let asking: Promise<StorageCredentials> | undefined

async function currentCredentials(): Promise<StorageCredentials> {
  if (credentials && Date.parse(credentials.Expiration) - Date.now() > ALMOST_OVER) return credentials
  // Uploads that begin together ask once.
  asking ??= newCredentials().finally(() => (asking = undefined))
  return (credentials = await asking)
}

async function newCredentials(): Promise<StorageCredentials> {
  const reply = await $api.getAliSettings()
  // An unreachable service leaves the status out, like a lost connection; a refusal counts as 403.
  if (!succeeded(reply)) throw new BucketError(reply ? 403 : undefined)
  return reply.data
}

/** Sends one signed request to the bucket and gives the text of its answer. */
export async function askBucket(call: BucketCall): Promise<string> {
  const { method, key, query = {}, content } = call
  const { AccessKeyId, AccessKeySecret, SecurityToken } = await currentCredentials()
  const time = new Date().toISOString().replace(/[-:]|\.\d+/g, '')
  // These have to be complete before signing, because the signature covers the content type and
  // the x-oss- headers.
  const headers: Record<string, string> = {
    'x-oss-content-sha256': 'UNSIGNED-PAYLOAD',
    'x-oss-date': time,
    'x-oss-security-token': SecurityToken,
    ...call.headers,
    ...(content?.type && { 'content-type': content.type }),
  }
  const signature = signatureOf({ method, region, bucket, key, query, headers }, AccessKeySecret)
  const credential = `${AccessKeyId}/${time.slice(0, 8)}/${region}/oss/aliyun_v4_request`
  headers.authorization = `${ALGORITHM} Credential=${credential},Signature=${signature}`
  const address = `${storageUrl}/${encodeKey(key)}?${encodeQuery(query)}`
  const { status, responseText } = await transfer(address, { ...call, headers })
  // Dropping the credentials makes the next attempt fetch new ones; without this a retry would
  // repeat the refused ones.
  if (status === 403) credentials = undefined
  if (status < 200 || status >= 300) throw new BucketError(status)
  return responseText
}
