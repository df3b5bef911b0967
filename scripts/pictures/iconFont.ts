import { basename } from 'node:path'
import type { Plugin } from 'vite'

/** The font as woff2, and the address on a foreign host that stands behind it. */
const embeddedFont =
  /url\(data:font\/woff2;[^,]*,([^)]+)\)(\s*format\("woff2"\)),\s*url\([^)]*\)\s*format\("woff"\)/

/** The control kit carries its icon font inside a style. As a file of its own it doesn't hold up the first page. */
export function iconFont(): Plugin {
  return {
    name: 'icon-font',
    enforce: 'post',
    generateBundle(_options, files) {
      for (const file of Object.values(files)) {
        if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
        file.source = String(file.source).replace(
          embeddedFont,
          (_embedded, content: string, format: string) => {
            const source = Buffer.from(content, 'base64')
            const font = this.emitFile({ type: 'asset', name: 'icons.woff2', source })
            return `url(${basename(this.getFileName(font))})${format}`
          },
        )
      }
    },
  }
}
