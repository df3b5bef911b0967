import { existsSync } from 'node:fs'
import { createApp } from './app'
import { now, showSecond } from './core/time'
import { readSettings } from './settings'
import { adviceFor } from './startAdvice'
import { stop } from './stop'

// Whatever goes wrong for one user, the others go on working.
process.on('unhandledRejection', (error) => console.error(showSecond(now()), error))

// A log on a full disk, or one that nobody reads any more, ends nothing.
for (const log of [process.stdout, process.stderr]) log.on('error', () => {})

// The app's settings, one of which the service has to know.
if (existsSync('.env')) process.loadEnvFile()
const settings = readSettings(process.env)
const port = Number(process.env.PORT || 8600)

try {
  const app = await createApp(settings)
  const address = await app.listen({ host: process.env.HOST ?? '0.0.0.0', port })
  console.log(`服务已启动 ${address.replace('0.0.0.0', '127.0.0.1')}`)
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void stop(app))
} catch (error) {
  console.error(adviceFor(error, { port, ...settings }) ?? error)
  process.exit(1)
}
