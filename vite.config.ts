import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { compressedFiles } from './scripts/compressedFiles.ts'
import { iconFont } from './scripts/pictures/iconFont.ts'
import { pictureFiles } from './scripts/pictures/pictureFiles.ts'

const service = process.env.SERVICE_URL ?? 'http://127.0.0.1:8600'
const pages = readdirSync(new URL('src/pages', import.meta.url), {
  recursive: true,
  encoding: 'utf8',
}).filter((file) => file.endsWith('.vue'))

export default defineConfig({
  plugins: [
    vue({ template: { transformAssetUrls: false }, features: { optionsAPI: false } }),
    pictureFiles(),
    iconFont(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
    compressedFiles(),
  ],
  css: {
    postcss: {
      plugins: [
        {
          postcssPlugin: 'anywhere',
          Declaration: {
            // What Safari before 15.4 calls the same: there, long words would run over the edge.
            'overflow-wrap': (line) => {
              if (line.value === 'anywhere') line.cloneBefore({ prop: 'word-break', value: 'break-word' })
            },
          },
        },
      ],
    },
  },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  server: {
    proxy: {
      '/api': service,
      '/files': service,
      '/download': service,
      '/presence': { target: service, ws: true },
    },
  },
  build: {
    target: ['chrome88', 'safari14.1', 'firefox78'],
    rollupOptions: {
      output: {
        codeSplitting: {
          // Dozens of small files take seconds on a building site, so what is needed together travels together.
          groups: [
            // What the app starts with, which doesn't grow with the number of pages.
            { name: 'launch', tags: ['$initial'], priority: 2 },
            // The first page after it, with all that its tabs need.
            { name: 'homes', test: /src\/(areas\/homes|pages\/(project|bloc)\/index\.vue)/, priority: 1 },
            // The record form looks for its title among all of them; lists and detail pages need one each.
            { name: 'titles', test: /src\/areas\/(\w+\/)?titles/, priority: 1 },
            {
              name: 'shared',
              test: (id) => !id.includes('src/pages'),
              minShareCount: Math.ceil(pages.length / 10),
            },
            { name: 'forms', test: /src\/areas\/forms/ },
            // Lists of records, and the records that are opened from them.
            { name: 'records', test: /src\/areas\/records\/(list|detail|bookPage)/ },
          ],
        },
      },
    },
  },
  test: {
    // Long enough for a machine that is busy with something else.
    testTimeout: 180_000,
    hookTimeout: 180_000,
    projects: [
      { extends: true, test: { name: 'app', include: ['{src,scripts}/**/*.test.ts'] } },
      {
        extends: true,
        test: {
          name: 'service',
          include: ['server/**/*.test.ts'],
          globalSetup: 'server/testing/sampleFolder.ts',
        },
      },
    ],
    // The control kit's modules import their styles.
    server: { deps: { inline: ['vant'] } },
  },
})
