/*
 * Turns the address of a stored file into either an address to go to or a finished HTML page. The
 * key is taken from the address and the file opened, which also shows whether it exists. Texts are
 * decoded and escaped into the page, kinds that browsers draw are passed on by address, and the
 * rest get a download link.
 */
import { basename } from 'node:path'
import { encodeKey } from '../../src/service/storage/signature'
import { BUCKET, keyOf, type ObjectFiles } from './objectFiles'
import { kindOf, shownByBrowsers } from './serveObjects'

const LONGEST_TEXT = 2 * 1024 * 1024
const texts = ['txt', 'csv']

type Preview = { address: string } | { page: string }

/** What the preview of a stored file shows: the file itself where a browser can draw it, else a page about it. */
export async function previewOf(address: string, files: ObjectFiles, fileName = ''): Promise<Preview> {
  const key = keyOf(address)
  const kind = kindOf(key)
  // Built anew from the key, so a host in the given address is dropped and the link stays within
  // this service.
  const target = `/${BUCKET}/${encodeKey(key)}`
  const file = await files.open(key)
  if (!file) return { page: page('<p>文件不存在或已被删除</p>') }
  try {
    // Has to come before the check of shownByBrowsers, which lists txt too. A text beyond 2 MB is
    // cut off there.
    if (texts.includes(kind)) {
      const { buffer, bytesRead } = await file.read(Buffer.alloc(LONGEST_TEXT), 0, LONGEST_TEXT, 0)
      return { page: page(`<pre>${escape(decode(buffer.subarray(0, bytesRead)))}</pre>`) }
    }
  } finally {
    await file.close()
  }
  if (shownByBrowsers.includes(kind)) return { address: target }
  const name = escape(fileName || basename(key))
  return {
    page: page(`<p>${name}<br />请下载后查看</p><a href="${target}" download="${name}">下载文件</a>`),
  }
}

/** Texts from Windows often come in the Chinese national encoding. */
function decode(text: Buffer): string {
  try {
    // With fatal, bytes that are no UTF-8 throw and lead to the fallback. With stream, a character
    // cut in two at the 2 MB limit doesn't.
    return new TextDecoder('utf-8', { fatal: true }).decode(text, { stream: true })
  } catch {
    return new TextDecoder('gb18030').decode(text)
  }
}

const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => signs[sign]!)

const page = (content: string) => `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>文件预览</title>
  <style>
    body { margin: 16px; font: 16px/1.6 sans-serif; color: #1b1f26; }
    pre { white-space: pre-wrap; overflow-wrap: anywhere; font: inherit; }
    p { margin: 25vh 0 24px; text-align: center; }
    a { display: block; padding: 12px; color: #fff; text-align: center; text-decoration: none; background: #155ddd; border-radius: 10px; }
  </style>
  ${content}
</html>`
