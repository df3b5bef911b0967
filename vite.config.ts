import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { iconFont } from './scripts/pictures/iconFont.ts'
import { pictureFiles } from './scripts/pictures/pictureFiles.ts'

const service = process.env.SERVICE_URL ?? 'http://127.0.0.1:8600'

export default defineConfig({
  plugins: [
    vue({ template: { transformAssetUrls: false } }),
    pictureFiles(),
    iconFont(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  server: {
    proxy: { '/api': service, '/files': service, '/presence': { target: service, ws: true } },
  },
  build: {
    rollupOptions: {
      output: {
        // What many pages share travels as one file: dozens of small ones take seconds on a building site.
        codeSplitting: {
          groups: [{ name: 'shared', test: (id) => !id.includes('src/pages'), minShareCount: 20 }],
        },
      },
    },
  },
  test: {
    include: ['{src,server,scripts}/**/*.test.ts'],
    // The control kit's modules import their styles.
    server: { deps: { inline: ['vant'] } },
  },
})
