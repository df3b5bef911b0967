import { buildClient } from './build.js'
import { installPackages } from './install.js'

await installPackages()

const { ok, output } = await buildClient()
if (!ok) {
  console.error(`${output}\nThe app could not be built: see above.`)
  process.exit(1)
}

try {
  const { register } = await import('tsx/esm/api')
  register()
  // The name is no literal, because only tsx can import TypeScript.
  await import(new URL('../server/main.ts', import.meta.url).href)
} catch (error) {
  const taken = error instanceof Error && 'code' in error && error.code === 'EADDRINUSE'
  if (!taken) throw error
  const port = Number(process.env.PORT ?? 8600)
  console.error(`Port ${port} is taken. Stop what uses it, or choose another: PORT=${port + 1} npm start`)
  process.exit(1)
}
