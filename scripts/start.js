import { once } from 'node:events'
import { createServer } from 'node:net'
import { buildClient } from './build.js'
import { endWithParent } from './endWithParent.js'
import { installPackages } from './install.js'

const port = Number(process.env.PORT ?? 8600)

// Asked before all else, so that a start in vain leaves nothing behind.
try {
  const probe = createServer().listen(port, process.env.HOST ?? '0.0.0.0')
  await once(probe, 'listening')
  probe.close()
} catch {
  console.error(`Port ${port} is taken. Stop the program that has it, or choose another port:`)
  console.error(`  PORT=${port + 1} npm start`)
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
