import { spawn } from 'node:child_process'
import { createServer } from 'vite'

/** The app and its service for whoever changes them: both follow each saved file. */
const port = Number(process.env.PORT ?? 8600)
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

const service = spawn('npx', ['tsx', 'watch', '--clear-screen=false', 'server/main.ts'], {
  env: { ...process.env, PORT: servicePort },
  stdio: ['ignore', 'inherit', 'inherit'],
})
for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => {
    service.kill()
    void client.close().then(() => process.exit())
  })
}
