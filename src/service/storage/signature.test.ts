/*
 * Compares signatureOf with known signatures for a query with values, one with an empty value and
 * none.
 */
import { expect, test } from 'vitest'
import { signatureOf } from './signature'

const headers = {
  'x-oss-date': '20270101T020304Z',
  'x-oss-content-sha256': 'UNSIGNED-PAYLOAD',
  'x-oss-security-token': 'token/+=',
  'content-type': 'image/jpeg',
}
/**
 * Holds signs that encodeURIComponent leaves alone but the signature needs escaped, such as ! and
 * *, besides a space and letters beyond ASCII.
 */
const key = "网盘/12/企业霁匣/a(1)'!*~ é.jpg"

// Made with the storage's own library.
test.each([
  [
    'PUT',
    { partNumber: '12', uploadId: 'AB+/=1' },
    'b4f184e1271c0bbf05d831ad471106d0a634c2fe45eb2e3d6e753a786ae23830',
  ],
  ['POST', { uploads: '' }, 'a48fd47d80af44ec1b227b4890b1920084a865a2d393424b9cdd1da529289378'],
  ['PUT', {}, 'cb941299a75e3819eaa9b960c8653a26ad0c8a38d41853092ac6703fef712cc6'],
] as const)('signs %s %o as the storage expects', (method, query, signature) => {
  const request = { method, region: 'cn-hangzhou', bucket: 'bucket', key, query, headers }
  expect(signatureOf(request, 'secret')).toBe(signature)
})
