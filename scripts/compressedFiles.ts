import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import type { Plugin } from 'vite'

const compress = promisify(brotliCompress)

/** Lays a compressed copy beside each text, smaller than a service could make it while a phone waits. */
export function compressedFiles(): Plugin {
  return {
    name: 'compressed-files',
    apply: 'build',
    async writeBundle({ dir }, files) {
      const texts = Object.keys(files).filter((name) => /\.(js|css|svg|html)$/.test(name))
      await Promise.all(
        texts.map(async (name) => {
          const file = join(dir!, name)
          await writeFile(`${file}.br`, await compress(await readFile(file)))
        }),
      )
    },
  }
}
