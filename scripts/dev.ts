import { spawn } from 'node:child_process'
import { createServer } from 'vite'
import { endWithParent } from './endWithParent.js'

/** The app and its service for whoever changes them: both follow each saved file. */
const port = Number(process.env.PORT || 8600)
const servicePort = String(port + 1)
process.env.SERVICE_URL = `http://127.0.0.1:${servicePort}`

const client = await createServer({
  // Of its own, so that several people or trials can work in one folder.
  cacheDir: `node_modules/.vite/${port}`,
  server: { port, strictPort: true, host: true },
  clearScreen: false,
})
await client.listen()
client.printUrls()

const watch = ['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'server/main.ts']
const service = spawn(process.execPath, watch, {
  env: { ...process.env, PORT: servicePort, SHOW_REFUSALS: '1' },
  stdio: ['ignore', 'inherit', 'inherit'],
})
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(signal, () => {
    service.kill()
    void client.close().then(() => process.exit())
  })
}
endWithParent()
