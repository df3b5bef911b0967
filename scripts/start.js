import { once } from 'node:events'
import { createServer } from 'node:net'
import { buildClient } from './build.js'
import { endWithParent } from './endWithParent.js'
import { installPackages } from './install.js'

const port = Number(process.env.PORT || 8600)

/** @type {Record<string, string>} */
const portAdvice = {
  EADDRINUSE: `Port ${port} is taken. Stop the program that has it, or choose another port:\n  PORT=${port + 1} npm start`,
  EACCES: `Port ${port} is for root alone. Choose one from 1024 on:\n  PORT=8600 npm start`,
  ERR_SOCKET_BAD_PORT: `PORT=${process.env.PORT} is no port. Choose a number from 1024 to 65535:\n  PORT=8600 npm start`,
}

// Asked before all else, so that a start in vain leaves nothing behind.
try {
  const probe = createServer().listen(port, process.env.HOST ?? '0.0.0.0')
  await once(probe, 'listening')
  probe.close()
} catch (error) {
  const { code = '', message } = /** @type {NodeJS.ErrnoException} */ (error)
  console.error(portAdvice[code] ?? message)
  process.exit(1)
}

endWithParent()
await installPackages()

const { ok, output } = await buildClient()
if (!ok) {
  console.error(`${output}\nThe app could not be built: see above.`)
  process.exit(1)
}

const { register } = await import('tsx/esm/api')
register()
// The name is no literal, because only tsx can import TypeScript.
await import(new URL('../server/main.ts', import.meta.url).href)
