/*
 * Runs the storage routes of a test service the way the app uses them: signed uploads, whole or in
 * parts, then reading, previews and images sent as forms. The tests share one service, one user
 * and the credentials fetched in beforeAll. As an object is never written again, each test that
 * stores something needs names of its own.
 */
import { once } from 'node:events'
import { Agent, request, type IncomingMessage } from 'node:http'
import { utimes } from 'node:fs/promises'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { encodeQuery, signatureOf } from '../../src/service/storage/signature'
import type { StorageCredentials } from '../../src/service/types/storage'
import { startTestService, type TestService } from '../testing/testService'

let service: TestService
let token: string
let credentials: StorageCredentials

beforeAll(async () => {
  service = await startTestService()
  token = (await service.register('13800000001', '王建国')).token
  credentials = (await service.call('getAliSettings', {}, token)).data
})
afterAll(() => service.close())

/** A signed request, as the app sends it. */
function signed(
  method: 'PUT' | 'POST',
  key: string,
  query: Record<string, string> = {},
  { AccessKeySecret, SecurityToken } = credentials,
) {
  const headers: Record<string, string> = {
    'x-oss-date': '20270101T020304Z',
    'x-oss-security-token': SecurityToken,
    'content-type': 'application/octet-stream',
  }
  // The key is signed as it is, but encoded in the URL, slashes included. Otherwise a key such as
  // "a/../../x" would be resolved on the way and never reach the check of names.
  const request = { method, region: 'local', bucket: 'files', key, query, headers }
  const signature = signatureOf(request, AccessKeySecret)
  // Added after signing, since the signature can't cover the header that carries it.
  headers.authorization = `OSS4-HMAC-SHA256 Credential=id/20270101/local/oss/aliyun_v4_request,Signature=${signature}`
  return { method, url: `/files/${encodeURIComponent(key)}?${encodeQuery(query)}`, headers }
}

/**
 * The default owner is looked up at each call, so it is the one that beforeAll has set by then.
 */
const ask = async (
  method: 'PUT' | 'POST',
  key: string,
  payload: string | Buffer = '',
  query: Record<string, string> = {},
  owner = credentials,
) => service.app.inject({ ...signed(method, key, query, owner), payload })

const read = (url: string) => service.app.inject({ url: encodeURI(url) })

test('a file is stored once and served to everybody who has its address', async () => {
  expect((await ask('PUT', '网盘/1/a.jpg', 'first')).statusCode).toBe(200)
  // The second draft is another file, so linking it to the taken name fails and the first content
  // stays.
  expect((await ask('PUT', '网盘/1/a.jpg', 'second')).statusCode).toBe(409)
  expect(await read('/files/网盘/1/a.jpg')).toMatchObject({ statusCode: 200, body: 'first' })
})

test('a file comes in parts, in any order and with a part sent twice', async () => {
  const started = await ask('POST', 'big.mp4', '', { uploads: '' })
  const uploadId = /<UploadId>(.+)<\/UploadId>/.exec(started.body)![1]!
  // Part 10 shows that parts are ordered as numbers: sorted as text, it would come before 2. The
  // second sending of part 2 replaces the first.
  for (const [partNumber, content] of [
    ['10', 'end'],
    ['2', 'lost'],
    ['1', 'one '],
    ['2', 'two '],
  ]) {
    await ask('PUT', 'big.mp4', content, { partNumber: partNumber!, uploadId })
  }
  expect((await read('/files/big.mp4')).statusCode).toBe(404)
  // Whoever missed the answer asks again, perhaps while the first request is still at work.
  const joinParts = () => ask('POST', 'big.mp4', '', { uploadId })
  // The first join builds the whole file and publishes it. The others wait for their turn, find it
  // still in the upload's folder and already published, and succeed without the parts, which are
  // gone by then.
  const joins = [...(await Promise.all([joinParts(), joinParts()])), await joinParts()]
  expect(joins.map(({ statusCode }) => statusCode)).toEqual([200, 200, 200])
  expect((await read('/files/big.mp4')).body).toBe('one two end')
})

test('an upload that nobody goes on with is kept for a day', async () => {
  const start = async () =>
    /<UploadId>(.+?)</.exec((await ask('POST', 'a.mp4', '', { uploads: '' })).body)![1]!
  const [old, recent] = [await start(), await start()]
  const yesterday = new Date(Date.now() - 25 * 60 * 60 * 1000)
  // Sets the folder's time back 25 hours, past the limit of a day. Old uploads are swept when
  // another one starts, hence the third start below.
  await utimes(join(service.dataDir, 'unfinishedFiles', old), yesterday, yesterday)
  await start()
  const write = (uploadId: string) => ask('PUT', 'a.mp4', 'x', { partNumber: '1', uploadId })
  expect([(await write(old)).statusCode, (await write(recent)).statusCode]).toEqual([404, 200])
})

// Names with an ending, such as "../service.db" and ".hidden", get past placeFor's own check and
// are refused by pathOf. The others are refused for having no ending.
test.each(['../service.db', 'a/../../x', '.hidden', 'a//b', 'a\\b', 'a\0b', 'long/'.repeat(300)])(
  'no file gets the name %j',
  async (key) => {
    expect((await ask('PUT', key, 'x')).statusCode).toBe(400)
  },
)

test('a file and a folder never share a name', async () => {
  // Nobody can take the name of a folder that isn't there yet.
  expect((await ask('PUT', 'plan', 'x')).statusCode).toBe(400)
  // An upload in parts is refused at its start, before any part has been sent.
  expect((await ask('POST', '网盘/12', '', { uploads: '' })).statusCode).toBe(400)
  await ask('PUT', 'plan/1.pdf', 'x')
  // Here "plan/1.pdf" would have to be a folder, but it is a file, so making the folder fails and
  // becomes a 409.
  expect((await ask('PUT', 'plan/1.pdf/2.pdf', 'x')).statusCode).toBe(409)
})

test('only holders of valid credentials store files', async () => {
  const forged = { ...credentials, AccessKeySecret: 'guessed' }
  // The number at the end of the token is replaced while the secret stays, so a holder must not be
  // able to alter the token.
  const prolonged = {
    ...credentials,
    SecurityToken: credentials.SecurityToken.replace(/\d+$/, '99999999999999'),
  }
  for (const wrong of [forged, prolonged]) {
    expect((await ask('PUT', 'b.jpg', 'x', {}, wrong)).statusCode).toBe(403)
  }
  // Without a date and a signature there is nothing to compare; that has to end in a refusal, too,
  // not in an error of the service.
  const undated = await service.app.inject({
    method: 'PUT',
    url: '/files/b.jpg',
    headers: {
      authorization: 'OSS4-HMAC-SHA256 Credential=id',
      'x-oss-security-token': credentials.SecurityToken,
    },
  })
  expect(undated.statusCode).toBe(403)
  expect(await service.call('getAliSettings')).toMatchObject({ status: 401 })
})

// A folder of 32 hex digits is what lets a name without an ending be stored. Its kind is then
// empty, which isn't among those shown by browsers, so it is sent as an attachment.
test.each(['page.html', 'drawing.svg', 'page.xhtml', `${'0a'.repeat(16)}/noEnding`])(
  '%s can run no scripts here',
  async (name) => {
    await ask('PUT', name, '<script>alert(1)</script>')
    expect((await read(`/files/${name}`)).headers).toMatchObject({
      'content-disposition': 'attachment',
      'content-security-policy': 'sandbox',
      'x-content-type-options': 'nosniff',
    })
  },
)

test('the preview shows texts, passes on what browsers draw and offers the rest for download', async () => {
  const preview = (url: string) => read(`/api/oss/oss_printf?token=${token}&url=${url}`)
  await ask('PUT', 'note.txt', '<img src=x>')
  expect((await preview('/files/note.txt')).body).toContain('&lt;img src=x&gt;')
  // Two characters in the Chinese national encoding. They are no valid UTF-8, so the strict
  // decoder throws and the other one takes over.
  await ask('PUT', 'windows.txt', Buffer.from([0xd1, 0xe9, 0xca, 0xd5]))
  expect((await preview('/files/windows.txt')).body).toContain('验收')
  await ask('PUT', '图.pdf', '%PDF')
  expect((await preview('/files/图.pdf')).headers.location).toBe('/files/%E5%9B%BE.pdf')
  await ask('PUT', 'list.xlsx', 'PK')
  expect((await preview('http://127.0.0.1:8600/files/list.xlsx')).body).toContain('href="/files/list.xlsx"')
  // Passed as an object so that the name is encoded in full: encodeURI, as used by read, leaves
  // "&" alone, and the name would end there.
  const query = { token, fileName: '"A&B" 50%<b>.xlsx', url: '/files/list.xlsx' }
  expect((await service.app.inject({ url: '/api/oss/oss_printf', query })).body).toContain(
    'download="&quot;A&amp;B&quot; 50%&lt;b&gt;.xlsx"',
  )
  expect(await read('/api/oss/oss_printf?url=/files/note.txt')).toMatchObject({ statusCode: 401 })
  // One file is missing, "%zz" can't be decoded, and the path with ".." resolves to a place
  // outside the bucket, as does the one on another host. Each ends in the same page.
  for (const url of [
    '/files/none.txt',
    '/files/../service.db',
    '/files/%zz.txt',
    'https://elsewhere.example/a.pdf',
    '',
  ]) {
    expect((await preview(url)).body).toContain('文件不存在或已被删除')
  }
})

test('a large picture given to the service itself arrives whole, a page in its place not at all', async () => {
  const upload = async (type: string, size: number) => {
    const body = new FormData()
    body.set('file', new Blob([Buffer.alloc(size)], { type }))
    // Request is used to write the form out as bytes. It also picks the boundary, so the content
    // type has to be taken from it.
    const request = new Request('http://service', { method: 'POST', body })
    const headers = { token, 'content-type': request.headers.get('content-type')! }
    const payload = Buffer.from(await request.arrayBuffer())
    const reply = await service.app.inject({ method: 'POST', url: '/api/common/uploadImg', headers, payload })
    return reply.json<{ code: number; data: { url: string } }>()
  }
  const size = 12_000_000
  expect((await read((await upload('image/jpeg', size)).data.url)).rawPayload.length).toBe(size)
  // Every plain object inherits "constructor", so looking up the type in one must not count that
  // as a known image type.
  for (const type of ['text/html', 'constructor']) expect((await upload(type, 9)).code).toBe(0)
})

test('an upload that is refused half way holds up nothing that comes after it', async () => {
  const address = await service.app.listen({ port: 0 })
  // With a single connection kept open, the rest of a refused body would stand in the way of the
  // next request.
  const agent = new Agent({ keepAlive: true, maxSockets: 1 })
  const send = async (method: string, url: string, headers = {}, content = Buffer.alloc(0)) => {
    const sent = request(address + url, { method, headers, agent, timeout: 3000 }).end(content)
    // Destroying the request makes the wait for its response fail after 3 seconds of silence
    // instead of hanging.
    sent.on('timeout', () => sent.destroy())
    const [reply] = (await once(sent, 'response')) as [IncomingMessage]
    return text(reply)
  }
  const size = 3_000_000
  // The id has the right form, so the refusal comes only when the part can't be written because
  // the upload has no folder.
  const part = signed('PUT', 'a.mp4', { partNumber: '1', uploadId: '0'.repeat(32) })
  expect(await send('PUT', part.url, part.headers, Buffer.alloc(size))).toContain('NoSuchUpload')
  const picture = `--x\r\ncontent-disposition: form-data; name="file"; filename="a"\r\ncontent-type: text/html\r\n\r\n`
  const headers = { token, 'content-type': 'multipart/form-data; boundary=x' }
  // The type is refused in the first few bytes, while almost 3 MB of padding are still to come and
  // no closing boundary ever does.
  const refused = send('POST', '/api/common/uploadImg', headers, Buffer.from(picture.padEnd(size)))
  expect(await refused).toContain('请选择图片')
  expect(await send('GET', '/api/none')).toContain('服务暂不支持此操作')
  agent.destroy()
})

test('credentials end with the session that got them', async () => {
  // A user of its own, as logging out would otherwise end the credentials that the other tests
  // share.
  const { token: other } = await service.register('13800000002', '李梅')
  const own = (await service.call('getAliSettings', {}, other)).data
  expect((await ask('PUT', 'before.txt', 'text', {}, own)).statusCode).toBe(200)
  await service.call('userLogout', {}, other)
  expect((await ask('PUT', 'after.txt', 'text', {}, own)).statusCode).toBe(403)
})
